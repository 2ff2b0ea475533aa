using Ovra.Design.Controls;

namespace Ovra.Games.Stairs.Menu;

/// <summary>A sheet, so that the button which costs money never comes up under the finger that opened it.</summary>
public partial class PrizeChoice : Sheet
{
    public PrizeChoice() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Sheet);
}
