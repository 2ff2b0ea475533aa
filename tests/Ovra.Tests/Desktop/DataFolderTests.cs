/*
 * Checks the address book and the operator's state file against real files. Each case works in its
 * own temporary folder, because xUnit builds a new instance per case and disposes of it
 * afterwards.
 */
using System.Net;
using System.Text;
using Ovra.Desktop;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Desktop;

/// <summary>The files that the program keeps, and those that it is given.</summary>
public sealed class DataFolderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ovra-data-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The file may start with a byte order mark and end its lines in any of three ways. Joined by
    /// spaces, the card is a single line and adds nobody.
    /// </summary>
    [Theory]
    [InlineData("utf-8", "\r\n", 1)]
    [InlineData("utf-16", "\n", 1)]
    [InlineData("latin1", "\r", 1)]
    [InlineData("utf-8", " ", 0)]
    public async Task Contacts_from_a_file_join_those_that_are_there(string encoding, string line, int added)
    {
        var book = new DesktopAddressBook(folder, () => [new Contact("Ana", ["+355691000001"])]);
        var letters = encoding == "latin1" ? Encoding.Latin1 : Encoding.GetEncoding(encoding);
        var file = string.Join(line, "BEGIN:VCARD", "FN:Zëna", "TEL:069 100 0009", "END:VCARD", "");

        Assert.Equal(added, await book.Add([.. letters.GetPreamble(), .. letters.GetBytes(file)]));

        Assert.Equal(added == 1 ? ["Ana", "Zëna"] : ["Ana"], (await book.Read()).Select(c => c.Name));
    }

    [Theory]
    [InlineData(70000)]
    [InlineData(0)]
    public void The_operators_file_names_its_port_from_the_start(int before)
    {
        var file = Path.Combine(folder, "operator.json");
        // Neither port can be kept: 70000 is above 65535, and 0 names none. The server has to pick
        // one and write it to the file while starting.
        new State { Port = before }.Save(file);

        using var server = Server.Start(file, TimeProvider.System);

        Assert.Equal(server.Operator.Address.Port, State.Load(file).Port);
        Assert.InRange(server.Operator.Address.Port, 1, IPEndPoint.MaxPort);
    }
}
