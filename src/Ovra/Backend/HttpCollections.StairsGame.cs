/*
 * Builds the requests of the stairs game and of a second, daily game; nothing is sent here, the
 * caller gets each WebRequest back. Reports of a run go through GameReport, which wraps their
 * entries in an event and posts it. Leaderboards and product lists are plain GETs, while purchases
 * go through SalesOrder. The customer number and language come from fields filled when the factory
 * was constructed, so a factory made before a change of either still uses the old values.
 */
using Ovra.Engine;
using static Ovra.Backend.GameCustommerInteractionStatuses;

namespace Ovra.Backend;

/// <summary>The steps of a run of the stairs game.</summary>
static class GameCustommerInteractionStatuses
{
    /// <summary>
    /// The free variants append "_free" to these, so "playing_game" also yields
    /// "playing_game_free"; changing a value changes both kinds. The entries of the open and start
    /// reports spell their type out as literals and do not follow.
    /// </summary>
    public const string gameOpen = "open_game",
        gameStart = "start_game",
        gamePlaying = "playing_game",
        gameEnded = "end_game";
}

/// <summary>The stairs game: reports of each run, its prizes, lives and characters, and the leaderboards.</summary>
public sealed partial class HttpCollections
{
    // ---- a run, step by step

    public WebRequest prepareOpenGame(string currentSysdate) =>
        GameReport(
            gameOpen,
            "category",
            currentSysdate,
            [("Game Opened", "User opened the game", "open_game", "open_game")],
            name: "Youth Game1"
        );

    public WebRequest prepareStartGame(string currentSysdate) => GameReport(gameStart, "cataegory", currentSysdate, [GameStarted]);

    /// <summary>
    /// Differs from the other start report only in its kind, "start_game_free". Neither start
    /// report has a game id, so GameReport passes null on.
    /// </summary>
    public WebRequest prepareStartGameFree(string currentSysdate) =>
        GameReport(gameStart + "_free", "cataegory", currentSysdate, [GameStarted]);

    static (string Name, string Desc, string Type, string Category) GameStarted =>
        ("Game Started", "User started the game", "start_game", "start_game");

    /// <summary>
    /// The counts are reordered on the way: lives "2", mbytes "50" and points "300" become the
    /// entries Lives 2, Points 300, MB 50.
    /// </summary>
    public WebRequest prepareGameIsPlaying(string currentSysdate, string gameID, string lives, string mbytes, string points) =>
        GameReport(gamePlaying, "category", currentSysdate, Counts(lives, points, "MB", "MB", mbytes), gameID);

    /// <summary>
    /// Here coins take the place of megabytes, so the third entry is named "Coins" with the
    /// category "coins", and the kind ends in "_free".
    /// </summary>
    public WebRequest prepareGameIsPlayingFree(string currentSysdate, string gameID, string lives, string coins, string points) =>
        GameReport(gamePlaying + "_free", "category", currentSysdate, Counts(lives, points, "Coins", "coins", coins), gameID);

    /// <summary>
    /// Carries the same three entries as the playing report; the kind and the reason key tell the
    /// two apart.
    /// </summary>
    public WebRequest prepareEndGame(string currentSysdate, string gameID, string lives, string mbytes, string points) =>
        GameReport(gameEnded, "cataegory", currentSysdate, Counts(lives, points, "MB", "MB", mbytes), gameID);

    public WebRequest prepareEndGameFree(string currentSysdate, string gameID, string lives, string coins, string points) =>
        GameReport(gameEnded + "_free", "cataegory", currentSysdate, Counts(lives, points, "Coins", "coins", coins), gameID);

    /// <summary>
    /// Puts each count in the Desc slot, because an entry has no slot for a value: coins "7" become
    /// ("Coins", "7", "game_elements", "coins"). All parameters are strings, so swapped arguments
    /// still compile.
    /// </summary>
    static (string Name, string Desc, string Type, string Category)[] Counts(
        string lives,
        string points,
        string name,
        string category,
        string collected
    ) =>
        [
            ("Lives", lives, "game_elements", "lives"),
            ("Points", points, "game_elements", "points"),
            (name, collected, "game_elements", category),
        ];

    /// <summary>
    /// Uses the one timestamp for both ends of the event's period, so a report marks a moment and
    /// not a duration. The name "Youth Game" applies unless the caller gives another, as the open
    /// report does. The language goes out as X-Source-CountryCode as well as in Accept-Language.
    /// </summary>
    WebRequest GameReport(
        string kind,
        string reasonKey,
        string currentSysdate,
        (string Name, string Desc, string Type, string Category)[] entries,
        string? gameID = null,
        string name = "Youth Game"
    ) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerInteractionAPI/v2/customerInteraction",
            X("youth", "game", selectedLanguage),
            GameEvent(kind, reasonKey, (currentSysdate, currentSysdate), entries, gameID, name)
        );

    // ---- the player

    /// <summary>Lives and megabytes stand in the same account as the coins.</summary>
    public WebRequest prepareGetGameUserProfile() => prepareGetDailyRate();

    public WebRequest prepareGetGameAllTimeLeaderboard() => GameLeaderboard("all");

    public WebRequest prepareGetGameCurrentMonthLeaderboard() => GameLeaderboard("current_month");

    public WebRequest prepareGetGameLastMonthLeaderboard() => GameLeaderboard("last_month");

    /// <summary>
    /// The period becomes the type in the query, and the customer's own number the memberId; the
    /// three leaderboards differ in nothing else.
    /// </summary>
    WebRequest GameLeaderboard(string period) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/customerGroupAPI/customerGroup?memberId={msisdn}&type={period}&count=10&limit=1",
            X("youth", "game", selectedLanguage)
        );

    // ---- characters, prizes and lives

    public WebRequest prepareGetGameProducts() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?managerId={msisdn}&count=10&limit=1",
            X("youth", "game", selectedLanguage)
        );

    /// <summary>
    /// Orders the same item as prepareActivateGameBoundle would for that id, but adds the
    /// X-Source-CountryCode header, which the other leaves out.
    /// </summary>
    public WebRequest prepareGameProductRedeem(string productId) =>
        SalesOrder(X("youth", "game", selectedLanguage), [GameProduct(productId)]);

    public WebRequest prepareActivateGameBoundle(string productID) => SalesOrder(X("youth", "game"), [GameProduct(productID)]);

    /// <summary>The blank before the category belongs to it.</summary>
    static Json GameProduct(string id) => Offering(id, "Game Product One", "desc from product", "inactive", "activate", " game");

    /// <param name="boundleName">What the configuration calls the doubled prize.</param>
    public WebRequest prepareActivateDoubleAmountGameBoundle(string boundleName, Json offer, Json price) =>
        GameElement(boundleName, offer, price);

    /// <summary>Something that a game sells, as it was listed, for one of its prices. The order has no place for the currencies.</summary>
    WebRequest GameElement(string id, Json offer, Json price) =>
        SalesOrder(
            X("youth", "game"),
            [
                Json.Object(
                    ("id", Id(id)),
                    ("name", offer["id"][0]["value"].Text),
                    ("desc", "PRODUCT " + offer["desc"]),
                    ("type", "game_elements"),
                    ("category", Id(offer["category"][0]["value"])),
                    ("status", offer["status"].Text)
                ),
            ],
            totalPrice: Tree(
                ("type", price["type"].Text),
                ("originalPrice.value", price["originalPrice"]["value"].Text),
                ("finalPrice.value", price["finalPrice"]["value"].Text)
            )
        );

    /// <param name="categoryID">"add_lives_zelvo" or "double_amount_zelvo".</param>
    public WebRequest prepareGetZelvoGameElementsRequest(int limit, int count, string categoryID) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?relatedPartyId={msisdn}&categoryId={categoryID}&type=game_elements&limit={limit}&count={count}",
            X("youth", "daily_game")
        );

    /// <summary>The offer's id stands for its name too.</summary>
    public WebRequest prepareActivateZelvoGameProductElement(Json offer, Json price)
    {
        // Taken out as a string once, since the order item needs the same text in two places.
        string id = offer["id"][0]["value"];
        // Unlike GameElement, this sends the currency of both prices and passes the description on
        // without the "PRODUCT " prefix.
        return SalesOrder(
            X("youth", "daily_game"),
            [Offering(id, id, offer["desc"], offer["status"], "game_elements", offer["category"][0]["value"])],
            totalPrice: Tree(
                ("type", price["type"].Text),
                ("originalPrice.value", price["originalPrice"]["value"].Text),
                ("originalPrice.currencyId", price["originalPrice"]["currencyId"].Text),
                ("finalPrice.value", price["finalPrice"]["value"].Text),
                ("finalPrice.currencyId", price["finalPrice"]["currencyId"].Text)
            )
        );
    }
}
