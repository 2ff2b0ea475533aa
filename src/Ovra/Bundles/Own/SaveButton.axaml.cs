using Avalonia.Controls;

namespace Ovra.Bundles.Own;

public partial class SaveButton : UserControl
{
    public SaveButton() => InitializeComponent();
}
