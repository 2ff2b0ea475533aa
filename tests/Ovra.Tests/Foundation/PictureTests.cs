/*
 * Covers how pictures are fetched, stored, decoded and laid out. Most tests open a scene of remote
 * pictures or call the loader, then look at the screen, the operator's list of requests and the
 * files in the app's data folder. Each remote picture holds a text that carries the picture's file
 * name, so a name that is no longer shown means that the picture has arrived. The decoding tests
 * build their own image bytes and need no running app.
 */
using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Pictures;
using SkiaSharp;
using Xunit;

namespace Ovra.Tests.Foundation;

public class PictureTests
{
    /// <summary>A screen with a picture for each address; a word stands in for one that is not there.</summary>
    static async Task Show(TestApp app, params string[] names)
    {
        // Show may run more than once in a test, so the scene is added only if its name is
        // missing.
        if (!app.App.Scenes.Names.Contains("Album"))
            app.App.Scenes.Add(
                "Album",
                scene =>
                {
                    var album = new StackPanel();
                    // The names come with each opening, which lets one scene show a different set
                    // every time.
                    foreach (var name in scene.OpenedWith<string[]>() ?? [])
                        album.Children.Add(
                            new RemotePicture
                            {
                                Source = app.Operator.Address + (name.EndsWith(".html") ? "pages/" : "pictures/") + name,
                                Width = 100,
                                Height = 60,
                                Child = new TextBlock { Name = name, Text = "none" },
                            }
                        );
                    return album;
                }
            );
        await app.Open("Album", names);
    }

    static int Downloads(TestApp app, string name) => app.Operator.Received.Count(r => r.Name == name);

    [AvaloniaFact]
    public async Task Pictures_are_fetched_once_and_stay_for_the_next_run()
    {
        await using var app = await TestApp.SignedIn();

        await Show(app, "tile-friends.png", "tile-friends.png", "tutorial-line.png");
        await app.Until(() => !app.Shows("tile-friends.png") && !app.Shows("tutorial-line.png"), "the pictures");
        // Two places asked for this address at once and have to share one download.
        Assert.Equal(1, Downloads(app, "tile-friends.png"));

        await app.Restart();
        // Cut off after the restart, so the picture can only come from what the earlier run
        // stored.
        app.IsOnline = false;
        await Show(app, "tile-friends.png");
        await app.Until(() => !app.Shows("tile-friends.png"), "the stored picture");
    }

    [AvaloniaFact]
    public async Task A_place_that_needs_a_larger_picture_than_the_others_gets_its_own()
    {
        await using var app = await TestApp.SignedIn();
        var address = app.Operator.Address + "pictures/tutorial-line.png";

        // All three loads start before any is awaited, so a small request is already under way
        // when the larger one for the same address comes in.
        var places = new[] { 20, 200, 20 }
            .Select(side => app.App.Pictures.loadImage(address, new PixelSize(side, side), default).AsTask())
            .ToList();
        await app.Until(() => places.All(p => p.IsCompleted), "the pictures");

        foreach (var place in places)
        {
            // Released at the end of each round, before the next place is looked at: every place
            // has to own its result.
            using var picture = await place;
            Assert.NotNull(picture);
        }
    }

    [AvaloniaFact]
    public async Task What_is_no_picture_is_not_kept_and_another_hash_ends_all_files()
    {
        await using var app = await TestApp.SignedIn();
        // As a network's own sign-in page, which comes with status 200.
        await Show(app, "survey.html", "tile-friends.png");
        // The page is checked only after the good picture has come, which gives it time to be
        // wrongly accepted.
        await app.Until(() => !app.Shows("tile-friends.png"), "the picture");
        Assert.True(app.Shows("survey.html"));
        var folder = Path.Combine(app.App.Device.DataFolder, "Images", "Album");
        await app.Until(() => Directory.Exists(folder) && Directory.GetFiles(folder).Length > 0, "the stored picture");
        // Single proves that the page left no file beside the picture.
        Assert.Contains("tile-friends", Assert.Single(Directory.GetFiles(folder)));

        // A changed copy goes in through Take, the way a new document does. The new hash has to
        // empty the store, which makes the next showing a second download.
        var document = app.App.Texts.ramSplash.Copy();
        document["config"]["imagesCache"]["hash"] = "another";
        app.App.Texts.Take(document.Write());
        await Show(app, "tile-friends.png");
        await app.Until(() => !app.Shows("tile-friends.png"), "the picture again");
        Assert.Equal(2, Downloads(app, "tile-friends.png"));
    }

    /// <summary>As on a full disk.</summary>
    [AvaloniaFact]
    public async Task Where_no_file_can_be_written_pictures_show_all_the_same()
    {
        await using var app = await TestApp.SignedIn();
        var folder = app.App.Device.DataFolder;
        // A folder now stands where the log file belongs, and further down a file stands where the
        // album's folder belongs. Writing to either fails, whoever runs the test.
        File.Delete(Path.Combine(folder, "dashboard.txt"));
        Directory.CreateDirectory(Path.Combine(folder, "dashboard.txt"));
        Directory.CreateDirectory(Path.Combine(folder, "Images"));
        File.WriteAllText(Path.Combine(folder, "Images", "Album"), "no folder");

        await Show(app, "tile-friends.png");

        await app.Until(() => !app.Shows("tile-friends.png"), "the picture");
    }

    /// <summary>It tells what the customer has seen, and when.</summary>
    [AvaloniaFact]
    public async Task The_log_of_pictures_ends_with_the_sign_in()
    {
        await using var app = await TestApp.SignedIn();
        var log = Path.Combine(app.App.Device.DataFolder, "dashboard.txt");
        // Without this wait the last check would pass for a log that was never written.
        await app.Until(() => File.Exists(log), "its first line");

        app.App.Session.SignOut();

        Assert.False(File.Exists(log));
    }

    [AvaloniaFact]
    public async Task An_address_shows_no_file_outside_the_apps_folder()
    {
        await using var app = await TestApp.SignedIn();
        var folder = Directory.CreateDirectory(Path.Combine(app.App.Device.DataFolder, "own")).FullName;
        var elsewhere = Path.GetTempFileName();
        await File.WriteAllBytesAsync(elsewhere, Picture(10, 10), TestContext.Current.CancellationToken);
        // Both places hold the same bytes, so a different result can come only from where the file
        // lies.
        File.Copy(elsewhere, Path.Combine(folder, "a.png"));

        Assert.True(await Loads(app, Path.Combine(folder, "a.png")));
        // Starts inside the permitted folder and climbs out of it. Twenty steps up are more than
        // the folder is deep, and steps beyond the root change nothing.
        Assert.False(await Loads(app, folder + string.Concat(Enumerable.Repeat("/..", 20)) + elsewhere));
        File.Delete(elsewhere);
    }

    [AvaloniaFact]
    public async Task A_damaged_menu_picture_counts_as_missing()
    {
        await using var app = await TestApp.SignedIn();
        var record = new SplashMenuItem(Json.Object(("key", "damaged"), ("name", app.Operator.Address + "pictures/tile-friends.png")));
        var file = app.App.MenuImages.PathOf(record.key);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Spoils the file at the very path where the menu picture is kept, before the record is
        // looked up. Of then has to give an address that still loads.
        await File.WriteAllTextAsync(file, "no picture", TestContext.Current.CancellationToken);

        Assert.True(await Loads(app, app.App.MenuImages.Of(record)));
    }

    /// <summary>A file of some kilobytes can claim a size that takes gigabytes to read.</summary>
    [AvaloniaFact]
    public void A_picture_of_a_monstrous_size_is_none()
    {
        // 7000 by 7000 makes 49.0 million pixels and 7000 by 7200 makes 50.4 million, so the limit
        // lies between the two.
        Assert.True(PictureFiles.IsPicture(Picture(7000, 7000)));
        Assert.False(PictureFiles.IsPicture(Picture(7000, 7200)));
    }

    /// <summary>Cameras store what they see, and a mark that says how they were held.</summary>
    [AvaloniaTheory]
    [InlineData(1, 0, 0)]
    [InlineData(2, 1, 0)]
    [InlineData(3, 1, 1)]
    [InlineData(4, 0, 1)]
    [InlineData(5, 0, 0)]
    [InlineData(6, 0, 1)]
    [InlineData(7, 1, 1)]
    [InlineData(8, 1, 0)]
    public async Task A_photo_is_turned_the_way_the_camera_was_held(byte mark, int column, int row)
    {
        // The corner that belongs at the top left is white, wherever the camera saw it.
        using var seen = new SKBitmap(64, 32);
        seen.Erase(SKColors.Black);
        // The 64 by 32 picture has four fields of 32 by 16, and one of them is white. For mark 6
        // that is column 0, row 1, the lower left, which a quarter turn clockwise brings to the
        // upper left.
        seen.Erase(SKColors.White, SKRectI.Create(column * 32, row * 16, 32, 16));
        using var photo = seen.Encode(SKEncodedImageFormat.Jpeg, 100);
        // The mark travels in a hand-made Exif block. Its length of 34 counts the two length
        // bytes, the 25 bytes of text and the seven from the mark on, so adding or removing a byte
        // means changing it.
        byte[] start = [0xFF, 0xD8],
            held = [0xFF, 0xE1, 0, 34, .. "Exif\0\0MM\0*\0\0\0\u0008\0\u0001\u0001\u0012\0\u0003\0\0\0\u0001\0"u8, mark, 0, 0, 0, 0, 0, 0];

        // The block has to sit right behind the two opening bytes, so those are written first and
        // cut from the encoded photo with [2..].
        var decoded = await new PictureFiles(null!).Decode(() => [.. start, .. held, .. photo.ToArray()[2..]], new(16, 16), default);

        using var picture = decoded!.Lend();
        var size = picture.Bitmap.PixelSize;
        // Asked for 16 by 16, the decoder halves 64 by 32 to 32 by 16, so the shorter side still
        // fills the place. Marks 5 to 8 swap width and height.
        Assert.Equal(mark < 5 ? new PixelSize(32, 16) : new PixelSize(16, 32), size);
        var pixels = new byte[4 * size.Width * size.Height];
        // CopyPixels writes to a bare address, so the array must not move until the copy is done.
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        picture.Bitmap.CopyPixels(new(size), pin.AddrOfPinnedObject(), pixels.Length, 4 * size.Width);
        pin.Free();
        // Reads the first of a pixel's four bytes. In a 32 by 16 picture, 0.2 and 0.2 mean column
        // 6, row 3, thus index 408. The points keep clear of the field borders, where JPEG blurs,
        // and 200 allows for its losses.
        bool IsWhite(double across, double down) => pixels[4 * ((int)(size.Height * down) * size.Width + (int)(size.Width * across))] > 200;
        Assert.Equal((true, false, false, false), (IsWhite(0.2, 0.2), IsWhite(0.8, 0.2), IsWhite(0.2, 0.8), IsWhite(0.8, 0.8)));
    }

    static byte[] Picture(int width, int height)
    {
        // One byte per pixel keeps 7000 by 7000 at about 49 MB in memory instead of four times
        // that.
        using var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Gray8));
        using var file = pixels.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    static async Task<bool> Loads(TestApp app, string address)
    {
        var load = app.App.Pictures.loadImage(address, new PixelSize(10, 10), default).AsTask();
        // Waits through the app first, so the await below merely takes a finished result.
        await app.Until(() => load.IsCompleted, "the picture");
        using var picture = await load;
        return picture != null;
    }

    [AvaloniaFact]
    public async Task A_picture_shown_whole_is_as_high_as_its_width_asks()
    {
        await using var app = await TestApp.SignedIn();
        var picture = new AspectFittedRawImageMngr { Source = app.Operator.Address + "pictures/tile-friends.png" };
        app.App.Scenes.Add("Poster", _ => new StackPanel { Width = 200, Children = { picture } });
        await app.Open("Poster");
        await app.Until(() => picture.Bounds.Height > 0, "the picture");

        // The file is taken as 314 wide and 196 high: at a width of 200 that makes about 124.8,
        // give or take 1.
        Assert.Equal(200 * 196 / 314.0, picture.Bounds.Height, 1.0);
        // Finding the height must not cost a second download.
        Assert.Equal(1, Downloads(app, "tile-friends.png"));
    }
}
