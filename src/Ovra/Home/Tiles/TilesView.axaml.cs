using Avalonia;
using Avalonia.Controls;
using Ovra.Design.Touch;

namespace Ovra.Home.Tiles;

public partial class TilesView : UserControl
{
    public TilesView()
    {
        InitializeComponent();
        HSSContent.PropertyChanged += (_, e) => { if (e.Property == Pager.PositionProperty) TilesOnScrollValueChanged(HSSContent.Position / Math.Max(1, HSSContent.Count - 1)); };
    }

    /// <summary>The names slide along with the pages, a little ahead of them, so that the next one is in view.</summary>
    void TilesOnScrollValueChanged(double x)
    {
        var changeFactor = (0.5 - x) * x + 0.2;
        Bar.Offset = new Vector(Math.Clamp(x - changeFactor, 0, 1) * Math.Max(0, Bar.Extent.Width - Bar.Viewport.Width), 0);
    }
}
