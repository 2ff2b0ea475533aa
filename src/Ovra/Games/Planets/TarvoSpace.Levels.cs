/*
 * Fetches the planets of a flight and plays out each pick. getLevelOptionIds gives the planets
 * their option ids and launches the game. A pick sends the clicked planet's id, and the reply
 * fills that planet's level, adds megabytes or ends the flight, and names the level to go to. The
 * sum in totalMbWon grows from pick to pick until the last level turns it into the prize.
 */
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Values;

namespace Ovra.Games.Planets;

public sealed partial class TarvoSpace
{
    /// <summary>
    /// Set from the reply before fillPlanets runs, which compares it with the last level.
    /// </summary>
    int gameLevel;

    async Task getLevelOptionIds(string currentlevel, string guid)
    {
        var request = Http.prepareTSgetLevelOptionIds(currentlevel, guid);
        if (await Ask(request, InSession, again: () => PlayCommand.Execute(null)) is not { } levels)
            return;
        // Levels and planets are paired by position alone, so the reply must keep the order of
        // allLevelsList; Zip drops what has no partner.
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
        var pick = new Order($"planets pick {guid} {selectedOptionGUID}")
        {
            Blocks = false,
            Brings = answer => answer["relatedProductOffering"].Count > 0,
        };
        // Without an answer the planet goes back to the game to be picked again, and score and
        // level stay as they were.
        if (await Place(request, pick, again: () => Game.PlanetPress(clicked)) is not { } revealed)
        {
            Game.PickAgain(clicked);
            return;
        }
        gameLevel = Figures.ReadWhole(revealed["desc"]) ?? clicked.Level;
        foreach (var (option, planet) in revealed["relatedProductOffering"].Zip(Game.allLevelsList[clicked.Level - 1]))
            fillPlanets(option, planet);
        await handleAnimationAfterPlanetSelection(clicked);
    }

    /// <exception cref="FormatException">Nobody can tell what the picked planet has brought: the screen starts over.</exception>
    void fillPlanets(Json option, Planet planet)
    {
        // Each planet paired with an option gets its name, but only an option with the status
        // "active" counts for the score or the loss.
        planet.Hid = option["name"];
        if (!option["status"].Text.Equals("active", StringComparison.OrdinalIgnoreCase))
            return;
        if (planet.HidMonster)
        {
            Run(handleUserLoose);
            return;
        }
        // After 50 a further 100 makes "150 MB"; a text without a whole number throws, so that no
        // wrong sum is shown.
        totalMbWon += Figures.ReadWhole(planet.Hid) ?? throw new FormatException($"A planet hid \"{planet.Hid}\".");
        TotalScore = $"{totalMbWon} MB";
        IsScoring = true;
        sounds.Play(Effect.Coin);
        if (gameLevel != GameController.LastLevel)
            return;
        // The prize takes the sum with this last pick in it, and must exist before the offer is
        // asked for, since claiming and doubling both go through it.
        prize = new(Scene, Requests, GUID, totalMbWon);
        Run(getTarvoSpaceGamePurchasableElementsForDoubleAmount);
    }

    /// <summary>
    /// Runs after a monster or the last pick too. The score mark stays on for the three seconds,
    /// and the level changes only once its planets were told to shrink.
    /// </summary>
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
