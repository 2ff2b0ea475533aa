/*
 * Lists and sells roaming packs and add-ons from a small fixed catalogue. The constructor hooks
 * two requests to LocalOperator: one lists what OfferedTo lets the customer see, each product
 * turned into JSON by Record, and the other goes to Sell. Both go through OfferedTo, so a product
 * that the customer would not be shown cannot be ordered either. Sell takes the payment, or books
 * the price for the bill, before it adds the bundle. Purchases are written to the Customer; the
 * desk itself keeps just its catalogue.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using static Ovra.Operator.Money.Enterprise;

namespace Ovra.Operator.Bundles;

/// <summary>Roaming and add-on bundles. They go with every other bundle, and a hybrid line chooses how it pays for them.</summary>
sealed class ExtrasDesk
{
    /// <summary>
    /// Record sends these as the category and Sell compares them with the request's
    /// productCategory, so they are part of what callers see. They have to stay constants, as
    /// NameOf uses them as patterns.
    /// </summary>
    const string Roaming = "ROAMING",
        AddOn = "EXTRA",
        PostpaidAddOn = "EXTRA_POST";
    /// <summary>
    /// Data is counted in megabytes: 5 * Gb is 5120, which Line.Data divides back into "5 GB".
    /// </summary>
    const int Gb = 1024;

    readonly LocalOperator local;

    public ExtrasDesk(LocalOperator local)
    {
        this.local = local;
        local.On(
            "prepareGetPromotionalProduct1",
            call => Answer.Ok(new JsonArray([.. OfferedTo(call.Customer!).Select(product => Record(call, product))]))
        );
        local.On("prepareActivatePromotionalProduct1", Sell);
    }

    static Words Europe =>
        new(
            "Italia, Greqia, Gjermania dhe gjithë Bashkimi Evropian, si dhe Zvicra e Mbretëria e Bashkuar.",
            "Italy, Greece, Germany and the whole European Union, as well as Switzerland and the United Kingdom."
        );

    static Words AtHome =>
        new(
            "Vlen brenda Shqipërisë, bashkë me paketën që ke. Nuk rinovohet vetë.",
            "Good within Albania, on top of the bundle you have. It does not renew by itself."
        );

    /// <summary>
    /// Built when first read and then kept in the backing field. Customers order by the id, and the
    /// category decides which lines see an entry.
    /// </summary>
    Product[] Products =>
        field ??= [
            Extra(
                "ROAM-BALKANS",
                Roaming,
                new("Ballkani", "Balkans"),
                300,
                days: 7,
                mb: 5 * Gb,
                minutes: 100,
                sms: 50,
                about: new(
                    "Kosova, Maqedonia e Veriut, Mali i Zi, Serbia dhe Bosnja-Hercegovina.",
                    "Kosovo, North Macedonia, Montenegro, Serbia, and Bosnia and Herzegovina."
                )
            ),
            Extra("ROAM-EUROPE", Roaming, new("Evropa", "Europe"), 600, days: 7, Europe, mb: 3 * Gb, minutes: 60, sms: 30),
            Extra(
                "ROAM-TURKEY",
                Roaming,
                new("Turqia", "Turkey"),
                700,
                days: 10,
                new("Në të gjithë Turqinë, në çdo rrjet.", "All over Turkey, on any network."),
                mb: 4 * Gb,
                minutes: 30
            ),
            Extra(
                "ROAM-AMERICA",
                Roaming,
                new("Amerika", "America"),
                1500,
                days: 14,
                new("Shtetet e Bashkuara dhe Kanadaja.", "The United States and Canada."),
                mb: 5 * Gb,
                minutes: 50,
                sms: 50
            ),
            Extra("EXTRA-DAY", AddOn, new("1 GB për sot", "1 GB for today"), 100, days: 1, AtHome, mb: Gb),
            Extra("EXTRA-5GB", AddOn, new("5 GB shtesë", "5 GB extra"), 350, days: 15, AtHome, mb: 5 * Gb),
            Extra("EXTRA-TALK", AddOn, new("Fol më shumë", "Talk more"), 200, days: 15, AtHome, minutes: 200, sms: 100),
            Extra("EXTRA-POST-5GB", PostpaidAddOn, new("5 GB shtesë", "5 GB extra"), 300, days: 30, AtHome, mb: 5 * Gb),
            Extra("EXTRA-POST-15GB", PostpaidAddOn, new("15 GB shtesë", "15 GB extra"), 700, days: 30, AtHome, mb: 15 * Gb),
            Extra(
                "EXTRA-POST-EUROPE",
                PostpaidAddOn,
                new("Roaming Evropa", "Roaming Europe"),
                900,
                days: 30,
                Europe,
                mb: 6 * Gb,
                minutes: 120,
                sms: 60
            ),
        ];

    /// <summary>
    /// An allowance left at 0 gets no line in the description, and Product.Start turns it into
    /// null.
    /// </summary>
    static Product Extra(
        string id,
        string category,
        Words name,
        decimal price,
        int days,
        Words about,
        int mb = 0,
        int minutes = 0,
        int sms = 0
    )
    {
        List<Line> lines = [];
        if (mb > 0)
            lines.Add(Line.Data(mb));
        if (minutes > 0)
            lines.Add(new("tmDec", "minutes", new("Thirrje", "Calls"), new($"{minutes} minuta", $"{minutes} minutes")));
        if (sms > 0)
            lines.Add(new("i", "sms", new("Mesazhe", "Messages"), Line.Both($"{sms} SMS")));
        // Validity comes last, whatever the product contains: EXTRA-DAY shows "1 GB" and then "1
        // day".
        lines.Add(new("", "validity", new("Vlefshmëria", "Validity"), new($"{days} ditë", days == 1 ? "1 day" : $"{days} days")));
        // Roaming packs get their prefix here, so Balkans becomes "Roaming Balkans".
        // EXTRA-POST-EUROPE is in another category and therefore carries the word in its own name.
        return new(id, category == Roaming ? new($"Roaming {name.Al}", $"Roaming {name.En}") : name, category, price, days)
        {
            Desc = about,
            DataMb = mb,
            Minutes = minutes,
            Sms = sms,
            Lines = [.. lines],
        };
    }

    /// <summary>
    /// Both sides of the comparison must agree: a postpaid line sees the EXTRA_POST products and
    /// nothing else, other lines see ROAMING and EXTRA. Someone who is no subscriber gets an empty
    /// list.
    /// </summary>
    IEnumerable<Product> OfferedTo(Customer customer) =>
        Products.Where(p => customer.IsSubscriber && (p.Category == PostpaidAddOn) == (customer.ClassOfService == "postpaid"));

    static string Eligibility(Customer customer, Product product)
    {
        if (!customer.CanPay(product.Price))
            return "recharge";
        // A hybrid line must still say how it pays, with one of the two action codes that Sell
        // accepts from it.
        return customer.ClassOfService == "hybrid" ? "activate_with_action" : "activate";
    }

    static Words NameOf(string category) =>
        category switch
        {
            Roaming => Line.Both("Roaming"),
            // A postpaid line has this one category, and is led to it by the roaming button too.
            PostpaidAddOn => new("Shtesa dhe roaming", "Add-ons and roaming"),
            _ => new("Paketa shtesë", "Add-ons"),
        };

    static JsonObject Record(Call call, Product product) =>
        new()
        {
            ["ids"] = new JsonArray(Value(product.Id)),
            ["categories"] = new JsonArray(Value(product.Category, call.Say(NameOf(product.Category)), "@name")),
            ["name"] = Value(call.Say(product.Name)),
            ["desc"] = Value(call.Say(product.Desc)),
            ["type"] = Value(Eligibility(call.Customer!, product)),
            ["parts"] = new JsonObject
            {
                ["price"] = new JsonObject
                {
                    // This catalogue writes thousands as people do: 1,500.
                    ["final-price"] = Value(product.Price.ToString("N0", CultureInfo.InvariantCulture)),
                    ["unit-of-measure"] = Value(Offering.Currency),
                },
                ["product-offering-catalogues"] = new JsonArray([
                    .. product.Lines.Select(line => new JsonObject
                    {
                        ["name"] = Value(call.Say(line.Name)),
                        ["desc"] = Value(call.Say(line.Amount)),
                        ["type"] = Value(line.Kind),
                    }),
                ]),
            },
        };

    Answer? Sell(Call call)
    {
        var customer = call.Customer!;
        var now = local.Time.GetUtcNow();
        // The category sent along must match as well as the id. Searching only in OfferedTo keeps
        // a prepaid line from ordering EXTRA-POST-5GB by its id.
        if (OfferedTo(customer).FirstOrDefault(p => p.Id == call["productID"] && p.Category == call["productCategory"]) is not { } product)
            return null;
        // The way of paying must suit the line. ADD from a hybrid line, which has to choose bill
        // or balance, falls to the refusal, and so does ADD_WITH_BILL from a prepaid one.
        switch (call["actionCode"], customer.ClassOfService)
        {
            case ("ADD_WITH_BILL", "hybrid"):
                // Nothing is taken from the credit here; the price is put down in Unbilled.
                customer.Unbilled.Add(new(now, product.Name, product.Price));
                break;
            case ("ADD_WITH_BALANCE", "hybrid") or ("ADD", not "hybrid"):
                // Returning here keeps points and bundle from being given without payment.
                if (!customer.Pay(product.Price, product.Name, now))
                    return Answer.NoCredit(call, product.Price);
                break;
            default:
                return Answer.Refused(call.Say("Linja jote nuk mund të paguajë kështu.", "Your line cannot pay this way."));
        }
        customer.EarnForBundle(product.Price, product.Name, now);
        // Nothing is removed first: extras have no Family, so ConflictOn finds nothing for them,
        // and the same pack bought twice runs as two bundles, each with its own end.
        customer.Bundles.Add(product.Start(now));
        return Answer.Ok();
    }
}
