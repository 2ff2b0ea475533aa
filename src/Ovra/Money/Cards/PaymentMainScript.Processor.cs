using System.Text;
using Ovra.Backend;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.Money.Cards;

// The way to the card processor: who the customer is there, and a token for each call.
partial class PaymentMainScript
{
    /// <summary>Without these steps the screen is of no use: trying again opens it afresh, and so does an expired sign-in.</summary>
    static Handling Opening => Step with { TryAgain = null, Resends = false };

    /// <summary>The processor's calls carry a token of their own. A refused one is not about the sign-in, and no other may take its place.</summary>
    static Handling AtProcessor => Step with { Renews = Renewal.Never, Resends = false };

    /// <summary>After a change that was refused or got lost, the cards are read again.</summary>
    static Handling Changing => AtProcessor with { TryAgain = null };

    /// <summary>What the processor knows the customer by, in place of the phone number.</summary>
    readonly string truncatedHashedMsisdn;
    string CS_customerID = "";

    static string Base64(string body) => Convert.ToBase64String(Encoding.UTF8.GetBytes(body));

    async Task Get_CS_CustomerID()
    {
        var request = Http.prepareGetCS_CustomerID();
        if (await Try(request, Opening) is not { } reply)
            return;
        if (reply.Status == 400)
            await generateCS_TOKEN(Cons.CustomerCreate_CS, Base64(HttpCollections.CardCustomerBody(truncatedHashedMsisdn)), "POST");
        else if (!reply.IsSuccess)
            Refused(request, reply, Opening);
        else if ((CS_customerID = reply.Body["details"]["externalId"]["value"]) == "")
            Requests.Unreadable(Scene, request, reply, Opening);
        else
            await generateCS_TOKEN(Cons.CustomerPaymentInstruments_CS, "", "GET");
    }

    /// <summary>Gets a token for one purpose and makes the call that it is for.</summary>
    /// <param name="CS_requestBody">In base64, exactly what that call will send.</param>
    async Task generateCS_TOKEN(string CS_tokenPurpose, string CS_requestBody, string CS_methodType)
    {
        var handling = CS_tokenPurpose is Cons.CustomerCreate_CS or Cons.CustomerPaymentInstruments_CS ? Opening : Step;
        if (await Ask(Http.prepareGenerateCS_TOKEN(CS_tokenPurpose, CS_requestBody, CS_methodType), handling) is not { } reply)
            return;
        string token = reply["id"][0]["value"];
        switch (CS_tokenPurpose)
        {
            case Cons.Tokenize_CS:
                await Encrypt(reply);
                break;
            case Cons.CustomerCreate_CS:
                await CreateCustomer_CS(truncatedHashedMsisdn, token);
                break;
            case Cons.CustomerPaymentInstruments_CS:
                await GetCustomerPaymentInstruments(CS_customerID, token);
                break;
            case Cons.CustomerCreatePaymentInstrument_CS:
                await CreateCustomerPaymentInstrument(
                    CS_customerID,
                    token,
                    instrumentId,
                    cardMng_ref.cardMonth,
                    cardMng_ref.cardYear,
                    cardMng_ref.Brand.cardTypeValue
                );
                break;
            case Cons.CustomerUpdatePaymentInstrument_CS:
                await UpdateDefaultPaymentMethod(CS_customerID, token, selectedDefaultCardId);
                break;
            case Cons.CustomerDeletePaymentInstrument_CS:
                await DeletePaymentMethod(CS_customerID, token, selectedCardId);
                break;
        }
    }

    async Task CreateCustomer_CS(string CustomerID, string CS_AccessToken)
    {
        if (await Ask(Http.prepareCreateCustomer_CS(CustomerID, CS_AccessToken), Opening) is { } customer)
            await SaveCS_CustomerDataKnzt(customer["id"]);
    }

    async Task SaveCS_CustomerDataKnzt(string customerToken)
    {
        if (!await Tell(Http.prepareSaveCS_CustomerDataKnzt(customerToken), Opening))
            return;
        // Not before the operator has it: cards saved under an id that nobody remembers would be lost.
        CS_customerID = customerToken;
        Wallet = Wallet.Empty;
    }
}
