/*
 * Reads the special offer and sells it through a receipt of its own. The first offer for sale is
 * kept in SpecialOffer, and its receipt opens at once if the screen was opened for it, otherwise
 * on command. Confirming passes the offer to activateBundle, without touching the pair on show.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Buying;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Own;

// The bundle that the backend has put together for this customer. It takes no coupon and no overwrite search.
partial class yourKuvo
{
    [ObservableProperty]
    public partial OfferRecord? SpecialOffer { get; private set; }

    public BundleReceipt specialOfferReceiptPanel { get; }

    async Task getKUVOSpecialOfferMVC()
    {
        // Without an answer SpecialOffer stays as it was, and the rest of the screen can be used
        // meanwhile.
        if (
            await Ask(
                Http.prepareGetKUVOSpecialOffer(),
                new()
                {
                    Blocks = false,
                    ExplainsRefusal = false,
                    Reports = false,
                }
            )
            is not { } offers
        )
            return;
        // An answer with nothing for sale gives null, and OpenSpecialOffer then does nothing.
        SpecialOffer = OfferRecord.ForSale(offers) is [var first, ..] ? first : null;
        if (opening.shouldOpenSpecialOfferMVC)
            OpenSpecialOffer();
    }

    [RelayCommand]
    void OpenSpecialOffer()
    {
        if (SpecialOffer is not { } offer)
            return;
        fillReceiptForSpecialOffer(offer);
        specialOfferReceiptPanel.IsOpen = true;
    }

    /// <summary>
    /// Only a reduced offer gets rows for its original price and discount; otherwise the final
    /// price stands alone. The validity is the monthly text for either.
    /// </summary>
    void fillReceiptForSpecialOffer(OfferRecord offer) =>
        specialOfferReceiptPanel.Content = new(
            offer.Name,
            Allowance.In(offer, Shop).Select(part => part.Line),
            offer.IsReduced
                ?
                [
                    new(Texts["kuvo_receipt_price"], $"{Quantity.Price(offer.OriginalPrice, offer.UnitOfMeasure)}"),
                    new(Texts["kuvo_receipt_discount_text"], $"{Quantity.Price(offer.Discount, offer.UnitOfMeasure)}"),
                ]
                : [],
            Quantity.Price(offer.FinalPrice, offer.UnitOfMeasure),
            Texts["kuvo_receipt_monthly_validity"]
        );

    [RelayCommand]
    Task specialOferReceiptActivateBTN() =>
        Run(async () =>
        {
            // The offer's type decides: "activate" buys it, while another type or a missing offer
            // ends in the message about credit.
            if (SpecialOffer is { Type: "activate" } offer)
                await activateBundle(new(offer));
            else
                ShowNoCredit();
        });
}
