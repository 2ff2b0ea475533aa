/*
 * Walks a signed-in app through the NewDB and NewMM2 scenes and writes four photographs to /tmp
 * without comparing them to anything; a run fails only when a step throws or an awaited text stays
 * away. Each photograph follows a real 600 ms delay and a Settle.
 */
using Avalonia.Headless.XUnit;
using Xunit;
namespace Ovra.Tests.Home;
public class LookTmp
{
    [AvaloniaFact]
    public async Task Look()
    {
        await using var app = await TestApp.SignedIn(line: c => c.DataMb = 9000);
        await app.Open("NewDB");
        await app.Sees("Tile Ovra Live");
        await app.Sees("Credit", "9");
        await Task.Delay(600); app.Settle();
        app.Photograph("/tmp/o42-db.png");
        // The casts throw unless the view's data context is a SecondHome.
        app.App.Stage.Current!.ToString(); ((Ovra.Home.Earlier.SecondHome)((Avalonia.Controls.Control)app.App.Stage.View!).DataContext!).Tiles.goToScreen(3);
        await app.Sees("More Ask us");
        await Task.Delay(600); app.Settle();
        app.Photograph("/tmp/o42-db2.png");
        app.Tap("More Ask us");
        await app.Sees("How Ovra works");
        await Task.Delay(600); app.Settle();
        app.Photograph("/tmp/o42-db3.png");
        app.PressBack();
        await app.Open("NewMM2");
        await app.Sees("Invite");
        await Task.Delay(600); app.Settle();
        app.Photograph("/tmp/o42-mm.png");
    }
}
