using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Design.Controls;
using Xunit;

namespace Ovra.Tests.Foundation;

public class PictureTests
{
    /// <summary>A screen with a picture for each address; a word stands in for one that is not there.</summary>
    static async Task Show(TestApp app, params string[] names)
    {
        if (!app.App.Scenes.Names.Contains("Album"))
            app.App.Scenes.Add("Album", scene =>
            {
                var album = new StackPanel();
                foreach (var name in scene.OpenedWith<string[]>() ?? [])
                    album.Children.Add(new RemotePicture { Source = app.Operator.Address + (name.EndsWith(".html") ? "pages/" : "pictures/") + name, Width = 100, Height = 60, Child = new TextBlock { Name = name, Text = "none" } });
                return album;
            });
        await app.Open("Album", names);
    }

    static int Downloads(TestApp app, string name) => app.Operator.Received.Count(r => r.Name == name);

    [AvaloniaFact]
    public async Task Pictures_are_fetched_once_and_stay_for_the_next_run()
    {
        await using var app = await TestApp.SignedIn();

        await Show(app, "tile-flowers.png", "tile-flowers.png", "tutorial-line.png");
        await app.Until(() => !app.Shows("tile-flowers.png") && !app.Shows("tutorial-line.png"), "the pictures");
        Assert.Equal(1, Downloads(app, "tile-flowers.png"));

        await app.Restart();
        app.IsOnline = false;
        await Show(app, "tile-flowers.png");
        await app.Until(() => !app.Shows("tile-flowers.png"), "the stored picture");
    }

    [AvaloniaFact]
    public async Task A_place_that_needs_a_larger_picture_than_the_others_gets_its_own()
    {
        await using var app = await TestApp.SignedIn();
        var address = app.Operator.Address + "pictures/tutorial-line.png";

        var places = new[] { 20, 200, 20 }.Select(side => app.App.Pictures.loadImage(address, new PixelSize(side, side), default).AsTask()).ToList();
        await app.Until(() => places.All(p => p.IsCompleted), "the pictures");

        foreach (var place in places)
        {
            using var picture = await place;
            Assert.NotNull(picture);
        }
    }

    [AvaloniaFact]
    public async Task What_is_no_picture_is_not_kept_and_another_hash_ends_all_files()
    {
        await using var app = await TestApp.SignedIn();
        // As a network's own sign-in page, which comes with status 200.
        await Show(app, "survey.html", "tile-flowers.png");
        await app.Until(() => !app.Shows("tile-flowers.png"), "the picture");
        Assert.True(app.Shows("survey.html"));
        var folder = Path.Combine(app.App.Device.DataFolder, "Images", "Album");
        await app.Until(() => Directory.Exists(folder) && Directory.GetFiles(folder).Length > 0, "the stored picture");
        Assert.Contains("tile-flowers", Assert.Single(Directory.GetFiles(folder)));

        var document = app.App.Texts.ramSplash.Copy();
        document["config"]["imagesCache"]["hash"] = "another";
        app.App.Texts.Take(document.Write());
        await Show(app, "tile-flowers.png");
        await app.Until(() => !app.Shows("tile-flowers.png"), "the picture again");
        Assert.Equal(2, Downloads(app, "tile-flowers.png"));
    }

    [AvaloniaFact]
    public async Task A_picture_shown_whole_is_as_high_as_its_width_asks()
    {
        await using var app = await TestApp.SignedIn();
        var picture = new AspectFittedRawImageMngr { Source = app.Operator.Address + "pictures/tile-birthday.png" };
        app.App.Scenes.Add("Poster", _ => new StackPanel { Width = 200, Children = { picture } });
        await app.Open("Poster");
        await app.Until(() => picture.Bounds.Height > 0, "the picture");

        Assert.Equal(200 * 196 / 314.0, picture.Bounds.Height, 1.0);
        Assert.Equal(1, Downloads(app, "tile-birthday.png"));
    }
}
