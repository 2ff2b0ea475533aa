/*
 * Stores cards in wallets for the card processor's side. A new card takes three steps: Key hands
 * out a public key with an id, TakeNumber decrypts and checks the number and holds the masked
 * card, and Add moves it into a wallet. Wallet requests registered through the private On first
 * pass Asker, which uses up their token, and must name the asker's own wallet. Tokens, key ids and
 * held cards are kept in memory here, while wallets are part of the operator's state.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>Keeps payment cards. Each call needs a token of its own, good once and only for the body it was made for.</summary>
sealed class CardVault
{
    readonly LocalOperator local;
    readonly Dictionary<string, (string Purpose, string Body, Customer Asker)> tokens = [];
    /// <summary>
    /// Made on first use, as creating an RSA key is slow, and then kept. The ids given out by Key
    /// all stand for this one pair.
    /// </summary>
    readonly Lazy<RSA> key = new(() => RSA.Create(2048));
    readonly HashSet<string> unusedKeys = [];

    /// <summary>Cards whose number has been taken, until they are put into a wallet.</summary>
    readonly Dictionary<string, Card> taken = [];

    public CardVault(LocalOperator local)
    {
        this.local = local;
        local.On("prepareCreateInstrumentID", TakeNumber);
        // Registered without the private On, since there is no wallet yet that the asker could
        // own.
        local.On("prepareCreateCustomer_CS", call => Asker(call, "Create") == null ? Unauthorised : NewWallet());
        On("prepareGetCustomerPaymentInstruments", "CustomerPaymentInstrument.getList", (_, wallet) => List(wallet));
        On("prepareCreateCustomerPaymentInstrument", "CustomerPaymentInstrument.create", Add);
        On("prepareUpdateDefaultPaymentMethod", "Customer.update", (call, wallet) => MakeDefault(wallet, call["defaultCardId"]));
        On("prepareDeletePaymentMethod", "CustomerPaymentInstrument.delete", (call, wallet) => Delete(wallet, call["CardId"]));
    }

    static Answer Unauthorised => Answer.Refused("Authentication failed.", "", 401);
    static Answer NoSuchCard => Answer.Refused("There is no such card.", "", 404);

    /// <param name="body">In base64.</param>
    public string Token(string purpose, string body, Customer asker)
    {
        var token = Bank.Secret();
        tokens[token] = (purpose, body, asker);
        return token;
    }

    /// <summary>What a card's number is encrypted with; its id is good once.</summary>
    public JsonObject Key()
    {
        var id = Bank.Secret();
        // False leaves the private half out of the exported parameters.
        var parts = key.Value.ExportParameters(false);
        unusedKeys.Add(id);
        return Records.Characteristics(
            ("jwkKeyId", id),
            ("derPublicKey", Convert.ToBase64String(key.Value.ExportSubjectPublicKeyInfo())),
            ("jwkMod", Convert.ToBase64String(parts.Modulus!)),
            ("jwkExp", Convert.ToBase64String(parts.Exponent!))
        );
    }

    /// <summary>
    /// Null when the customer has no wallet, and also when the wallet's default id matches none of
    /// its cards, as in an empty wallet.
    /// </summary>
    public Card? DefaultCard(Customer customer) =>
        local.State.Wallets.GetValueOrDefault(customer.WalletId) is { } wallet ? wallet.Cards.Find(c => c.Id == wallet.DefaultCard) : null;

    /// <summary>
    /// Removing comes first, so a token is spent even when its purpose or body turns out wrong. The
    /// body is compared byte for byte: one extra space in the JSON is enough to fail.
    /// </summary>
    Customer? Asker(Call call, string purpose) =>
        tokens.Remove(call["CS_AccessToken"], out var token) && token.Purpose == purpose && token.Body == Convert.ToBase64String(call.Body)
            ? token.Asker
            : null;

    /// <summary>
    /// The handler runs only if the token's asker owns the wallet named in the call and that wallet
    /// exists; otherwise the answer is 401.
    /// </summary>
    void On(string name, string purpose, Func<Call, Wallet, Answer> answer) =>
        local.On(
            name,
            call =>
                Asker(call, purpose)?.WalletId == call["customerTokenId"]
                && local.State.Wallets.TryGetValue(call["customerTokenId"], out var wallet)
                    ? answer(call, wallet)
                    : Unauthorised
        );

    Answer NewWallet()
    {
        var id = Bank.Secret();
        // The wallet belongs to nobody until its id is registered as a customer's WalletId.
        local.State.Wallets[id] = new();
        return Answer.With(201, new JsonObject { ["id"] = id });
    }

    Answer TakeNumber(Call call)
    {
        // The id is used up before the number is looked at, so after a failed attempt the caller
        // has to ask for a key again.
        if (!unusedKeys.Remove(call["keyID"]))
            return Answer.Refused("The key is not known.");
        string number;
        try
        {
            // Text that is not base64 and data that does not decrypt raise different exceptions;
            // both end in the same refusal.
            number = Encoding.UTF8.GetString(
                key.Value.Decrypt(Convert.FromBase64String(call["cardCypher"]), RSAEncryptionPadding.OaepSHA1)
            );
        }
        catch (Exception e) when (e is CryptographicException or FormatException)
        {
            return Answer.Refused("The number is not encrypted with the key.");
        }
        // The type is worked out from the first digit, so a number beginning with 4 passes only if
        // the call says "001".
        if (
            Bank.Read(number, call["expirationMonth"], call["expirationYear"], local.Time.GetUtcNow()) is not { } card
            || card.Type != call["cardType"]
        )
            return Answer.Refused("The card is not valid.");
        // Only the masked card is held. Its id, returned below as the instrument identifier, is
        // what Add looks for.
        taken[card.Id] = card;
        return Answer.Ok(
            new JsonObject
            {
                ["token"] = Bank.Secret(),
                ["_embedded"] = new JsonObject
                {
                    ["icsReply"] = new JsonObject { ["instrumentIdentifier"] = new JsonObject { ["id"] = card.Id } },
                },
            }
        );
    }

    Answer Add(Call call, Wallet wallet)
    {
        // Taking the card out means one reading of a number can be added once. The comparison
        // below sets the ids equal first, because Bank.Read gives the same card a new id each
        // time.
        if (!taken.Remove(call["instrumentId"], out var card))
            return NoSuchCard;
        // A card that is saved again is still one card.
        if (wallet.Cards.Find(c => c == card with { Id = c.Id }) is { } known)
            card = known;
        else
            wallet.Cards.Add(card);
        // The first card becomes the default; later ones leave the choice as it is.
        if (wallet.Cards.Count == 1)
            wallet.DefaultCard = card.Id;
        return Answer.With(201, new JsonObject { ["id"] = card.Id });
    }

    /// <summary>
    /// Lists at most 20 cards, in the order they were added.
    /// </summary>
    static Answer List(Wallet wallet) =>
        Answer.Ok(
            new JsonObject
            {
                ["_embedded"] = new JsonObject
                {
                    ["paymentInstruments"] = new JsonArray([
                        .. wallet
                            .Cards.Take(20)
                            .Select(card => new JsonObject
                            {
                                ["id"] = card.Id,
                                ["default"] = card.Id == wallet.DefaultCard,
                                ["card"] = new JsonObject
                                {
                                    ["type"] = card.Type,
                                    ["expirationMonth"] = $"{card.Month:00}",
                                    ["expirationYear"] = $"{card.Year}",
                                },
                                ["_embedded"] = new JsonObject
                                {
                                    ["instrumentIdentifier"] = new JsonObject { ["card"] = new JsonObject { ["number"] = card.Masked } },
                                },
                            }),
                    ]),
                },
            }
        );

    static Answer MakeDefault(Wallet wallet, string id)
    {
        if (!wallet.Cards.Exists(c => c.Id == id))
            return NoSuchCard;
        wallet.DefaultCard = id;
        return Answer.Ok();
    }

    /// <summary>
    /// With two cards the default one is refused with 409 until another is made default. A single
    /// card may go although it is the default; the wallet then keeps the old id, which matches
    /// nothing until Add sets a new one.
    /// </summary>
    static Answer Delete(Wallet wallet, string id) =>
        id == wallet.DefaultCard && wallet.Cards.Count > 1 ? Answer.Refused("The default card cannot be deleted.", "", 409)
        : wallet.Cards.RemoveAll(c => c.Id == id) > 0 ? new Answer(204, [])
        : NoSuchCard;
}
