/*
 * Loads its markup when constructed and handles no commands itself.
 */
using Avalonia.Controls;

namespace Ovra.Events.Partners;

public partial class CodeXView : UserControl
{
    public CodeXView() => InitializeComponent();
}
