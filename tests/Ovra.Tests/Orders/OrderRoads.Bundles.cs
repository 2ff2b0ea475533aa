namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    static OrderRoad[] Bundles =>
        [
            new(
                "an add-on",
                "prepareActivatePromotionalProduct1",
                "makeKuvo",
                "goToExtraPackages",
                "AddOnTile",
                "openActivationPanel",
                "activateBundle"
            )
            {
                Success = "PromptYes",
            },
        ];
}
