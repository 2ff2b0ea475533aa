/*
 * Gives customers an invite code, lets others join with it, and credits data to both sides. Join
 * stores the inviter's number in InvitedBy, and that link is the only record of a friendship:
 * FriendsOf finds friends by searching all customers for it. The operator runs desks under its
 * lock, so checking a code and counting friends cannot overlap with another join.
 */
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Invite;

/// <summary>Codes that customers invite their friends with, and the internet that both get for it.</summary>
sealed class InviteDesk
{
    const int Welcome = 500;

    /// <summary>How many friends bring how many megabytes, to a line of this operator: others have nowhere to put them.</summary>
    static readonly (int Friends, int Mb)[] Gifts = [(1, 500), (3, 1000), (5, 2000), (10, 5000)];

    readonly LocalOperator local;

    public InviteDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetReferalCode", call => Answer.Ok(new JsonObject { ["id"] = Records.Id(Code(call.Customer!)) }));
        local.On("prepareGetReferalValidation", Join);
        local.On(
            "prepareGetReferralInvitationSchema",
            call =>
                Answer.Ok(
                    new JsonArray([
                        .. GiftsFor(call.Customer!)
                            .Select(g =>
                                Records.Characteristics(("num_of_referrals", g.Friends.ToString()), ("display_text", g.Mb.ToString()))
                            ),
                    ])
                )
        );
        local.On("prepareGetListCustomGroup", Friends);
    }

    /// <summary>
    /// For others the empty list gives an empty schema, and in Join a gift of 0.
    /// </summary>
    static (int Friends, int Mb)[] GiftsFor(Customer customer) => customer.IsSubscriber ? Gifts : [];

    IEnumerable<Customer> FriendsOf(Customer customer) =>
        local.State.Customers.Values.Where(c => c.InvitedBy == customer.Number).OrderByDescending(c => c.InvitedAt);

    /// <summary>A name is easier to pass on than a number: three letters of it and three signs that nobody confuses.</summary>
    string Code(Customer customer)
    {
        // Runs only until a code is set, then the same one is returned for good. A code already
        // taken leads to another draw; three signs out of 17 give 4913 endings for each name.
        while (customer.InviteCode == "")
        {
            // Letters outside ASCII are skipped, not replaced: "Ëndri" gives "NDR". A name without
            // any ASCII letter falls back to "OVRA".
            var name = string.Concat(customer.FirstName.ToUpperInvariant().Where(char.IsAsciiLetter).Take(3));
            var code = (name == "" ? "OVRA" : name) + RandomNumberGenerator.GetString("234679CDFHKMNPRTX", 3);
            if (local.State.Customers.Values.All(c => c.InviteCode != code))
                customer.InviteCode = code;
        }
        return customer.InviteCode;
    }

    Answer Join(Call call)
    {
        var customer = call.Customer!;
        var english = call.Language == "en";
        var code = call.Json!["details"]!["reason"]!["reasonCode"]!.GetValue<string>().Trim();
        // Customers without a code hold "", so without the first check a blank entry would match
        // one of them.
        var friend = local.State.Customers.Values.FirstOrDefault(c =>
            c.InviteCode != "" && c.InviteCode.Equals(code, StringComparison.OrdinalIgnoreCase)
        );
        if (friend == null)
            return Answer.Refused(
                english ? "Nobody has this code. Check it with your friend." : "Këtë kod nuk e ka askush. Kontrolloje me mikun tënd."
            );
        if (friend == customer)
            return Answer.Refused(
                english ? "This is your own code. Ask a friend for theirs." : "Ky është kodi yt. Kërkoji një miku të vetin."
            );
        if (customer.InvitedBy != "")
            return Answer.Refused(english ? "You have already joined with a friend's code." : "Je regjistruar tashmë me kodin e një miku.");
        // Must be set before the friends are counted below, so that this customer is among them.
        customer.InvitedBy = friend.Number;
        customer.InvitedAt = local.Time.GetUtcNow();
        if (customer.IsSubscriber)
            customer.DataMb += Welcome;
        var friends = FriendsOf(friend).Count();
        // The count must equal a step exactly, so each is paid once: the third friend brings 1000,
        // the fourth nothing. No match yields the default tuple, whose Mb is 0.
        friend.DataMb += GiftsFor(friend).FirstOrDefault(g => g.Friends == friends).Mb;
        return Answer.Ok();
    }

    Answer Friends(Call call)
    {
        var friends = FriendsOf(call.Customer!).ToList();
        static JsonObject Member(string type, string number) => new() { ["type"] = type, ["id"] = Records.Id(number) };
        // Limits the friends only; the customer is put in front as "MASTER" on top of that. With
        // 12 friends and no count asked, the list has 11 members and the header says 12.
        var count = int.TryParse(call.Asked("count"), out var asked) ? asked : 10;
        var members = friends.Take(count).Select(f => Member("MEMBER", f.Number)).Prepend(Member("MASTER", call.Customer!.Number));
        return Answer.Ok(new JsonArray(new JsonObject { ["parts"] = new JsonObject { ["member"] = new JsonArray([.. members]) } })) with
        {
            Headers = new() { ["X-Total-Count"] = friends.Count.ToString() },
        };
    }
}
