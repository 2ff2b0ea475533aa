using System.Text.Json.Nodes;
using Ovra.Operator.Home;

namespace Ovra.Operator.SignIn;

/// <summary>The youth profile with its picture, the student card, and leaving.</summary>
sealed class AccountDesk
{
    /// <summary>What a newly registered student card brings.</summary>
    const int StudentGiftMb = 1024;

    readonly LocalOperator local;

    public AccountDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetYouthProfile", call => Answer.Ok(new JsonArray(Profile(call.Customer!, call.Language))));
        local.On("prepareRequestUpdateProfile", UpdateProfile);
        local.On("prepareUploadIdCardImage", TakePicture);
        local.On("preparerequestStudentCardRegistration", RegisterStudentCard);
        local.On("prepareRequestOptOut", DeleteAccount);
    }

    JsonObject Profile(Customer customer, string language) => new()
    {
        ["id"] = Records.Id(customer.Number),
        ["roles"] = new JsonObject
        {
            ["holder"] = new JsonArray(new JsonObject
            {
                ["name"] = $"{customer.FirstName} {customer.LastName}".Trim(),
                ["individualName"] = new JsonObject { ["firstName"] = customer.FirstName, ["familyName"] = customer.LastName },
                ["desc"] = customer.Picture == "" ? "" : local.Address + customer.Picture,
                ["birthDate"] = new JsonObject { ["date"] = customer.BirthDate },
            }),
        },
        ["parts"] = new JsonObject
        {
            ["specification"] = new JsonObject
            {
                ["characteristic"] = new JsonObject
                {
                    ["characteristicsValue"] = new JsonArray([Message.In(language), .. Records.Entries(
                        ("customer_type", customer.IsSubscriber ? "1" : "0"), ("update_app", "false"),
                        ("initial_fb_changes", customer.AccountChanges.ToString()), ("remaining_fb_changes", customer.AccountChangesLeft.ToString())).Select(e => e!.DeepClone())]),
                },
            },
        },
    };

    Answer UpdateProfile(Call call)
    {
        var customer = call.Customer!;
        (customer.FirstName, customer.LastName, customer.BirthDate) = (call["firstName"].Trim(), call["lastName"].Trim(), call["birthDate"]);
        SetPicture(customer, call["profileImg"]);
        return Answer.Ok(Profile(customer, call.Language));
    }

    /// <summary>An address as this server gave it out, perhaps on another port; anything else is no picture of ours.</summary>
    void SetPicture(Customer customer, string address)
    {
        var picture = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.AbsolutePath.StartsWith("/pictures/", StringComparison.Ordinal) ? uri.PathAndQuery[1..] : "";
        if (picture == customer.Picture) return;
        local.Uploads.Drop(customer.Picture);
        customer.Picture = picture;
    }

    Answer TakePicture(Call call)
    {
        if (call.Files is not [var picture, ..]) return Answer.Refused(call.Language == "en" ? "No picture has arrived. Choose it once more." : "Nuk mbërriti asnjë foto. Zgjidhe përsëri.");
        SetPicture(call.Customer!, new Uri(local.Address, local.Uploads.Keep(picture)).AbsoluteUri);
        return Answer.Ok();
    }

    Answer RegisterStudentCard(Call call)
    {
        var number = call.Json!["details"]!["usernameText"]!.GetValue<string>();
        var card = string.Concat(call["cardCode"].Where(char.IsLetterOrDigit)).ToUpperInvariant();
        string Say(string al, string en) => call.Language == "en" ? en : al;

        if (!local.State.Customers.TryGetValue(number, out var customer) || !customer.IsRegistered)
            return Answer.Refused(Say("Ky numër nuk ka ende llogari Ovra.", "This number has no Ovra account yet."));
        if (customer.StudentCard != "") return Answer.Refused(Say("Ke regjistruar tashmë një kartë studenti.", "You have already registered a student card."));
        if (card.Length < 6) return Answer.Refused(Say("Numri i kartës ka të paktën 6 shenja. Shikoje edhe një herë.", "A card number has at least 6 characters. Have another look."));
        if (local.State.Customers.Values.Any(c => c.StudentCard == card)) return Answer.Refused(Say("Kjo kartë është regjistruar në një numër tjetër.", "This card is registered to another number."));

        customer.StudentCard = card;
        customer.DataMb += StudentGiftMb;
        return Answer.Ok(Records.Characteristics(("customer_type", customer.IsSubscriber ? "1" : "0"), ("classOfService", customer.ClassOfService), ("tariffPlan", customer.TariffPlan)));
    }

    /// <summary>The line stays, the person behind it goes.</summary>
    Answer DeleteAccount(Call call)
    {
        var customer = call.Customer!;
        customer.LeftBecause = call["reason"];
        customer.FirstName = customer.LastName = customer.BirthDate = customer.StudentCard = "";
        customer.Coins = 0;
        customer.Consents.Clear();
        SetPicture(customer, "");
        local.TakeTokens(customer.Number);
        return Answer.Ok();
    }
}
