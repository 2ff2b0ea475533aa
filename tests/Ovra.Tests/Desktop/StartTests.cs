/*
 * Checks how starts of the program on one data folder agree on who opens the window, and how a
 * failed start explains itself. FrontDoor.Open gives the first start a door and the others null,
 * and their links reach the handler passed to Answer. A door that is closing makes the next start
 * wait until it is disposed. The remaining tests run the real program or read a broken settings
 * file and look at the message.
 */
using System.Diagnostics;
using Ovra.Desktop;
using Xunit;

namespace Ovra.Tests.Desktop;

public sealed class StartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ovra-start-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("data")]
    [InlineData(
        "a folder whose path is longer than the address of a socket may be, which happens soon below a home folder with subfolders"
    )]
    public async Task Of_starts_at_one_moment_one_opens_and_gets_the_links_of_the_others(string name)
    {
        // A race shows up in some runs and not in others, hence ten rounds, each with a fresh data
        // folder.
        for (var round = 0; round < 10; round++)
        {
            var data = Path.Combine(folder, name, $"{round}");
            // Holds every start until all three threads have arrived. LongRunning asks for threads
            // of their own, so blocked ones do not use up the pool.
            using var together = new Barrier(3);
            List<string> links = [];
            using var all = new CountdownEvent(2);
            var starts = Enumerable
                .Range(0, 3)
                .Select(i =>
                    Task.Factory.StartNew(
                        () =>
                        {
                            together.SignalAndWait();
                            return FrontDoor.Open(data, [$"ovra://{i}"]);
                        },
                        TaskCreationOptions.LongRunning
                    )
                );

            using var first = Assert.Single(await Task.WhenAll(starts), door => door != null);
            // Answer is set after all three calls have returned, so a link that arrives earlier
            // has to be kept for it.
            first!.Answer(link =>
            {
                // Links may arrive on different threads and List is not thread-safe. Signalling
                // after the add means that both links are in the list once the wait ends.
                lock (links)
                    links.Add(link);
                all.Signal();
            });
            Assert.True(all.Wait(TimeSpan.FromSeconds(10)));
            Assert.Equal(2, links.Distinct().Count());
        }
    }

    [Fact]
    public async Task A_start_while_another_ends_waits_for_that_and_opens_a_window_itself()
    {
        var ending = FrontDoor.Open(folder, [])!;
        ending.Answer(_ => Assert.Fail("Nobody is there to follow a link."));
        ending.Close();
        var next = Task.Run(() => FrontDoor.Open(folder, ["ovra://Settings"]));
        // The delay has to win: the second start is still waiting after 200 ms because the first
        // door is closed but not yet disposed.
        Assert.NotSame(next, await Task.WhenAny(next, Task.Delay(200)));

        ending.Dispose();
        using var door = await next;
        Assert.NotNull(door);
    }

    [Theory]
    [InlineData("screen", "there is no screen (DISPLAY is not set)")]
    [InlineData("Xwayland", "Xwayland is missing")]
    [InlineData("folder", "cannot use its data folder")]
    [InlineData("home", "cannot use its data folder")]
    public void What_keeps_it_from_starting_is_told_in_one_line(string missing, string cause)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Ovra.Desktop"))
        {
            RedirectStandardError = true,
            WorkingDirectory = folder,
        };
        // Clears what the machine running the tests has set, so that the case alone decides what
        // is missing.
        foreach (var name in (string[])["DISPLAY", "WAYLAND_DISPLAY", "OVRA_DATA", "XDG_DATA_HOME", "XDG_CONFIG_HOME"])
            start.Environment.Remove(name);
        if (missing == "Xwayland")
            start.Environment["WAYLAND_DISPLAY"] = "wayland-0";
        // A relative name, and a file where the folder should be.
        start.Environment[missing == "home" ? "HOME" : "OVRA_DATA"] = "mine";
        if (missing is "folder" or "home")
            File.WriteAllText(Path.Combine(folder, "mine"), "");

        using var program = Process.Start(start)!;
        // Reads to the end before waiting, because a program that fills the pipe would otherwise
        // never exit.
        var told = program.StandardError.ReadToEnd();
        program.WaitForExit();

        Assert.Equal(1, program.ExitCode);
        Assert.Contains(cause, Assert.Single(told.Trim().Split('\n')));
    }

    [Fact]
    public void Settings_that_cannot_be_read_name_their_file()
    {
        var folders = new Folders(folder, Path.Combine(folder, "settings.json"));
        File.WriteAllText(folders.Settings, "{");
        var fault = Assert.Throws<NoStartException>(folders.ReadSettings);
        Assert.Contains(folders.Settings, NoStartException.Explain(fault, folders));
    }
}
