using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.Games;

/// <summary>Asks the backend for a play, which may be one of the day's. Without the id that it brings it is worth nothing.</summary>
static class GameStart
{
    public static Order Of(string play) =>
        new(play)
        {
            Resends = true,
            OutlivesWindow = false,
            Brings = answer => IdOf(answer) != "",
        };

    public static string IdOf(Json answer) => answer["id"][0]["value"];
}
