/*
 * Answers the app's calls about the youth profile, uploaded pictures, the student card and the
 * deletion of an account. Customers live in the operator's shared state, and RegistrationDesk
 * judges whether a newcomer has proved the number and whether names and birth dates will do.
 * Somebody without an account first proves the number; after that TakePicture accepts an ID card
 * photo, and RegisterStudentCard can open the account and sign it in. Profile pictures are changed
 * through SetPicture, which also drops the file that is replaced.
 */
using System.Text.Json.Nodes;
using Ovra.Operator.Home;

namespace Ovra.Operator.SignIn;

/// <summary>The youth profile with its picture, the student card, and leaving.</summary>
sealed class AccountDesk
{
    /// <summary>What a newly registered student card brings to a line of this operator.</summary>
    const int StudentGiftMb = 1024;

    readonly LocalOperator local;
    readonly RegistrationDesk registration;

    public AccountDesk(LocalOperator local, RegistrationDesk registration)
    {
        this.local = local;
        this.registration = registration;
        local.On("prepareGetYouthProfile", call => Answer.Ok(new JsonArray(Profile(call))));
        local.On("prepareRequestUpdateProfile", UpdateProfile);
        // Somebody who is still registering has no token, so the call may arrive without a
        // customer and TakePicture has to handle both cases.
        local.On("prepareUploadIdCardImage", TakePicture, withoutToken: true);
        local.On("preparerequestStudentCardRegistration", RegisterStudentCard);
        local.On("prepareRequestOptOut", DeleteAccount);
    }

    JsonObject Profile(Call call) => Profile(call.Customer!, call.Language, local.Switches.NeedsUpdate(call));

    /// <summary>
    /// The picture is stored as a path and joined with the server's present address here, so it
    /// stays right when the port changes. The entries are cloned because a JsonNode can have only
    /// one parent, and these already belong to the array that Entries built.
    /// </summary>
    JsonObject Profile(Customer customer, string language, string needsUpdate) =>
        new()
        {
            ["id"] = Records.Id(customer.Number),
            ["roles"] = new JsonObject
            {
                ["holder"] = new JsonArray(
                    new JsonObject
                    {
                        ["name"] = $"{customer.FirstName} {customer.LastName}".Trim(),
                        ["individualName"] = new JsonObject { ["firstName"] = customer.FirstName, ["familyName"] = customer.LastName },
                        ["desc"] = customer.Picture == "" ? "" : local.Address + customer.Picture,
                        ["birthDate"] = new JsonObject { ["date"] = customer.BirthDate },
                    }
                ),
            },
            ["parts"] = new JsonObject
            {
                ["specification"] = new JsonObject
                {
                    ["characteristic"] = new JsonObject
                    {
                        ["characteristicsValue"] = new JsonArray([
                            Message.For(customer, language),
                            .. Records
                                .Entries(
                                    ("customer_type", customer.IsSubscriber ? "1" : "0"),
                                    ("update_app", needsUpdate),
                                    ("initial_fb_changes", customer.AccountChanges.ToString()),
                                    ("remaining_fb_changes", customer.AccountChangesLeft.ToString())
                                )
                                .Select(e => e!.DeepClone()),
                        ]),
                    },
                },
            },
        };

    Answer UpdateProfile(Call call)
    {
        var customer = call.Customer!;
        customer.FirstName = call["firstName"].Trim();
        customer.LastName = call["lastName"].Trim();
        customer.BirthDate = call["birthDate"];
        // SetPicture keeps only path and query, so sending back the address from Profile changes
        // nothing, even if the port was another one. An address whose path is not under /pictures/
        // removes the picture.
        local.SetPicture(customer, call["profileImg"]);
        return Answer.Ok(Profile(call));
    }

    Answer TakePicture(Call call)
    {
        // Only the first file is used; further ones are ignored.
        if (call.Files is not [var picture, ..])
            return Answer.Refused(call.Say("Nuk mbërriti asnjë foto. Zgjidhe përsëri.", "No picture has arrived. Choose it once more."));
        // With a customer the upload is a profile picture. Without one, relatedPartyId must name a
        // known, unregistered number that has been proved; a number that already has an account
        // gets the same refusal as an unknown one.
        if (call.Customer is { } customer)
        {
            // Keep's result is made absolute because SetPicture accepts nothing else; it cuts the
            // host off again before storing.
            local.SetPicture(customer, new Uri(local.Address, local.Uploads.Keep(picture)).AbsoluteUri);
            return Answer.Ok();
        }
        // Somebody who is registering: this is the photo of the ID card.
        if (
            local.State.Customers.GetValueOrDefault(call.Part("relatedPartyId")) is not { IsRegistered: false } newcomer
            || !registration.IsProved(newcomer)
        )
            return Answer.Refused(
                call.Say(
                    "Kodi i SMS-së ka skaduar. Kthehu dhe kërko një të ri.",
                    "The code from the SMS has expired. Go back and ask for a new one."
                )
            );
        // The old photo goes first, because the next line overwrites the only record of where it
        // lies.
        local.Uploads.Drop(newcomer.IdCardPhoto);
        newcomer.IdCardPhoto = local.Uploads.Keep(picture);
        return Answer.Ok();
    }

    /// <summary>Adds the card to an account; for a number without one it opens the account.</summary>
    Answer RegisterStudentCard(Call call)
    {
        // Spaces and dashes go and letters become capitals, so "ab-12 34c" turns into "AB1234C".
        // The length check, the search for duplicates and the stored value all use this form.
        var card = string.Concat(call["cardCode"].Where(char.IsLetterOrDigit)).ToUpperInvariant();
        // An unknown number is refused by the first half, so customer is set when the second half
        // runs. There && binds before ||: only an unregistered customer needs the proof.
        if (
            !local.State.Customers.TryGetValue(call.Json!["details"]!["usernameText"]!.GetValue<string>(), out var customer)
            || !customer.IsRegistered && !registration.IsProved(customer)
        )
            return Answer.Refused(
                call.Say(
                    "Kodi i SMS-së ka skaduar. Kthehu dhe kërko një të ri.",
                    "The code from the SMS has expired. Go back and ask for a new one."
                )
            );
        if (customer.StudentCard != "")
            return Answer.Refused(call.Say("Ke regjistruar tashmë një kartë studenti.", "You have already registered a student card."));
        // Counted after the cleaning: "12-34 5" has 5 characters and is refused.
        if (card.Length < 6)
            return Answer.Refused(
                call.Say(
                    "Numri i kartës ka të paktën 6 shenja. Shikoje edhe një herë.",
                    "A card number has at least 6 characters. Have another look."
                )
            );
        // This customer has no card at this point, so a match can only belong to another number.
        if (local.State.Customers.Values.Any(c => c.StudentCard == card))
            return Answer.Refused(
                call.Say("Kjo kartë është regjistruar në një numër tjetër.", "This card is registered to another number.")
            );

        // The names are checked for everybody but stored only when the account is new.
        if (!RegistrationDesk.IsName(call["name"]) || !RegistrationDesk.IsName(call["lastname"]))
            return Answer.Refused(
                call.Say("Shkruaje emrin dhe mbiemrin siç janë në kartë.", "Write your first and last name as they are on the card.")
            );
        // Youth gives null for a date it does not accept; otherwise born holds the text that a new
        // account keeps as its birth date.
        if (registration.Youth(call["birthday"], "d/M") is not { } born)
            return Answer.Refused(call.Say("Kjo datëlindje nuk përputhet me kartën.", "This date of birth does not match the card."));

        // Has to be read before IsRegistered is set below, since the answer at the end depends on
        // it. Every refusal lies above, so a refused card leaves the customer's fields as they
        // were.
        var isNew = !customer.IsRegistered;
        if (isNew)
        {
            customer.FirstName = call["name"].Trim();
            customer.LastName = call["lastname"].Trim();
            customer.BirthDate = born;
            customer.IsRegistered = true;
            customer.IdCard = "";
        }
        customer.StudentCard = card;
        // The gift adds to what is left: 512 MB become 1536. A guest's card is stored without it.
        if (customer.IsSubscriber)
            customer.DataMb += StudentGiftMb;
        // Only who has just proved the number is signed in by this.
        return Answer.Ok(
            isNew
                ? local.SignedIn(call, customer, "token")
                : Records.Characteristics(
                    ("customer_type", customer.IsSubscriber ? "1" : "0"),
                    ("classOfService", customer.ClassOfService),
                    ("tariffPlan", customer.TariffPlan)
                )
        );
    }

    /// <summary>The line stays, the person behind it goes.</summary>
    Answer DeleteAccount(Call call)
    {
        var customer = call.Customer!;
        // This marks the account as deleted. IsRegistered, credit and bundles are not touched.
        customer.LeftBecause = call["reason"];
        // Clearing the student card also frees it, as the search for duplicates in
        // RegisterStudentCard no longer finds it here.
        customer.FirstName = customer.LastName = customer.BirthDate = customer.StudentCard = "";
        customer.Coins = 0;
        // The consents that a new Customer starts with are removed too.
        customer.Consents.Clear();
        // Text that is no absolute address makes SetPicture drop the stored file and leave the
        // customer without a picture.
        local.SetPicture(customer, "");
        local.TakeTokens(customer.Number);
        return Answer.Ok();
    }
}
