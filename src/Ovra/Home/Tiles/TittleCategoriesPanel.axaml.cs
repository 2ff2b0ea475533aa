using Ovra.Design.Touch;

namespace Ovra.Home.Tiles;

/// <summary>The names of the pages: a tap turns to one.</summary>
public partial class TittleCategoriesPanel : Scroll
{
    public TittleCategoriesPanel() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Scroll);

    /// <summary>Slides along with these pages.</summary>
    public void Follow(Pager pages) => _ = new TilesCategoriesScrollChanger(this, pages);
}
