using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Ovra.Foundation;
using Ovra.Tests.Design;
using Xunit;

namespace Ovra.Tests.Foundation;

public class GalleryTests
{
    [AvaloniaFact]
    public void The_gallery_opens_at_a_picture_and_a_second_list_replaces_the_first()
    {
        var gallery = new FullScreenGalleryMngr();
        using var bench = new Bench(new FullScreenGallery { DataContext = gallery });
        IImage Picture(string key) => new DrawingImage((DrawingGroup)bench.Layers.FindResource(key)!);

        gallery.showGalleryForTextures([Picture("S.Bag"), Picture("S.Phone"), Picture("S.Watch")], 1);
        bench.Settle();
        var pager = bench.Find<Pager>();
        Assert.Equal((3, 1, 3), (pager.Count, pager.Page, bench.Find<PageDots>().Count));
        bench.Press(Key.Right);
        Assert.Equal(2, gallery.Page);
        bench.Press(Key.Escape);
        Assert.False(gallery.IsOpen);

        gallery.showGalleryForSingleSprite(Picture("S.Bag"));
        bench.Settle();
        Assert.Equal((true, 1, 0), (gallery.IsOpen, pager.Count, pager.Page));
        bench.Tap(bench.Find<Button>());
        Assert.False(gallery.IsOpen);
    }
}
