/*
 * Shows a customer's choices on contact and data use, and changes them one by one or all at once.
 * The two lists of consents serve both sides: Profile builds the page from them, and Change
 * accepts only ids that they contain. The choices themselves are the Consents set on the customer,
 * where an id that is present means on and a missing one off. The page carries a profile id, which
 * a single change has to send back.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.SignIn;

/// <summary>How the operator may contact a customer, and which data it may use.</summary>
sealed class ConsentDesk
{
    /// <summary>
    /// Id is what gets stored in Customer.Consents, so changing one turns that choice off for
    /// everybody who had agreed under the old id. The reasons are optional because the contact
    /// preferences have none.
    /// </summary>
    sealed record Consent(string Id, string Al, string En, string AlWhy = "", string EnWhy = "");

    /// <summary>
    /// The order here is the order on the page. "SMS" and "push notification" also stand among the
    /// defaults in Customer.Consents and must match them exactly, case and space included.
    /// </summary>
    static readonly Consent[] Preferences =
    [
        new("SMS", "SMS", "SMS"),
        new("push notification", "Njoftime në telefon", "Notifications"),
        new("email", "Email", "Email"),
        new("telephone", "Telefonata", "Phone calls"),
        new("mail", "Letra me postë", "Letters by post"),
    ];

    /// <summary>
    /// Of these only "networkdataandtraffic" is among a new customer's defaults; the others start
    /// as off.
    /// </summary>
    static readonly Consent[] Permissions =
    [
        new(
            "networkdataandtraffic",
            "Përdorimi i rrjetit",
            "Network use",
            "Shohim sa internet, minuta dhe SMS përdor, që rrjeti të jetë i shpejtë aty ku je ti. Çfarë shkruan e çfarë thua mbetet vetëm e jotja.",
            "We see how much data, minutes and SMS you use, to keep the network fast where you are. What you write and say stays yours alone."
        ),
        new(
            "location",
            "Vendndodhja",
            "Location",
            "Me vendin ku je lidhur në rrjet, të tregojmë dyqane, kuponë dhe evente afër teje. Nuk e ruajmë rrugën që bën.",
            "From where you are connected to the network we show you shops, coupons and events nearby. We do not record where you go."
        ),
        new(
            "billingandaccountinformation",
            "Oferta për mua",
            "Offers for me",
            "Nga mbushjet dhe paketat e tua zgjedhim ofertat që të kursejnë para.",
            "From your top-ups and bundles we pick the offers that save you money."
        ),
        new(
            "thirdpartyoffers",
            "Oferta nga partnerët",
            "Offers from partners",
            "Herë pas here të sjellim dhurata nga kafe, kinema dhe dyqane. Partnerët nuk e marrin numrin tënd.",
            "Now and then we bring you gifts from cafés, cinemas and shops. The partners do not get your number."
        ),
        new(
            "anonymousdatasharing",
            "Statistika pa emër",
            "Statistics without names",
            "Numrat e të gjithëve bashkë, si p.sh. sa njerëz lëvizin në një rrugë, i ndihmojnë qytetet të planifikojnë. Askush nuk të njeh dot në to.",
            "Combined figures, such as how many people use a street, help cities to plan. Nobody can recognise you in them."
        ),
    ];

    public ConsentDesk(LocalOperator local)
    {
        local.On("prepareGetContactPreferncesAndDataPermissions", call => Answer.Ok(new JsonArray(Profile(call))));
        // Each call passes its own list, so a data permission such as "location" is refused when
        // it is sent as a contact preference.
        local.On("prepareUpdateContactPreferences", call => Change(call, Preferences, call["prefernceId"], call["preferenceValue"]));
        local.On(
            "prepareUpdateDataPermissions",
            call => Change(call, Permissions, call["dataPermissionsId"], call["dataPermissionsValue"])
        );
        local.On(
            "prepareUpdateAllContactPreferencesAndDataPermissions",
            call =>
            {
                // Adds every id of both lists, whatever was chosen before; ids already in the set
                // stay as they are. This call can only switch on, and it does not check the
                // profile id.
                call.Customer!.Consents.UnionWith(Preferences.Concat(Permissions).Select(c => c.Id));
                return Answer.Ok();
            }
        );
    }

    static JsonObject Profile(Call call)
    {
        // Shared by both lists. Any language other than "en" gets the Albanian text.
        JsonObject Entry(Consent consent) =>
            new()
            {
                ["id"] = Records.Id(consent.Id),
                ["name"] = call.Language == "en" ? consent.En : consent.Al,
                ["desc"] = call.Language == "en" ? consent.EnWhy : consent.AlWhy,
                ["status"] = call.Customer!.Consents.Contains(consent.Id) ? "on" : "off",
            };
        // The app finds the permissions one level deeper than the preferences, so the two branches
        // are not built alike.
        return new JsonObject
        {
            ["id"] = Records.Id(ProfileId(call.Customer!)),
            ["parts"] = new JsonObject
            {
                ["partyPreference"] = new JsonObject { ["partyPreference"] = new JsonArray([.. Preferences.Select(Entry)]) },
                ["partyPermission"] = new JsonObject
                {
                    ["permission"] = new JsonObject { ["partyPermission"] = new JsonArray([.. Permissions.Select(Entry)]) },
                },
            },
        };
    }

    /// <summary>
    /// Takes the last eight digits: 355691000001 gives "privacy-91000001". A number shorter than
    /// eight characters would throw.
    /// </summary>
    static string ProfileId(Customer customer) => "privacy-" + customer.Number[^8..];

    static Answer Change(Call call, Consent[] known, string id, string value)
    {
        // The profile id ties the change to the customer whose page was shown. The brackets around
        // "on" or "off" matter: without them, not would cover "on" alone and "off" would be
        // refused.
        if (call["ppid"] != ProfileId(call.Customer!) || !known.Any(c => c.Id == id) || value is not ("on" or "off"))
            return Answer.Refused(
                call.Say("Kjo zgjedhje nuk ekziston më. Hape faqen përsëri.", "This choice no longer exists. Open the page again.")
            );
        // Consents is a set, so repeating a choice changes nothing and is still answered as done.
        if (value == "on")
            call.Customer!.Consents.Add(id);
        else
            call.Customer!.Consents.Remove(id);
        return Answer.Ok();
    }
}
