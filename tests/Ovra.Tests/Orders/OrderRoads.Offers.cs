/*
 * Lists the ways to the orders of offers: portfolio bundles, the spare tyre and video passes.
 * Portfolio builds the roads that start from a link, and two of them are then copied with another
 * request. Such a copy keeps the rest, including the rule that only the status 201 means the order
 * is done.
 */
namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    /// <summary>
    /// To replace a bundle there must be one to replace, so the line's first bundle is put into the
    /// family "main" and the way gets one step more, Replace. Both the replacement and the loan
    /// change Request, since the operator is asked something else than for a plain activation.
    /// </summary>
    static OrderRoad[] Offers =>
        [
            Portfolio("a portfolio bundle", "paketa/PF-WEEK", "activateButton", "balanceButton", "ActivateConfirmed"),
            Portfolio(
                "a portfolio bundle in place of another",
                "paketa/PF-WEEK",
                "activateButton",
                "balanceButton",
                "ActivateConfirmed",
                "Replace"
            ) with
            {
                Request = "prepareOverwritePortofolioStandardOffer",
                Line = line => line.Bundles[0].Family = "main",
            },
            Portfolio("a portfolio bite", "ovra_bites/PF-BITE-DAY", "Activate", "balanceButton"),
            Portfolio("a portfolio bundle on loan", "paketa/PF-FOR-YOU", "activateButton", "loanButton", "Borrow") with
            {
                Request = "prepareActivatePortofolioPegaOffer",
            },
            new("the spare tyre", "prepareActivateSpareTyre", "sTire", "ActivateTire")
            {
                Prepare = async app =>
                {
                    // The tyre is dragged, not tapped. It has to be in reach before it can be
                    // pressed, and the pull of 220 sideways only counts between the press and the
                    // letting go. ActivateTire comes after that.
                    await app.Reach("SPARE-DATA");
                    app.Press("SPARE-DATA", 0.1);
                    app.Pull(220, 0);
                    app.LetGo();
                },
                Success = "successPanel: You have 200 MB",
            },
            new("a video pass for credit", "prepareActivatePromotionalProductWithAmount2", "NewMM", "video", "ActivateBtn", "PromptYes")
            {
                Success = "congratsPanel",
            },
            new("a video pass for coins", "prepareActivatePromotionalProductWithKCoin2", "NewMM", "video", "KcoinsBtn", "PromptYes")
            {
                Success = "congratsPanel",
            },
        ];

    /// <summary>With 200 the operator only asks whether a running bundle may go.</summary>
    static OrderRoad Portfolio(string name, string link, params string[] way) =>
        new(name, "prepareActivatePortofolioStandardOffer", "NewMM", ["ovra://portofolio/" + link, .. way])
        {
            Success = "successfullActivationPanel",
            IsDone = answer => answer.Status == 201,
        };
}
