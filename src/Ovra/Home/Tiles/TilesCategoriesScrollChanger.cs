using Avalonia;
using Ovra.Design.Touch;

namespace Ovra.Home.Tiles;

/// <summary>Keeps the names of the pages in step with the pages.</summary>
public sealed class TilesCategoriesScrollChanger
{
    readonly Scroll categoriesScrollRect;

    public TilesCategoriesScrollChanger(Scroll categories, Pager tiles)
    {
        categoriesScrollRect = categories;
        tiles.PropertyChanged += (_, e) =>
        {
            if (e.Property == Pager.PositionProperty)
                TilesOnScrollValueChanged(tiles.Position / Math.Max(1, tiles.Count - 1));
        };
    }

    // A little ahead, so that the next name is in view.
    void TilesOnScrollValueChanged(double x)
    {
        var changeFactor = (0.5 - x) * x + 0.2;
        var room = Math.Max(0, categoriesScrollRect.Extent.Width - categoriesScrollRect.Viewport.Width);
        categoriesScrollRect.Offset = new Vector(Math.Clamp(x - changeFactor, 0, 1) * room, 0);
    }
}
