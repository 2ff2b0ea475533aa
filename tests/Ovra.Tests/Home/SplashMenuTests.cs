/*
 * Checks how the menu document kept in the preferences becomes ordered items for a kind of
 * customer, and how the bottom bar marks its current page. Most tests write the document into a
 * store in a temporary folder and read it back through SplashMenu or SplashReader. xUnit builds
 * the class anew for each case, so no case sees another's preferences. The bar test uses a
 * signed-in app instead.
 */
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Home;

public sealed class SplashMenuTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ovra-menu-").FullName;
    readonly PreferenceStore store;

    public SplashMenuTests() => store = new PreferenceStore(folder, "preferences");

    public void Dispose()
    {
        // The store was built on this folder, so it is saved while the folder still exists.
        store.Save();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Both preferences are set before the menu is built, so it finds them whenever it reads.
    /// </summary>
    SplashMenu Menu(string classOfService, string document)
    {
        store.Set(Cons.classOfService, classOfService);
        store.Set(Cons.splashSaveJsonResponse, document);
        return new SplashMenu(new SplashReader(store), store);
    }

    /// <summary>
    /// Only hybrid and postpaid leave the plain "menu" here. Postpaid has no list in this document
    /// and gets nothing, it does not fall back to "menu".
    /// </summary>
    [Theory]
    [InlineData("prepaid", "a"), InlineData("", "a"), InlineData("business", "a"), InlineData("hybrid", "h"), InlineData("postpaid", "")]
    public void Each_kind_of_customer_has_a_menu_of_its_own(string classOfService, string keys) =>
        Assert.Equal(
            keys,
            string.Concat(Menu(classOfService, """{"menu": [{"key": "a"}], "menu_hybrid": [{"key": "h"}]}""").Items.Select(i => i.key))
        );

    [Fact]
    public void Records_stand_in_their_order_whatever_an_editor_has_made_of_it()
    {
        // Orders compare as numbers, written as text or not: -1, 2, "2", 2, "10". The three equal
        // ones keep their place in the document, and f, without an order, comes last.
        var menu = Menu(
            "",
            """
            {"menu": [
                {"type": "tile", "key": "f"}, {"type": "tile", "key": "e", "order": "10"}, {"type": "tile", "key": "b", "order": 2},
                {"type": "emoji", "key": "c", "order": "2"}, {"type": "tile", "key": "d", "order": 2}, {"type": "tile", "key": "a", "order": -1}
            ]}
            """
        );
        Assert.Equal("abdef", string.Concat(menu.Items.InOrder("tile").Select(i => i.key)));
        Assert.Equal("abcdef", string.Concat(menu.Items.InOrder("tile", "emoji").Select(i => i.key)));
    }

    /// <summary>
    /// Stricter than sorting: 2 equals 2.0, but the text "2" does not equal the number 2.
    /// </summary>
    [Theory]
    [InlineData("2", "2", true), InlineData("2", "2.0", true), InlineData("\"2\"", "\"2\"", true), InlineData("\"2\"", "2", false)]
    public void A_countdown_finds_its_tile_by_the_same_order(string countdown, string tile, bool found)
    {
        SplashMenuItem Item(string order) => new(Json.Read($$"""{"order": {{order}}}"""));
        Assert.Equal(found, Item(countdown).HasOrderOf(Item(tile)));
    }

    [Theory]
    [InlineData("3 1 2", "123"), InlineData("1 4 2", "124"), InlineData("2 1 2", "122"), InlineData("x 2 1", "12x"), InlineData("", "")]
    public void Numbered_items_of_a_page_stand_in_their_order(string orders, string shown)
    {
        // Each order gets a "faqs" page of its own, so Numbered has to gather items across pages
        // of the same name. An order that is no number, like x, goes last.
        var items = orders
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(o => Json.Object(("page", "faqs"), ("items", Json.Array(Json.Object(("order", o))))));
        store.Set(Cons.splashSaveJsonResponse, Json.Object(("pages", Json.Array(items))).Write());
        Assert.Equal(shown, string.Concat(new SplashReader(store).Numbered("faqs").Select(i => i["order"].Text)));
    }

    [AvaloniaTheory]
    [InlineData("NewDB", "NewMM")]
    [InlineData("NewMM2", "NewMM")]
    [InlineData("SceneHome", "Events")]
    [InlineData("Events", "Events")]
    public async Task The_bar_marks_the_page_that_a_screen_is_a_form_of(string scene, string page)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open(scene);
        await app.Sees("BottomMenuElementsContainerGO");
        var bar = (bottomMenuHandler)app.Find("BottomMenuElementsContainerGO")!.DataContext!;
        // The menu item's text names the page and its value is the label on the bar, so the page
        // is translated before comparing.
        var name = app.App.Menu.Items.Single(item => item.type == "bottom" && item.text == page).value;
        // Comparing with a list of one also proves that no second item is marked.
        Assert.Equal([name], bar.BottomMenuElements.Where(item => item.IsCurrent).Select(item => item.Label));
    }
}
