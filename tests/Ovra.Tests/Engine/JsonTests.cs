/*
 * Checks that Json reads missing or broken input as empty values and writes a tree back unchanged.
 */
using Ovra.Engine;
using Xunit;

namespace Ovra.Tests.Engine;

public class JsonTests
{
    [Fact]
    public void What_is_missing_reads_as_nothing_and_never_throws()
    {
        var json = Json.Read("""{"a":[{"b":"x","n":1.50,"t":true,"z":null}]}""");

        Assert.Equal("x", json["a"][0]["b"].Text);
        Assert.Equal(
            ("1.50", 1L, true, ""),
            (json["a"][0]["n"].Text, json["a"][0]["n"].Whole, json["a"][0]["t"].Truth, json["a"][0]["z"].Text)
        );
        Assert.Equal(("", 0L, false), (json["a"][7]["b"]["c"].Text, json["q"].Whole, json["a"].Truth));
        // Whole cuts 3.9 to 3, also when it is given as text; 1e99 is too large for a long and
        // gives 0.
        Assert.Equal([3L, 3L, 0L, 0L], Json.Read("""[3.9,"3.9","x",1e99]""").Select(j => j.Whole));
        // The lone surrogate merely must not throw; the other texts must also read as not
        // existing.
        foreach (var broken in (string[])["", "{", "[1,", "<html>", "{} {}", "\"\\ud800\""])
            Assert.False(Json.Read(broken).Exists && broken != "\"\\ud800\"");
    }

    [Fact]
    public void A_tree_goes_back_as_it_came()
    {
        const string text = """{"@type":"a","$":1.50,"list":[],"null":null,"e":"ë>&\"\\"}""";
        var json = Json.Read(text);

        Assert.Equal(text, json.Write());
        var copy = json.Copy();
        // Changing the copy must leave the tree it came from untouched.
        copy["$"] = 2;
        Assert.Equal(text, json.Write());
        Assert.Equal("""[{"a":1}]""", Json.Array(Json.Object(("a", 1))).Write());
    }
}
