/*
 * Builds the student card view from its markup and nothing more.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.Shared;

public partial class StudentCardView : UserControl
{
    public StudentCardView() => InitializeComponent();
}
