/*
 * Tests how numbers and texts from the backend become what the app shows: grouped prices, values
 * looked up by name in a record, and pages of texts that fall back on the app's own words. The
 * tests of pages put a language into a preference store, feed a small document to a reader and
 * look up a key.
 */
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Foundation;

public sealed class TextTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each one gets an empty folder of its own, and
    /// Dispose removes it afterwards.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("ovra-texts-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// A dot before three digits separates thousands, so 1.500 becomes 1,500, while 1.5 keeps its
    /// decimal. Decimals that are all zeros go, and what is not a plain number comes back as it
    /// was.
    /// </summary>
    [Theory]
    [InlineData("1500", "1,500")]
    [InlineData("1.500", "1,500")]
    [InlineData("1,234,567", "1,234,567")]
    [InlineData("1.5", "1.5")]
    [InlineData("1,500.25", "1,500.25")]
    [InlineData("300.00", "300")]
    [InlineData("0", "0")]
    [InlineData("-0.5", "-0.5")]
    [InlineData("", "")]
    [InlineData("free", "free")]
    [InlineData("12 GB", "12 GB")]
    public void Prices_are_grouped_and_decimals_stay(string given, string shown) =>
        Assert.Equal(shown, TextHelperTools.getPriceInCommaSeparated(given));

    [Fact]
    public void Of_several_named_values_the_last_one_counts()
    {
        var record = Json.Read(
            """{"parts":{"specification":{"characteristicsValue":[{"characteristicName":"promotion","value":"a"},{"characteristicName":"promotion","value":"b"}]}}}"""
        );

        Assert.Equal("b", GeneralFunctions.getStringFromCharacteristicsValueForObject(record, "promotion"));
        Assert.Equal(["a", "b"], GeneralFunctions.getListStringFromCharacteristicsValueForObject(record, "promotion"));
        // Names are compared with their case, and an index past the end, here 3 in an array of
        // one, gives an empty text instead of an exception.
        Assert.Equal("", GeneralFunctions.getStringFromCharacteristicsValueForObject(record, "Promotion"));
        Assert.Equal("", GeneralFunctions.getStringFromCharacteristicsValue(3, Json.Array(record), "promotion"));
    }

    /// <summary>
    /// An empty value in the document counts like one left out: the app's own "Top up" is shown,
    /// not a blank.
    /// </summary>
    [Theory]
    [InlineData("al", "[]", "Mbush")]
    [InlineData("en", "[]", "Top up")]
    [InlineData("en", """[{ "page": "balance", "items": [{ "key": "balance_top_up", "value": "Add credit" }] }]""", "Add credit")]
    [InlineData("en", """[{ "page": "balance", "items": [{ "key": "balance_top_up", "value": "" }] }]""", "Top up")]
    public void What_the_document_leaves_out_the_app_says_itself(string language, string pages, string shown)
    {
        var store = new PreferenceStore(folder, "preferences");
        store.Set(Cons.selectedLanguage, language);
        var texts = new SplashReader(store);

        Assert.True(texts.Take($$"""{ "pages": {{pages}} }"""));

        Assert.Equal(shown, texts.Page("balance")["balance_top_up"]);
        Assert.Equal("", texts.Page("balance")["no such key"]);
        // Saved here because Dispose deletes the folder once the test is over.
        store.Save();
    }

    /// <summary>
    /// The order for a count of one: the served "_one" text, then the served general text, then the
    /// app's own. Counted leaves the {0} in place, as the second case shows.
    /// </summary>
    [Theory]
    [InlineData("", "1 answer")]
    [InlineData("""{ "key": "support_found", "value": "{0} GB" }""", "{0} GB")]
    [InlineData("""{ "key": "support_found", "value": "{0} GB" }, { "key": "support_found_one", "value": "a GB" }""", "a GB")]
    public void For_one_the_apps_own_word_leaves_a_served_sentence_in_its_place(string items, string shown)
    {
        var store = new PreferenceStore(folder, "preferences");
        store.Set(Cons.selectedLanguage, "en");
        var texts = new SplashReader(store);
        texts.Take($$"""{ "pages": [{ "page": "support", "items": [{{items}}] }] }""");

        Assert.Equal(shown, texts.Page("support").Counted("support_found", 1));
        store.Save();
    }
}
