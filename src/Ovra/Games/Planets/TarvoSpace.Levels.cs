using System.Globalization;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;

namespace Ovra.Games.Planets;

public sealed partial class TarvoSpace
{
    int gameLevel;

    /// <summary>
    /// A failure that may pass costs no flight: the panel's button asks again. After a final refusal the backend knows the flight
    /// otherwise than the screen, and the button starts over.
    /// </summary>
    async Task<Json?> AskAboutFlight(WebRequest request, Handling handling, Action again)
    {
        handling = handling with { TryAgain = again };
        if (await Try(request, handling) is not { } reply)
            return null;
        if (reply is { Status: 200, Body.Exists: true })
            return reply.Body;
        if (reply.Status == 200)
            Requests.Unreadable(Scene, request, reply, handling);
        else
            Refused(request, reply, reply.IsFinal ? handling with { AfterRefusal = Reload } : handling);
        return null;
    }

    async Task getLevelOptionIds(string currentlevel, string guid)
    {
        if (
            await AskAboutFlight(Http.prepareTSgetLevelOptionIds(currentlevel, guid), Waiting, () => PlayCommand.Execute(null))
            is not { } levels
        )
            return;
        foreach (var (level, planets) in levels.Zip(Game.allLevelsList))
        foreach (var (option, planet) in level["relatedProductOffering"].Zip(planets))
            planet.Option = (option["id"][0]["value"], level["desc"]);
        EligibilityPanel = false;
        Game.Launch();
    }

    void Pick(Planet planet) => Run(() => getSelectedOptionDetails(GUID, planet));

    async Task getSelectedOptionDetails(string guid, Planet clicked)
    {
        var (selectedOptionGUID, level) = clicked.Option!.Value;
        var request = Http.prepareTSgetSelectedOptionDetails(guid, selectedOptionGUID, level, clicked.Position);
        var picking = Beside with { Order = "planets pick " + selectedOptionGUID };
        if (await AskAboutFlight(request, picking, () => Game.PlanetPress(clicked)) is not { } revealed)
        {
            Game.PickAgain(clicked);
            return;
        }
        gameLevel = (int)revealed["desc"].Whole;
        foreach (var (option, planet) in revealed["relatedProductOffering"].Zip(Game.allLevelsList[clicked.Level - 1]))
            fillPlanets(option, planet);
        await handleAnimationAfterPlanetSelection(clicked);
    }

    void fillPlanets(Json option, Planet planet)
    {
        planet.Hid = option["name"];
        if (!option["status"].Text.Equals("active", StringComparison.OrdinalIgnoreCase))
            return;
        if (planet.HidMonster)
        {
            Run(handleUserLoose);
            return;
        }
        totalMbWon += int.Parse(planet.Hid, CultureInfo.InvariantCulture);
        TotalScore = $"{totalMbWon} MB";
        IsScoring = true;
        sounds.Play(Effect.Coin);
        if (gameLevel != GameController.LastLevel)
            return;
        isPrizeDue = true;
        Run(getTarvoSpaceGamePurchasableElementsForDoubleAmount);
    }

    async Task handleAnimationAfterPlanetSelection(Planet clicked)
    {
        clicked.PlanetExplode = true;
        sounds.Play(Effect.Hit);
        await Wait(3);
        IsScoring = false;
        foreach (var planet in Game.allLevelsList[clicked.Level - 1])
            planet.Shrinks = true;
        Game.SetLevel(gameLevel);
    }
}
