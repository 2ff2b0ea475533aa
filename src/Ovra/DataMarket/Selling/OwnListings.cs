/*
 * Lists what the customer has on sale and withdraws a listing after a confirmation. A row's Cancel
 * command calls back into sellShowCancelConfirmation, which marks the row and opens the prompt;
 * yes places the order, no only clears the mark. After a successful order the row leaves the list,
 * the reply's text shows for a short while, and the withdrawn callback lets the owner read again
 * what depends on it.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.DataMarket.Selling;

/// <summary>What the customer has on sale, and taking it back.</summary>
/// <param name="withdrawn">A listing's data is back on the line.</param>
public sealed partial class OwnListings(Scene scene, DataMarketServices market, Generation generation, Action withdrawn)
    : MarketTab(scene, market, generation)
{
    /// <summary>
    /// Number of the latest message; wait2Sec compares it to see whether its own message is still
    /// the one on show.
    /// </summary>
    int messages;

    [ObservableProperty]
    public partial IReadOnlyList<Listing> listaHistorikutShitjeve { get; private set; } = [];
    public Prompt sellCancelConfirmationPanel { get; } = new();

    /// <summary>"" while there is nothing to say.</summary>
    [ObservableProperty]
    public partial string sellProductCanceledMessage { get; private set; } = "";

    protected override void Read() => Run(getMarketTransfers);

    Task getMarketTransfers() =>
        Need(
            Http.prepareGetMarketTransfers(),
            Blocking,
            records =>
                listaHistorikutShitjeve = [.. records.Select(record => new Listing(new(record), Scene.Time, sellShowCancelConfirmation))]
        );

    void sellShowCancelConfirmation(Listing listing)
    {
        // Whichever answer is given has to clear this again: no does so at once, yes when the
        // order has ended.
        listing.IsInQuestion = true;
        sellCancelConfirmationPanel.Ask(
            Texts["videdevizor_sell_cancel_confirmation"],
            Texts.Fill("videdevizor_sell_cancel_text", listing.Description),
            Texts["videdevizor_sell_cancel_confirmation_yes"],
            () => ConfirmCancelation(listing),
            Texts["videdevizor_sell_cancel_confirmation_no"],
            () => CloseConfirmCancelation(listing)
        );
    }

    static void CloseConfirmCancelation(Listing listing) => listing.IsInQuestion = false;

    void ConfirmCancelation(Listing listing) => Run(() => SellCancelProduct(listing));

    async Task SellCancelProduct(Listing listing)
    {
        var request = Http.prepareSellCancelProduct(listing.Name, listing.Description, listing.ShortDescription, listing.Id);
        // It may have been sold meanwhile.
        var order = Ordering("withdraw data " + listing.Id) with
        {
            AfterRefusal = ReadAgain,
            SeenAt = Sales,
        };
        // A null reply means that the order did not go through.
        var reply = await Place(request, order);
        // Cleared before the reply is checked, so that a refused order does not leave the row in
        // question.
        listing.IsInQuestion = false;
        if (reply == null)
            return;
        // A new list is assigned, because removing a row in place would not raise a property
        // change.
        listaHistorikutShitjeve = [.. listaHistorikutShitjeve.Where(other => other != listing)];
        sellProductCanceledMessage = reply["desc"];
        withdrawn();
        // Comes last, as everything after it would be held up until the message has had its time.
        await wait2Sec();
    }

    async Task wait2Sec()
    {
        // If a first message takes 1 and a second takes 2 while the first still waits, the first
        // wakes, finds that 1 is not 2, and leaves the newer text alone.
        var mine = ++messages;
        await Wait(2);
        if (mine == messages)
            sellProductCanceledMessage = "";
    }
}

public sealed partial class Listing(OfferRecord record, TimeProvider time, Action<Listing> askToCancel) : ObservableObject
{
    public string Id { get; } = record.Id;
    public string Name { get; } = record.Name;
    public string Description { get; } = record.Desc;
    public string ShortDescription { get; } = record.Record["shortDescription"];
    public string LastActivity { get; } = Days.Shown(record.Record["lastActivityDate"]["value"], time);
    public string Price { get; } = TextHelperTools.getPriceInCommaSeparated(record.FinalPrice);

    /// <summary>The customer is being asked whether to take it back.</summary>
    [ObservableProperty]
    public partial bool IsInQuestion { get; set; }

    [RelayCommand]
    void Cancel() => askToCancel(this);
}
