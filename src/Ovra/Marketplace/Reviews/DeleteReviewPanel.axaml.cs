/*
 * Builds the DeleteReviewPanel control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Reviews;

public partial class DeleteReviewPanel : UserControl
{
    public DeleteReviewPanel() => InitializeComponent();
}
