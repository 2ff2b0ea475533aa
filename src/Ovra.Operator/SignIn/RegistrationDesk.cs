/*
 * Opens accounts on the strength of an ID card. RegisterIdCard checks the PIN, the name and the
 * age, then marks the card "waiting"; Decide settles it later, called by a timer or by a sign-in
 * that comes first. The outcome lives in the customer's IdCard and IsRegistered, which WhyNot
 * turns into a refusal for SignInDesk; IdentityDesk uses Decide and IsName too. Compress answers
 * picture requests and takes no part in registration.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.SignIn;

/// <summary>Accounts for numbers that have none: with an ID card after somebody has looked at it.</summary>
sealed class RegistrationDesk
{
    /// <summary>How old Ovra's customers are.</summary>
    const int Youngest = 14,
        Oldest = 29;
    /// <summary>
    /// Look is the wait between sending the form and the decision; ProofLife is how long a PIN
    /// confirmed in CheckPin counts for registering.
    /// </summary>
    static readonly TimeSpan Look = TimeSpan.FromMinutes(1),
        ProofLife = TimeSpan.FromHours(1);

    /// <summary>A timer can end some milliseconds before its time has passed on the clock.</summary>
    static readonly TimeSpan Early = TimeSpan.FromSeconds(1);

    readonly LocalOperator local;
    /// <summary>
    /// Address of the picture Compress kept last; "" before the first, which Drop ignores.
    /// </summary>
    string compressed = "";

    public RegistrationDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareManualRegistration", RegisterIdCard);
        local.On("prepareTinyPNGRequest", Compress);
    }

    /// <summary>Registration carries no token: the code in the SMS is what proves the number.</summary>
    public bool IsProved(Customer customer) => customer.ProvedAt + ProofLife > local.Time.GetUtcNow();

    /// <summary>Month, day and year as the profile keeps them; null when the date is none or not a young customer's.</summary>
    /// <param name="order">"M/d" or "d/M".</param>
    public string? Youth(string birthDate, string order)
    {
        // A single M or d also reads two digits, so 3/7 and 03/07 both parse. The caller has to
        // name the order because 3/7 is a date either way round; the result is month first in both
        // cases.
        if (
            !DateOnly.TryParseExact(
                birthDate,
                [order + "/yyyy", order + "/yy"],
                CultureInfo.InvariantCulture,
                DateTimeStyles.None,
                out var born
            )
        )
            return null;
        var today = DateOnly.FromDateTime(local.Time.GetUtcNow().Date);
        // Whoever turns 14 today is let in. The lower limit lies 30 years back and is itself
        // excluded, so somebody aged 29 passes up to the day before the 30th birthday. Today is
        // the day in UTC.
        return born <= today.AddYears(-Youngest) && born > today.AddYears(-Oldest - 1)
            ? born.ToString("MM/dd/yyyy", CultureInfo.InvariantCulture)
            : null;
    }

    /// <summary>
    /// Refuses blank text and anything with a digit; spaces, hyphens and apostrophes pass.
    /// IdentityDesk applies the same rule, so a change here affects both ways to an account.
    /// </summary>
    public static bool IsName(string name) => name.Trim() != "" && !name.Any(char.IsDigit);

    Answer RegisterIdCard(Call call)
    {
        var credential = call.Json!["parts"]!["credential"]![0]!;
        var customer = local.State.Customers.GetValueOrDefault(credential["usernameText"]!.GetValue<string>());
        // The PIN must match and CheckPin must have confirmed one within ProofLife; PinUntil plays
        // no part here. The test for an empty Pin keeps a customer who was never sent one from
        // matching an empty value in the call.
        if (customer == null || customer.Pin == "" || call["pin"] != customer.Pin || !IsProved(customer))
            return Answer.Refused(
                call.Say(
                    "Kodi i SMS-së ka skaduar. Kthehu dhe kërko një të ri.",
                    "The code from the SMS has expired. Go back and ask for a new one."
                ),
                "13"
            );
        if (customer.IsRegistered)
            return Answer.Refused(
                call.Say("Ky numër ka tashmë një llogari. Kthehu dhe hyr.", "This number already has an account. Go back and sign in.")
            );
        if (!IsName(call["firstname"]) || !IsName(call["lastname"]))
            return Answer.Refused(
                call.Say(
                    "Shkruaje emrin dhe mbiemrin siç janë në letërnjoftim.",
                    "Write your first and last name as they are on your ID card."
                )
            );
        // A customer marked "491" is refused whatever the birthday. Otherwise born holds the date
        // as Youth rewrote it, and that form is what gets stored.
        if (customer.RefusedWith == "491" || Youth(call["birthday"], "M/d") is not { } born)
            return Answer.Refused(
                call.Say(
                    $"Ovra është për moshat {Youngest} deri {Oldest} vjeç. Për llogarinë tënde ke aplikacionin Mivra.",
                    $"Ovra is for ages {Youngest} to {Oldest}. For your account there is the Mivra app."
                ),
                "491"
            );

        customer.FirstName = call["firstname"].Trim();
        customer.LastName = call["lastname"].Trim();
        customer.BirthDate = born;
        local.SetPicture(customer, call["avatarName"]);
        customer.IdCard = "waiting";
        // The same Look as the timer's, so the card is due when the timer ends.
        customer.IdCardSeenAt = local.Time.GetUtcNow() + Look;
        local.After(
            Look,
            () =>
            {
                // False when a sign-in has already settled the card, and then no SMS goes out. It
                // is also false when the form was sent again meanwhile: with a second form after
                // 30 seconds, the first timer finds the card due 30 seconds later, and the second
                // timer decides.
                if (!Decide(customer))
                    return;
                local.SendSms(
                    customer.Number,
                    customer.IsRegistered
                        ? call.Say(
                            $"{customer.FirstName}, llogaria jote Ovra është gati. Hyr me numrin tënd!",
                            $"{customer.FirstName}, your Ovra account is ready. Sign in with your number!"
                        )
                        : call.Say(
                            "Na duhet edhe një herë fotoja e letërnjoftimit. Hap Ovrën për ta dërguar.",
                            "We need the photo of your ID card once more. Open Ovra to send it."
                        )
                );
            }
        );
        return Answer.Ok();
    }

    /// <summary>Looks at an ID card whose turn has come. True when that changed something.</summary>
    public bool Decide(Customer customer)
    {
        // Without Early, a timer ending at 59.99 of 60 seconds would find the card not yet due and
        // the customer would get no SMS.
        if (customer.IdCard != "waiting" || !(customer.IdCardSeenAt <= local.Time.GetUtcNow() + Early))
            return false;
        // Having a photo by now is the whole test; "unreadable" means that none was there.
        // IsRegistered is set first because IdCard follows from it, and the photo's address is
        // cleared last because both the test and Drop need it.
        customer.IsRegistered = customer.IdCardPhoto != "";
        customer.IdCard = customer.IsRegistered ? "" : "unreadable";
        // It has served its purpose.
        local.Uploads.Drop(customer.IdCardPhoto);
        customer.IdCardPhoto = "";
        return true;
    }

    /// <summary>What stands in the way of signing in; null for a number with an account.</summary>
    public Answer? WhyNot(Call call, Customer customer)
    {
        // Settles a card that is due, so a customer who comes before the timer is judged by the
        // outcome and not by "waiting".
        Decide(customer);
        if (customer.IsRegistered)
            return null;
        switch (customer.IdCard)
        {
            case "waiting":
                return Answer.Refused(call.Say("Po e shohim letërnjoftimin tënd.", "We are looking at your ID card."), "217");
            case "unreadable":
                customer.IdCard = ""; // the next time there is another try
                return Answer.Refused(
                    call.Say(
                        "Pa një foto të qartë të letërnjoftimit nuk e hapim dot llogarinë. Hyr përsëri dhe dërgoje edhe një herë.",
                        "Without a clear photo of your ID card we cannot open the account. Sign in again and send it once more."
                    ),
                    "218"
                );
            // Unlike "unreadable", this value is left in place, so later sign-ins get the same
            // refusal while there is no account.
            case "declined":
                return Answer.Refused(
                    call.Say(
                        "Letërnjoftimi që dërgove i përket dikujt tjetër. Nëse ka një gabim, na telefono.",
                        "The ID card you sent belongs to somebody else. If that is a mistake, call us."
                    ),
                    "218"
                );
            // Reached with an empty IdCard, for instance on the second sign-in after a missing
            // photo: the first answers "218" and clears the value, the next answers "216".
            default:
                return Answer.Refused(call.Say("Ky numër nuk ka ende llogari Ovra.", "This number has no Ovra account yet."), "216");
        }
    }

    /// <summary>Only the latest picture can be fetched.</summary>
    Answer Compress(Call call)
    {
        // The old address has to be dropped before the field is overwritten with the new one.
        local.Uploads.Drop(compressed);
        compressed = local.Uploads.Keep(call.Body);
        // The picture is kept as it came, so size is the length of the body that was sent.
        return Answer.With(
            201,
            new JsonObject
            {
                ["output"] = new JsonObject
                {
                    ["size"] = call.Body.Length,
                    ["type"] = "image/jpeg",
                    ["url"] = local.Address + compressed,
                },
            }
        );
    }
}
