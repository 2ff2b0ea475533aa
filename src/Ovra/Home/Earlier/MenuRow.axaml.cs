using Ovra.Design.Controls;

namespace Ovra.Home.Earlier;

/// <summary>A row that leads to a screen.</summary>
public partial class MenuRow : ListRow
{
    public MenuRow() => InitializeComponent();
}
