/*
 * Lets customers create, read and change their marketplace profile, and look at those of sellers.
 * Requests about one's own profile pass through Own, which finds the trader for the calling
 * customer or answers that there is none. Create makes that trader from the customer's account,
 * after which Update and SetPicture can change it. Record builds the answer for both own and
 * foreign profiles and leaves out private details in the latter.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using static Ovra.Operator.Marketplace.MarketRecords;

namespace Ovra.Operator.Marketplace;

/// <summary>The profiles of the marketplace.</summary>
sealed class TraderDesk
{
    readonly LocalOperator local;

    public TraderDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetUserProfile", call => Own(call, trader => Answer.Ok(Record(call, trader))));
        local.On("prepareCreateUserProfile", Create);
        local.On("prepareUpdateUserProfile", call => Own(call, trader => Update(call, trader)));
        // On the wire a profile's picture differs from a product's by this field alone.
        local.On(
            "prepareMarketPlaceUploadProfileImage",
            call => call.Part("documentType") == "profile" ? Own(call, trader => SetPicture(call, trader)) : null
        );
        // Looks up by trader id and does not pass through Own, so a customer without a profile can
        // still view sellers. The record comes in an array here, while one's own profile is sent
        // as a bare object.
        local.On(
            "prepareGetSellerProfile",
            call =>
                local.Market().Trader(call["sellerID"]) is { } seller
                    ? Answer.Ok(new JsonArray(Record(call, seller)))
                    : Answer.Refused(call.Say("Ky shitës nuk është më në treg.", "This seller has left the market."), status: 404)
        );
    }

    /// <summary>
    /// Finds the trader through the calling customer and not through an id in the request, so the
    /// handlers behind it only ever receive the caller's own profile.
    /// </summary>
    Answer Own(Call call, Func<Trader, Answer> answer) =>
        local.Market().TraderOf(call.Customer!) is { } trader ? answer(trader) : NoProfile(call);

    /// <summary>The request holds placeholders; the line's account knows better.</summary>
    Answer Create(Call call)
    {
        var market = local.Market();
        var customer = call.Customer!;
        // Asking again is answered as a success and changes nothing, which keeps a customer to one
        // profile even if the request is repeated.
        if (market.TraderOf(customer) != null)
            return Answer.Ok();
        // A copy, so that the account's picture can change without taking this one away.
        var sent = local.Uploads.Find(customer.Picture.Split('?')[0].Split('/')[^1]);
        // The file name looked up above is the bare last part of the path: "pictures/x.png?v=1"
        // gives "x.png". If the uploads do not hold it, the profile takes over the account's path
        // as it is. The town is a starting value until the customer changes it through Update.
        market.Traders.Add(
            new(market.NewId("MPU"), customer.Number)
            {
                Name = $"{customer.FirstName} {customer.LastName}".Trim(),
                Contact = customer.Number,
                BirthDate = customer.BirthDate,
                Town = "Tiranë",
                Picture = sent == null ? customer.Picture : local.Uploads.Keep(sent),
            }
        );
        return Answer.Ok();
    }

    /// <summary>
    /// Both checks come before the first assignment, so a refused name or number leaves the profile
    /// as it was.
    /// </summary>
    Answer Update(Call call, Trader trader)
    {
        var name = call["name"].Trim();
        var contact = call["userRequestedMsisdn"];
        if (name == "")
            return Answer.Refused(
                call.Say("Shkruaj emrin me të cilin do të të njohin blerësit.", "Please enter the name that buyers will know you by.")
            );
        // Accepts exactly twelve ASCII digits that begin with 3556, such as "355692204101". A
        // leading plus, spaces or the local form "069..." are refused.
        if (contact is not ['3', '5', '5', '6', .. { Length: 8 } digits] || !digits.All(char.IsAsciiDigit))
            return Answer.Refused(call.Say("Ky nuk është numër celular shqiptar.", "That is not an Albanian mobile number."));
        trader.Name = name;
        trader.Contact = contact;
        trader.Town = call["location"];
        // The indicator is compared as text, so the JSON value true and the string "true" both
        // count. An indicator that is absent turns into empty text and makes the contact private.
        trader.IsContactPublic =
            $"{call.Json![0]!["value"]!["roles"]!["holder"]![0]!["contactPoint"]![0]!["preferred"]!["indicator"]}" == "true";
        return Answer.Ok(Record(call, trader));
    }

    /// <summary>
    /// Exactly one file must be sent, and the party id in the form must be that of the caller's own
    /// profile; otherwise the old picture stays.
    /// </summary>
    Answer SetPicture(Call call, Trader trader)
    {
        if (call.Files is not [var picture] || call.Part("relatedPartyId") != trader.Id)
            return Answer.Refused(call.Say("Fotoja nuk u pranua.", "The photo was not accepted."));
        // The old upload goes before the new one is kept, so replaced pictures do not pile up.
        // Create copies an uploaded account picture for this reason too: dropping the profile's
        // copy leaves the account's own in place.
        local.Uploads.Drop(trader.Picture);
        trader.Picture = local.Uploads.Keep(picture);
        return Answer.Ok();
    }

    /// <summary>
    /// Describes a trader as the caller may see them. The owner gets everything; others get an
    /// empty birth date, and an empty contact unless the trader has made it public.
    /// </summary>
    JsonObject Record(Call call, Trader trader)
    {
        var isOwn = trader.Line == call.Customer!.Number;
        var stars = local.Market().Reviews.Where(r => r.Seller == trader.Id).Select(r => r.Stars).ToList();
        // Average throws on an empty list, so a trader without reviews gets an empty rating and
        // not a score of 0. The invariant culture writes 4.5 with a point whatever the machine's
        // settings.
        var rating =
            stars.Count == 0
                ? []
                : Records.Entries(
                    ("rating_score", stars.Average().ToString(CultureInfo.InvariantCulture)),
                    ("rating_count", $"{stars.Count}")
                );
        // A trader without a picture gets an empty link, not the bare address of the operator.
        var holder = new JsonObject
        {
            ["id"] = Records.Id(isOwn || trader.IsContactPublic ? trader.Contact : ""),
            ["name"] = trader.Name,
            ["birthDate"] = new JsonObject { ["date"] = isOwn ? trader.BirthDate : "" },
            ["_links"] = new JsonArray(
                new JsonObject { ["self"] = new JsonObject { ["href"] = trader.Picture == "" ? "" : local.Address + trader.Picture } }
            ),
            ["contactPoint"] = new JsonArray(
                new JsonObject
                {
                    ["preferred"] = new JsonObject { ["indicator"] = trader.IsContactPublic },
                    ["postal"] = new JsonObject { ["town"] = trader.Town },
                }
            ),
        };
        // Personal details sit under the first holder and the rating under the specification.
        // Update reads the contact indicator from the same place under the holder, so the two
        // paths should be kept alike.
        return new JsonObject
        {
            ["id"] = Records.Id(trader.Id),
            ["type"] = "nonpartner",
            ["status"] = "active",
            ["roles"] = new JsonObject { ["holder"] = new JsonArray(holder) },
            ["parts"] = new JsonObject
            {
                ["specification"] = new JsonObject { ["characteristic"] = new JsonObject { ["characteristicsValue"] = rating } },
            },
        };
    }
}
