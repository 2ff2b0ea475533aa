using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Platform;

namespace Ovra.Money.Cards;

// The saved cards: listing, adding, choosing the default one and deleting.
partial class PaymentMainScript
{
    string selectedCardId = "", selectedDefaultCardId = "", instrumentId = "";
    bool isSelectedCardDefault;

    /// <summary>The card that a top-up is charged to.</summary>
    [ObservableProperty] public partial SavedCard? CardElement { get; private set; }
    [ObservableProperty] public partial manageCards manageCardsContainer { get; private set; } = new([]);
    /// <summary>It is known that none is saved.</summary>
    [ObservableProperty] public partial bool HasNoCard { get; private set; }

    public Prompt deleteCardPanel { get; } = new();
    public Prompt deleteDefaultCardPanel { get; } = new();
    public Prompt cardSaveDelete_SuccessPanel { get; } = new();

    async Task GetCustomerPaymentInstruments(string customerTokenId, string CS_AccessToken)
    {
        if (await Ask(Http.prepareGetCustomerPaymentInstruments(customerTokenId, CS_AccessToken), Opening) is not { } list) return;
        store.Set(Cons.allCustomerPaymentInstrumentsJson, list.Write());
        List<SavedCard> cards = [.. InstrumentsOf(list).Select(entry => new SavedCard(entry, Texts, MakeDefault, AskToDelete))];
        (manageCardsContainer, CardElement, HasNoCard) = (new(cards), cards.FindLast(card => card.ShowsAsDefault), cards.Count == 0);
    }

    static Json InstrumentsOf(Json list) => list["_embedded"]["paymentInstruments"];

    void TellDone(string key) => cardSaveDelete_SuccessPanel.Tell(Texts["card_done"], Texts[key], Texts["recharge_close"], () => Scene.Stage.Reload());

    // ---- the default card

    void MakeDefault(SavedCard card)
    {
        selectedDefaultCardId = card.Id;
        _ = Chain(() => generateCS_TOKEN(Cons.CustomerUpdatePaymentInstrument_CS, Base64(HttpCollections.DefaultCardBody(CS_customerID, card.Id)), "POST"));
    }

    async Task UpdateDefaultPaymentMethod(string customerTokenId, string CS_AccessToken, string defaultCardId)
    {
        // Without an answer nobody knows which card would be charged: the list is read again.
        if (await Tell(Http.prepareUpdateDefaultPaymentMethod(customerTokenId, CS_AccessToken, defaultCardId), Opening)) TellDone("card_default_updated");
    }

    // ---- deleting

    void AskToDelete(SavedCard card)
    {
        (selectedCardId, isSelectedCardDefault) = (card.Id, card.IsDefault);
        deleteCardPanel.Ask(Texts["card_delete_title"], Texts["card_delete_text"], Texts["card_delete"], deleteCardHandler, Texts["card_keep"], subject: $"{card.Brand} {card.LastDigits}".Trim());
    }

    void deleteCardHandler()
    {
        if (!isSelectedCardDefault || InstrumentsOf(Json.Read(store.Text(Cons.allCustomerPaymentInstrumentsJson))).Count == 1)
            _ = Chain(() => generateCS_TOKEN(Cons.CustomerDeletePaymentInstrument_CS, "", "POST"));
        else deleteDefaultCardPanel.Tell(Texts["card_delete_default_title"], Texts["card_delete_default_text"], Texts["recharge_close"]);
    }

    async Task DeletePaymentMethod(string customerTokenId, string CS_AccessToken, string CardId)
    {
        var request = Http.prepareDeletePaymentMethod(customerTokenId, CS_AccessToken, CardId);
        if (await Try(request, Opening) is not { } reply) return;
        if (reply.Status is 200 or 204) TellDone("card_removed");
        else Refused(request, reply, Opening);
    }

    // ---- adding

    /// <summary>Saves the card that the form holds.</summary>
    internal Task AddCard() => Chain(async () =>
    {
        // The screen's opening may have failed.
        if (CS_customerID == "") await Get_CS_CustomerID();
        if (CS_customerID != "") await generateCS_TOKEN(Cons.Tokenize_CS, Base64(HttpCollections.CardKeyBody(settings.OperatorWebOrigin)), "POST");
    });

    Task Encrypt(Json key)
    {
        string Part(string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(key, name);
        var cardCypher = RSACrypto4.Main(Part("jwkMod"), Part("jwkExp"), Part("derPublicKey"), cardMng_ref.cardNumber);
        return CreateInstrumentID(cardCypher, cardMng_ref.Brand.cardTypeValue, Part("jwkKeyId"), cardMng_ref.cardMonth, cardMng_ref.cardYear, cardMng_ref.ccvInputField);
    }

    async Task CreateInstrumentID(string cardCypher, string cardType, string keyID, string expirationMonth, string expirationYear, string securityCode)
    {
        var request = Http.prepareCreateInstrumentID(cardCypher, cardType, keyID, expirationMonth, expirationYear, securityCode);
        if (await Try(request, Step) is not { } reply) return;
        instrumentId = reply.Body["_embedded"]["icsReply"]["instrumentIdentifier"]["id"];
        // The processor's own words are for engineers.
        if (reply.Status == 400) Requests.ErrorPanel.specificErrorCustomMessage(Texts["card_refused"]);
        else if (reply.Status != 200 || instrumentId == "") Requests.Unreadable(Scene, request, reply, Step);
        else await generateCS_TOKEN(Cons.CustomerCreatePaymentInstrument_CS, Base64(HttpCollections.CardBody(instrumentId, expirationMonth, expirationYear, cardType)), "POST");
    }

    async Task CreateCustomerPaymentInstrument(string customerTokenId, string CS_AccessToken, string instrumentId, string expirationMonth, string expirationYear, string cardType)
    {
        if (!await Tell(Http.prepareCreateCustomerPaymentInstrument(customerTokenId, CS_AccessToken, instrumentId, expirationMonth, expirationYear, cardType), Step with { Success = 201 })) return;
        cardMng_ref.closeAddCard();
        TellDone("card_added");
    }
}
