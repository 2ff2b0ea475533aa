using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Platform;

public sealed class PreferenceStoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ovra-store-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    PreferenceStore Open() => new(folder, "preferences");

    [Fact]
    public void Values_outlive_the_app_and_cannot_be_read_without_the_key()
    {
        var store = Open();
        store.Change(keys =>
        {
            keys["token"] = "very secret";
            keys["name"] = "Ana ë";
        });
        store.Set("count", 3);
        store.Set("flag", true);
        store.Save();

        var again = Open();
        Assert.Equal(
            ("very secret", "Ana ë", 3, true),
            (again.Text("token"), again.Text("name"), again.Whole("count"), again.Truth("flag"))
        );
        Assert.DoesNotContain("very secret", System.Text.Encoding.Latin1.GetString(File.ReadAllBytes(Path.Combine(folder, "preferences"))));
        if (!OperatingSystem.IsWindows())
            foreach (var file in Directory.GetFiles(folder))
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Theory]
    [InlineData("cut")]
    [InlineData("changed")]
    [InlineData("empty")]
    [InlineData("other key")]
    [InlineData("locked")]
    [InlineData("locked key")]
    public void An_unreadable_file_is_kept_aside_and_the_app_starts_empty(string how)
    {
        var store = Open();
        store.Set("token", "x");
        store.Save();
        var path = Path.Combine(folder, "preferences");
        var file = File.ReadAllBytes(path);
        switch (how)
        {
            case "cut":
                File.WriteAllBytes(path, file[..^3]);
                break;
            case "changed":
                file[^1] ^= 1;
                File.WriteAllBytes(path, file);
                break;
            case "empty":
                File.WriteAllBytes(path, []);
                break;
            case "other key":
                File.Delete(Path.Combine(folder, "key"));
                break;
        }
        using var locked = how.StartsWith("locked")
            ? File.Open(how == "locked" ? path : Path.Combine(folder, "key"), FileMode.Open, FileAccess.Read, FileShare.None)
            : null;

        var again = Open();

        Assert.False(again.Has("token"));
        Assert.True(File.Exists(path + ".unreadable"));
        again.Set("token", "y");
        again.Save();
        Assert.Equal("y", Open().Text("token"));
    }

    [Fact]
    public void What_the_disk_refuses_is_told_once_and_comes_along_with_the_next_write()
    {
        var store = Open();
        var told = 0;
        store.NotSaved += () => told++;
        store.Set("token", "old");
        store.Save();
        // It stands where the next file would be written.
        var obstacle = Directory.CreateDirectory(Path.Combine(folder, "preferences.new")).FullName;

        store.Set("token", "new");
        store.Save();
        store.Set("name", "Ana");
        store.Save();
        Assert.Equal((1, "new", "old"), (told, store.Text("token"), Open().Text("token")));
        // Nobody may take a log-out for done.
        store.DeleteAll();
        store.Save();
        Assert.Equal(2, told);

        Directory.Delete(obstacle);
        store.Save();
        Assert.False(Open().Has("token"));
    }
}
