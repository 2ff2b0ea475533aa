using System.Globalization;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Sound;

namespace Ovra.Games.Planets;

public sealed partial class TarvoSpace
{
    int gameLevel;

    /// <summary>A refusal means that the backend knows the flight otherwise than the screen: it starts over.</summary>
    async Task<Json?> AskAboutFlight(WebRequest request, Handling handling)
    {
        if (await Try(request, handling) is not { } reply) return null;
        if (reply is { Status: 200, Body.Exists: true }) return reply.Body;
        if (reply.Status is 200 or 500 or 501) Refused(request, reply, handling);
        else
        {
            Requests.Report(Scene, request, reply);
            Reload();
        }
        return null;
    }

    async Task getLevelOptionIds(string currentlevel, string guid)
    {
        if (await AskAboutFlight(Http.prepareTSgetLevelOptionIds(currentlevel, guid), Waiting) is not { } levels) return;
        foreach (var (level, planets) in levels.Zip(Game.allLevelsList))
            foreach (var (option, planet) in level["relatedProductOffering"].Zip(planets))
                planet.Option = (option["id"][0]["value"], level["desc"]);
        Game.AllowPick();
    }

    void Pick(Planet planet) => Run(() => getSelectedOptionDetails(GUID, planet));

    async Task getSelectedOptionDetails(string guid, Planet clicked)
    {
        var (selectedOptionGUID, level) = clicked.Option!.Value;
        if (await AskAboutFlight(Http.prepareTSgetSelectedOptionDetails(guid, selectedOptionGUID, level, clicked.Position), Beside) is not { } revealed) return;
        gameLevel = (int)revealed["desc"].Whole;
        foreach (var (option, planet) in revealed["relatedProductOffering"].Zip(Game.allLevelsList[clicked.Level - 1])) fillPlanets(option, planet);
        await handleAnimationAfterPlanetSelection(clicked);
    }

    void fillPlanets(Json option, Planet planet)
    {
        planet.Hid = option["name"];
        if (!option["status"].Text.Equals("active", StringComparison.OrdinalIgnoreCase)) return;
        if (planet.HidMonster)
        {
            Run(handleUserLoose);
            return;
        }
        totalMbWon += int.Parse(planet.Hid, CultureInfo.InvariantCulture);
        (TotalScore, IsScoring) = ($"{totalMbWon} MB", true);
        sounds.Play(Effect.Coin);
        if (gameLevel != GameController.LastLevel) return;
        isPrizeDue = true;
        Run(getTarvoSpaceGamePurchasableElementsForDoubleAmount);
    }

    async Task handleAnimationAfterPlanetSelection(Planet clicked)
    {
        clicked.PlanetExplode = true;
        sounds.Play(Effect.Hit);
        await Wait(3);
        IsScoring = false;
        foreach (var planet in Game.allLevelsList[clicked.Level - 1]) planet.Shrinks = true;
        Game.SetLevel(gameLevel);
    }
}
