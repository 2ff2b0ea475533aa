using Avalonia;
using Ovra.Design.Touch;

namespace Ovra.Home.Tiles;

/// <summary>The names of the pages.</summary>
public partial class CategoryBar : Scroll
{
    public CategoryBar() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Scroll);

    /// <summary>Slides along with these pages.</summary>
    public void Follow(Pager pages) => pages.PropertyChanged += (_, e) =>
    {
        if (e.Property == Pager.PositionProperty) TilesOnScrollValueChanged(pages.Position / Math.Max(1, pages.Count - 1));
    };

    // A little ahead, so that the next name is in view.
    void TilesOnScrollValueChanged(double x)
    {
        var changeFactor = (0.5 - x) * x + 0.2;
        Offset = new Vector(Math.Clamp(x - changeFactor, 0, 1) * Math.Max(0, Extent.Width - Viewport.Width), 0);
    }
}
