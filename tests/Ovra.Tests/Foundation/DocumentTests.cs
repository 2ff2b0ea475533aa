/*
 * Checks which replies replace the stored Configuration document and what a first start does
 * without a usable one. The first test calls Take twice and compares a text and the stored hash
 * afterwards. The other two empty the store before opening the sign-in screen, so there is no
 * earlier document to fall back on.
 */
using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Foundation;

/// <summary>The Configuration document: when it replaces the stored one.</summary>
public class DocumentTests
{
    [AvaloniaTheory]
    [InlineData("""{"pages":[{"page":"p","items":[{"key":"k","value":"new"}]}],"config":{"hash":"h2"}}""", "new", "h2")]
    [InlineData("""{"config":{"a":"b"}}""", "", "")]
    [InlineData("{}", "old", "h1")]
    [InlineData("", "old", "h1")]
    [InlineData("<html>log in to this network</html>", "old", "h1")]
    [InlineData("""{"message":"down","errorCode":[{"value":"5"}]}""", "old", "h1")]
    public async Task Only_a_document_replaces_the_document(string reply, string text, string hash)
    {
        await using var app = await TestApp.Fresh();
        var texts = app.App.Texts;
        // Page "p" comes twice, first without items, and key "k" twice within the second. That
        // "old" is expected later shows that an empty page does not end the search and that the
        // first of two equal keys wins.
        Assert.True(
            texts.Take(
                """{"pages":[{"page":"p","items":[]},{"page":"p","items":[{"key":"k","value":"old"},{"key":"k","value":"older"}]}],"config":{"hash":"h1"}}"""
            )
        );

        // A reply with just a config section counts as a document, so text and hash become empty;
        // "{}" changes nothing.
        texts.Take(reply);

        Assert.Equal((text, hash), (texts.getStringFromSplash("p", "k"), app.Store.Text(Cons.splashCurrentHashKey)));
    }

    [AvaloniaFact]
    public async Task A_first_document_that_ends_in_the_middle_is_explained_and_asked_for_again()
    {
        await using var app = await TestApp.Fresh();
        app.Store.DeleteAll();
        app.Operator.Switches.Only = "prepareGetSplash";
        app.Operator.Switches.Broken = 1;

        await app.Open("SignIn");

        await app.Refusal("Nuk e arritëm");
        await app.Until(() => app.App.Texts.HasDocument, "the document");
    }

    [AvaloniaFact]
    public async Task A_first_start_without_a_network_still_speaks()
    {
        await using var app = await TestApp.Fresh();
        app.Store.DeleteAll();
        app.IsOnline = false;

        await app.Open("SignIn");

        // This text has to show with no document loaded.
        await app.Sees("noConnectionPanel", "Je pa internet");
        app.IsOnline = true;
        app.Tap("NoConnectionTryAgain");
        await app.Until(() => app.App.Texts.ramSplash["config"].Exists, "the document");
    }
}
