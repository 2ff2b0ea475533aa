/*
 * Builds the requests of the daily planet game, from the reports of opening and starting a play to
 * the prize and the purchase of further plays. Picks are the one thing remembered between calls:
 * prepareTSgetSelectedOptionDetails writes them into optionsList and optionsListStatus and sends
 * both lists whole. The picks of one play must therefore go through the same instance, and no
 * method here clears them. Prizes are sales orders, and bought plays go through GameElement.
 */
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The daily planet game: who may play, the planets and what they hide, the prize and more plays.</summary>
public sealed partial class HttpCollections
{
    // The reports of the planet game and the quiz carry these dates, whatever the clock says.
    static readonly (string From, string To) FixedDates = ("2015-05-15-06:00", "2015-05-17-06:00");

    public WebRequest prepareTSOpenGame(string currentSysdate) =>
        PlanetReport("open_daily_game", "open_game", ("Game Started", "User started the game", "open_game", "open_daily_game"));

    /// <param name="gameType">"start_daily_game", or "start_daily_game_kcoins" for a play paid with coins.</param>
    public WebRequest prepareTSStartGame(string currentSysdate, string gameType) =>
        PlanetReport(
            gameType,
            "start_game",
            ("Game Started", "User started the game", "start_daily_game_kcoins", "start_daily_game_kcoins")
        );

    /// <summary>
    /// Opening and starting share the address, headers and dates and differ in kind, type and their
    /// single entry, so a change here reaches both reports.
    /// </summary>
    WebRequest PlanetReport(string kind, string type, (string Name, string Desc, string Type, string Category) entry) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerInteractionAPI/v2/customerInteraction",
            X("youth", "game", selectedLanguage),
            GameEvent(kind, "cataegory", FixedDates, [entry], type: type)
        );

    /// <summary>
    /// The customer is named in the query as customerAccountId. Headers come from XLower with a
    /// fixed country code, so selectedLanguage does not affect this call or the one for the
    /// planets.
    /// </summary>
    public WebRequest prepareTSgetUserEligibility() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/loyaltyAccountAPI/v2/loyaltyAccount?type=daily_game&limit=10&count=0&customerAccountId={msisdn}",
            XLower("youth", "daily_game").With("kn-country-code", "al")
        );

    // ---- the planets of a play

    public WebRequest prepareTSgetLevelOptionIds(string currentlevel, string guid) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?status=test&limit=0&count=10&type={currentlevel}&categoryId={guid}&relatedPartyId={msisdn}",
            XLower("youth", "daily_game").With("kn-country-code", "al")
        );

    /// <summary>Tells which planet was picked. The pick stays in this factory's lists.</summary>
    public WebRequest prepareTSgetSelectedOptionDetails(
        string guid,
        string selectedOptionGUID,
        string level,
        int clickedPlanetSceneListPositionIndex
    )
    {
        // Positions 0 to 3 are accepted. With -1 or 4 nothing is recorded and nothing is thrown:
        // the request still goes out, carrying the picks made before.
        if (clickedPlanetSceneListPositionIndex is >= 0 and < 4)
        {
            // Both lists are written at the same position because they are paired by position
            // below. A pick at 2 sets the id and "active" in slot 2 and leaves the other slots
            // alone, so earlier picks are sent again as active.
            optionsList[clickedPlanetSceneListPositionIndex] = selectedOptionGUID;
            optionsListStatus[clickedPlanetSceneListPositionIndex] = "active";
        }
        // The address carries the customer's number, while the play's guid goes into the body as
        // the id and the level as desc. Zip stops at the shorter list, so the two must keep the
        // same length or planets would drop out of the message.
        return Put(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/{msisdn}",
            X("youth", "daily_game", selectedLanguage),
            Tree(
                ("id[0].value", guid),
                ("id[0].schemeName", "Product Offering ID"),
                ("id[0].schemeAgencyName", "Korvanet"),
                ("name", "Daily game product offering"),
                ("desc", level),
                ("type", "daily_game"),
                ("category[0].value", "game"),
                ("category[0].listHierarchyId", "1"),
                (
                    "relatedProductOffering",
                    Json.Array(
                        optionsList.Zip(
                            optionsListStatus,
                            (option, status) =>
                                Tree(
                                    ("id[0].value", option),
                                    ("id[0].schemeName", "realted product offering id"),
                                    ("id[0].schemeAgencyName", "Korvanet"),
                                    ("status", status)
                                )
                        )
                    )
                ),
                ("relatedParty[0].id[0].value", msisdn),
                ("relatedParty[0].id[0].schemeName", "Related Party ID"),
                ("relatedParty[0].id[0].schemeAgencyName", "Korvanet")
            )
        );
    }

    // ---- prizes and more plays

    public WebRequest prepareTSActivateReward(string guid, string bundleSumTotal) =>
        SalesOrder(
            X("youth", "daily_game", selectedLanguage),
            [Offering(bundleSumTotal, "Game Product", guid, "active", "activate", "daily_game")]
        );

    /// <summary>
    /// Differs from prepareTSActivateReward in two values: the text DOUBLE stands where the
    /// bundle's sum would, and the status is "inactive" instead of "active". The guid takes the
    /// same place in both.
    /// </summary>
    public WebRequest prepareActivateDoubleAmountTarvospaceGameBoundle(string guid) =>
        SalesOrder(
            X("youth", "daily_game", selectedLanguage),
            [Offering("DOUBLE", "Game Product", guid, "inactive", "activate", "daily_game")]
        );

    /// <summary>
    /// Paging is left to the caller, and limit and count are sent as given. An offer from such a
    /// listing is passed on whole to the purchase below, which reads its id from the first entry,
    /// so keep the offer as received.
    /// </summary>
    public WebRequest prepareGetTarvoSpaceGameElementsRequest(int limit, int count, string categoryID) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?relatedPartyId={msisdn}&categoryId={categoryID}&type=game_elements&limit={limit}&count={count}",
            X("youth", "daily_game")
        );

    /// <param name="offer">As it was listed.</param>
    /// <param name="price">The one of its prices that the customer has chosen.</param>
    public WebRequest prepareActivateBuyLivesTarvospaceGameBoundle(Json offer, Json price) =>
        GameElement(offer["id"][0]["value"], offer, price);
}
