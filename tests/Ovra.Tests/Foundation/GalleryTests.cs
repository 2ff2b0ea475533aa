/*
 * Drives the full-screen gallery and the PDF view on a test bench, without the app around them.
 * The gallery test changes the manager and reads the pager, then presses keys and reads the
 * manager, so both directions of the binding are covered. The bench has to settle after a list is
 * set, before the pager is read.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Ovra.Foundation.Documents;
using Ovra.Foundation.Pictures;
using Ovra.Platform;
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
        // The pager stood at page 2 of three pictures. A shorter list has to bring it back to 0,
        // since page 2 no longer exists.
        Assert.Equal((true, 1, 0), (gallery.IsOpen, pager.Count, pager.Page));
        bench.Tap(bench.Find<Button>());
        Assert.False(gallery.IsOpen);
    }

    [AvaloniaFact]
    public async Task A_tap_brings_a_document_near_and_the_next_one_back()
    {
        var document = await ((IPdfReader)new TestPhone { PdfPages = 3 }).Open([]);
        using var bench = new Bench(new PdfView { Document = document });
        // The second of three pages, so there is something above it that grows too and could push
        // it away.
        var page = bench.Find<StackPanel>().Children[1];

        var width = page.Bounds.Width;
        var middle = bench.Middle(page);
        bench.Tap(middle);
        Assert.InRange(page.Bounds.Width, 2 * width, 3 * width);
        // What was tapped stays under the finger.
        Assert.InRange((bench.Middle(page) - middle).Y, -20, 20);
        bench.Tap(new Point(195, 400));
        // Exactly the first width, with no rounding left over from zooming.
        Assert.Equal(width, page.Bounds.Width);
    }
}
