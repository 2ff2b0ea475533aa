/*
 * Lists the roads to the gift boxes, the prize for hearts and the friend's pass, each ending with
 * the control that orders.
 */
namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    static OrderRoad HeartBox(string scene) =>
        new("the box of " + scene, "prepareRedeemRedBox", scene, "activateRedBoxPackage") { Success = "wowPopUp: 200 MB" };

    /// <summary>
    /// The prize needs hearts on the line beforehand, so 30 are set before the walk.
    /// </summary>
    static OrderRoad[] Boxes =>
        [
            HeartBox("LoveBox"),
            HeartBox("GiftBox"),
            HeartBox("FlowerBox"),
            new("a prize for hearts", "prepareRedeemHearts", "LoveBox", "lookHeartCollecitonText", "1 GB", "PromptYes")
            {
                Line = static line => line.Hearts = 30,
                Success = "urraPopUp: 1 GB",
            },
            new("a match with a friend's pass", "prepareRedeemValentineQRPromo", "loveQrCodeScanner", "TypedCode=BORA-0002", "UseTypedCode")
            {
                Success = "awesomePopUp: It's a match!",
            },
        ];
}
