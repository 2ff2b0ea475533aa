using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.Money.Cards;

/// <summary>What is known of the saved cards. Ready: one of them is the default card.</summary>
public enum Wallet
{
    Reading,
    Unread,
    Empty,
    NoDefault,
    Ready,
}

// The saved cards: listing, adding, choosing the default one and deleting.
partial class PaymentMainScript
{
    string selectedCardId = "",
        selectedDefaultCardId = "",
        instrumentId = "";
    bool isSelectedCardDefault;

    /// <summary>The card that a top-up is charged to.</summary>
    [ObservableProperty]
    public partial SavedCard? CardElement { get; private set; }

    [ObservableProperty]
    public partial manageCards manageCardsContainer { get; private set; } = new([]);

    [ObservableProperty, NotifyPropertyChangedFor(nameof(WalletTitle), nameof(WalletText), nameof(NextStep), nameof(CanPay))]
    public partial Wallet Wallet { get; private set; }

    /// <summary>What stands in the place of a card that cannot be shown.</summary>
    public string WalletTitle => Wallet == Wallet.Reading ? "" : Texts[WalletKey + "_title"];
    public string WalletText => Wallet == Wallet.Reading ? "" : Texts[WalletKey + "_text"];

    /// <summary>The label of the button that stands in the place of "pay" while there is nothing to pay with.</summary>
    public string NextStep =>
        Texts[
            Wallet switch
            {
                Wallet.Empty => "card_add",
                Wallet.NoDefault => "card_manage",
                _ => "card_read_again",
            }
        ];
    public bool CanPay => Wallet is Wallet.Ready or Wallet.Reading;

    string WalletKey => "card_" + Wallet.ToString().ToLowerInvariant();

    public Prompt deleteCardPanel { get; } = new();
    public Prompt deleteDefaultCardPanel { get; } = new();
    public Prompt cardSaveDelete_SuccessPanel { get; } = new();

    async Task GetCustomerPaymentInstruments(string customerTokenId, string CS_AccessToken)
    {
        if (await Ask(Http.prepareGetCustomerPaymentInstruments(customerTokenId, CS_AccessToken), Opening) is not { } list)
            return;
        store.Set(Cons.allCustomerPaymentInstrumentsJson, list.Write());
        List<SavedCard> cards = [.. InstrumentsOf(list).Select(entry => new SavedCard(entry, Texts, MakeDefault, AskToDelete))];
        manageCardsContainer = new(cards);
        CardElement = cards.FindLast(card => card.ShowsAsDefault);
        Wallet =
            cards.Count == 0 ? Wallet.Empty
            : cards.Exists(card => card.IsDefault) ? Wallet.Ready
            : Wallet.NoDefault;
    }

    [RelayCommand]
    void TakeNextStep()
    {
        if (Wallet == Wallet.Empty)
            cardMng_ref.openAddCard();
        else if (Wallet == Wallet.NoDefault)
            cardMng_ref.openCardManagment();
        else
            Scene.Stage.Reload();
    }

    /// <summary>After a change that may or may not have been made, nobody knows which card would be charged.</summary>
    void ForgetCards()
    {
        cardMng_ref.closeCardManagment();
        manageCardsContainer = new([]);
        CardElement = null;
        Wallet = Wallet.Unread;
    }

    static Json InstrumentsOf(Json list) => list["_embedded"]["paymentInstruments"];

    void TellDone(string key) => cardSaveDelete_SuccessPanel.Tell(Texts["card_done"], Texts[key], Texts["recharge_close"], ReadAgain);

    // ---- the default card

    void MakeDefault(SavedCard card)
    {
        selectedDefaultCardId = card.Id;
        _ = Chain(() =>
            generateCS_TOKEN(
                Cons.CustomerUpdatePaymentInstrument_CS,
                Base64(HttpCollections.DefaultCardBody(CS_customerID, card.Id)),
                "POST"
            )
        );
    }

    async Task UpdateDefaultPaymentMethod(string customerTokenId, string CS_AccessToken, string defaultCardId)
    {
        if (await Tell(Http.prepareUpdateDefaultPaymentMethod(customerTokenId, CS_AccessToken, defaultCardId), Changing))
            TellDone("card_default_updated");
        else
            ForgetCards();
    }

    // ---- deleting

    void AskToDelete(SavedCard card)
    {
        selectedCardId = card.Id;
        isSelectedCardDefault = card.IsDefault;
        deleteCardPanel.Ask(
            Texts["card_delete_title"],
            Texts["card_delete_text"],
            Texts["card_delete"],
            deleteCardHandler,
            Texts["card_keep"],
            subject: $"{card.Brand} {card.LastDigits}".Trim()
        );
    }

    void deleteCardHandler()
    {
        if (!isSelectedCardDefault || InstrumentsOf(Json.Read(store.Text(Cons.allCustomerPaymentInstrumentsJson))).Count == 1)
            _ = Chain(() => generateCS_TOKEN(Cons.CustomerDeletePaymentInstrument_CS, "", "POST"));
        else
            deleteDefaultCardPanel.Tell(Texts["card_delete_default_title"], Texts["card_delete_default_text"], Texts["recharge_close"]);
    }

    async Task DeletePaymentMethod(string customerTokenId, string CS_AccessToken, string CardId)
    {
        var request = Http.prepareDeletePaymentMethod(customerTokenId, CS_AccessToken, CardId);
        if (await Try(request, Changing) is not { } reply)
            ForgetCards();
        else if (reply.Status is 200 or 204)
            TellDone("card_removed");
        else
            Refused(request, reply, Changing);
    }

    // ---- adding

    /// <summary>Saves the card that the form holds.</summary>
    internal Task AddCard() =>
        Chain(() => generateCS_TOKEN(Cons.Tokenize_CS, Base64(HttpCollections.CardKeyBody(settings.OperatorWebOrigin)), "POST"));

    Task Encrypt(Json key)
    {
        string Part(string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(key, name);
        var keyID = Part("jwkKeyId");
        var cardCypher = RSACrypto4.Main(Part("jwkMod"), Part("jwkExp"), Part("derPublicKey"), cardMng_ref.cardNumber);
        return CreateInstrumentID(
            cardCypher,
            cardMng_ref.Brand.cardTypeValue,
            keyID,
            cardMng_ref.cardMonth,
            cardMng_ref.cardYear,
            cardMng_ref.cardCVV
        );
    }

    async Task CreateInstrumentID(
        string cardCypher,
        string cardType,
        string keyID,
        string expirationMonth,
        string expirationYear,
        string securityCode
    )
    {
        var request = Http.prepareCreateInstrumentID(cardCypher, cardType, keyID, expirationMonth, expirationYear, securityCode);
        if (await Try(request, AtProcessor) is not { } reply)
            return;
        instrumentId = reply.Body["_embedded"]["icsReply"]["instrumentIdentifier"]["id"];
        // The processor's own words are for engineers.
        if (reply.Status == 400)
            Requests.ErrorPanel.specificErrorCustomMessage(Texts["card_refused"], Texts["recharge_close"]);
        else if (!reply.IsSuccess || instrumentId == "")
            Requests.Unreadable(Scene, request, reply, AtProcessor);
        else
            await generateCS_TOKEN(
                Cons.CustomerCreatePaymentInstrument_CS,
                Base64(HttpCollections.CardBody(instrumentId, expirationMonth, expirationYear, cardType)),
                "POST"
            );
    }

    async Task CreateCustomerPaymentInstrument(
        string customerTokenId,
        string CS_AccessToken,
        string instrumentId,
        string expirationMonth,
        string expirationYear,
        string cardType
    )
    {
        if (
            !await Tell(
                Http.prepareCreateCustomerPaymentInstrument(
                    customerTokenId,
                    CS_AccessToken,
                    instrumentId,
                    expirationMonth,
                    expirationYear,
                    cardType
                ),
                AtProcessor
            )
        )
            return;
        cardMng_ref.closeAddCard();
        TellDone("card_added");
    }
}
