using System.Globalization;
using Avalonia.Media.Imaging;
using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Backend;

/// <summary>Signing in and registering, with a PIN or through the identity service.</summary>
public sealed partial class HttpCollections
{
    // ---- identity web login: the identity service is always the live one

    public WebRequest prepareGETIDAASWebPreAuthorise() =>
        Quietly(
            Request(
                "GET",
                ApiKNZTLiveEnviroment.hostName,
                $"OAuth2/v2/preAuthorize",
                None.With("kn-source", "ovra").With("Content-Type", "application/x-www-form-urlencoded"),
                null,
                Tail.Language
            )
        );

    public WebRequest preparePOSTIDAASWebTokenExchange(string subject_token, string state, string callback_url) =>
        Form(
            ApiKNZTLiveEnviroment.hostName,
            $"OAuth2/v2/token",
            None.With("kn-source", "ovra"),
            Tail.None,
            ("grant_type", "urn:ietf:params:oauth:grant-type:token-exchange"),
            ("requested_token_type", "urn:ietf:params:oauth:token-type:access_token"),
            ("subject_token", subject_token),
            ("subject_token_type", "urn:korvanet:params:oauth:token-type:authorization_code"),
            ("state", state),
            ("resource", callback_url)
        );

    // ---- PIN

    public WebRequest prepareSendMsisdnGetPin()
    {
        HeaderTable headers = [];
        foreach (var (name, value) in Kn("youth", "youth").All)
            headers[name] = value;
        headers["Accept-Language"] = selectedLanguage;
        headers["Content-Type"] = "application/json";
        headers["X-Application-OS"] = osType;
        headers["X-Application-Version"] = appVersion;
        return StandardPOSTRequest(
            Eu2WorkingEnviroment.hostName + "csm-api/securityTokenAPI/v2/generateSecurityToken",
            PinBody("Generate Pin", "", "").Write(),
            headers
        );
    }

    public WebRequest prepareSendPin()
    {
        var body = Json.Object(
            (
                "id",
                Json.Array(
                    Json.Object(
                        ("value", from.Settings.SecurityTokenId),
                        ("schemeAgencyName", "Korvanet"),
                        ("schemeName", "Security Token ID")
                    )
                )
            )
        );
        foreach (var (name, value) in PinBody("Validate Pin", "2015-04-01T00:00:00", "2015-04-01").Members)
            body[name] = value;
        return Request(
            "POST",
            Eu2WorkingEnviroment.hostName,
            $"csm-api/securityTokenAPI/v2/validateSecurityToken/{from.Store.Text(Cons.authUserPIN)}",
            Kn("youth", "youth"),
            body.Write(),
            Tail.Standard
        );
    }

    Json PinBody(string name, string created, string date)
    {
        Json Credential(string which, string value) =>
            Tree(
                ("characteristicName", which),
                ("value", value),
                ("creationTime.value", created),
                ("validityPeriod.fromDate.date", date),
                ("validityPeriod.toDate.date", date)
            );
        return Tree(
            ("name", name),
            ("desc", name),
            ("type", "pin"),
            ("category[0].value", "pin"),
            ("category[0].listHierarchyId", "Korvanet"),
            ("details.lifespan.value", ""),
            ("details.lifespan.unitCode", ""),
            ("details.requestType", "pin"),
            ("roles.requestor.id[0].value", msisdn),
            ("roles.requestor.id[0].schemeName", "Requestor ID"),
            ("roles.requestor.id[0].schemeAgencyName", "Korvanet"),
            ("roles.requestor.name", from.Settings.PlaceholderFirstName),
            ("roles.requestor.desc", ""),
            ("roles.requestor.type", ""),
            ("roles.requestor.category[0].value", ""),
            ("roles.requestor.category[0].listHierarchyId", "Korvanet"),
            ("roles.requestor.status", ""),
            ("parts.specification.id[0].schemeAgencyName", "Korvanet"),
            ("parts.specification.id[0].schemeName", "Specification ID"),
            ("parts.specification.id[0].value", "123"),
            ("parts.specification.name", "Consumer Change Authentication Credential"),
            ("parts.specification.desc", "Consumer Change Authentication Credential"),
            ("parts.specification.type", "token"),
            ("parts.specification.category[0].listHierarchyId", "1"),
            ("parts.specification.category[0].value", "token"),
            (
                "parts.specification.characteristicsValue",
                Json.Array(
                    Credential("client_id", Eu2WorkingEnviroment.client_id),
                    Credential("client_secret", Eu2WorkingEnviroment.client_secret)
                )
            )
        );
    }

    // ---- login check and registration: the app proves itself in the body, there is no token yet

    static Json Characteristic(string name, string value, Json type) =>
        Json.Object(("characteristicName", name), ("value", value), ("type", type));

    public WebRequest preparecheckIfUserAlreadyRegistered(string pin, string userFbAccessToken) =>
        Request(
            "POST",
            Eu2WorkingEnviroment.hostName,
            $"csm-api/changeAuthenticationCredentialAPI2/v2/authenticationCredential/check",
            Kn("youth", "youth"),
            Tree(
                    ("type", "password"),
                    ("details.passwordText", from.Settings.LoginCheckPassword),
                    ("details.usernameText", msisdn),
                    ("details.pin[0].typeCode", "token"),
                    ("details.pin[0].value", pin),
                    ("details.validateCredentialResponse", "fail"),
                    ("details.credentialType", "social"),
                    (
                        "parts.specification.characteristicsValue",
                        Json.Array(
                            Characteristic("client_id", Eu2WorkingEnviroment.client_id, ""),
                            Characteristic("client_secret", Eu2WorkingEnviroment.client_secret, ""),
                            Characteristic("socialToken", userFbAccessToken, "facebook"),
                            Characteristic("firstname", from.Settings.PlaceholderFirstName, ""),
                            Characteristic("lastname", from.Settings.PlaceholderFamilyName, ""),
                            Characteristic("birthday", "20/02/1994", ""),
                            Characteristic("channelID", urbanAirshipChannelID, "")
                        )
                    )
                )
                .Write(),
            Tail.Standard
        );

    public WebRequest prepareManualRegistration(string pin, string firstname, string lastname, string avatarName, string birthday)
    {
        // The backend wants an id of a social network; customers without one get a number drawn for this request.
        var socialId = (Random.Shared.NextSingle() * 10 * 1_000_000).ToString("G7", CultureInfo.InvariantCulture);
        return Request(
            "POST",
            Eu2WorkingEnviroment.hostName,
            $"csm-api/customerSystemUserAccountAPI/v2/customerSystemUserAccount",
            Kn("youth", "youth").With("x-facebook-id", socialId),
            Tree(
                    ("roles.holder[0].status", "Active"),
                    ("roles.holder[0].individualName.firstName", firstname),
                    ("roles.holder[0].individualName.familyName", lastname),
                    ("roles.holder[0].individualName.preferredGivenName", avatarName),
                    ("roles.holder[0].birthDate.date", birthday),
                    ("parts.customerAccount.type", "youth"),
                    ("parts.credential[0].desc", "success"),
                    ("parts.credential[0].type", "social"),
                    ("parts.credential[0].passwordText", from.Settings.RegistrationPassword),
                    ("parts.credential[0].usernameText", msisdn),
                    ("parts.credential[0].pin[0].typeCode", "token"),
                    ("parts.credential[0].pin[0].value", pin),
                    ("parts.credential[0].pin[0].status", ""),
                    (
                        "parts.specification.characteristic.characteristicsValue",
                        Json.Array(
                            Characteristic("client_id", Eu2WorkingEnviroment.client_id, "string"),
                            Characteristic("client_secret", Eu2WorkingEnviroment.client_secret, "string"),
                            Characteristic("socialToken", socialId, "id"),
                            Characteristic("channelID", urbanAirshipChannelID, "string"),
                            Characteristic("socialId", socialId, "manualRegistrationId")
                        )
                    )
                )
                .Write(),
            Tail.Standard
        );
    }

    public WebRequest preparerequestStudentCardRegistration(string cardCode, string name, string lastname, string birthday)
    {
        static Json Nulls(params string[] names) => Json.Object([.. names.Select(n => (n, Json.Null))]);
        static Json Entry(string name, string value, Json type)
        {
            var entry = Characteristic(name, value, type);
            foreach (var empty in (string[])["description", "creationTime", "validityPeriod"])
                entry[empty] = Json.Null;
            return entry;
        }

        var body = Nulls(
            "_links",
            "id",
            "name",
            "desc",
            "type",
            "category",
            "status",
            "version",
            "created",
            "createdBy",
            "lastModified",
            "lastModifiedBy",
            "validityPeriod",
            "lastActivityDate"
        );
        body["details"] = Tree(
            ("passwordText", ""),
            ("passwordHintText", Json.Null),
            ("usernameText", msisdn),
            ("pin[0].typeCode", "token"),
            ("pin[0].value", from.Settings.StudentPinWord),
            ("pin[0].status", ""),
            ("pin[0].creationTime", Json.Null),
            ("pin[0].validityPeriod", Json.Null),
            ("passwordExpireDate", Json.Null),
            ("passwordWarningDate", Json.Null),
            ("passwordExpired", Json.Null),
            ("passwordWarned", Json.Null),
            ("validateCredentialResponse", "fail"),
            ("credentialType", "social")
        );
        body["relatedAuthenticationCredential"] = Json.Null;
        body["relatedParty"] = Json.Null;
        var specification = Nulls("id", "name", "desc", "type", "category", "status");
        specification["characteristicsValue"] = Json.Array(
            Entry("clientId", ApiKNZTWorkingEnviroment.client_id, ""),
            Entry("clientSecret", ApiKNZTWorkingEnviroment.client_secret, ""),
            Entry("socialToken", cardCode, "student"),
            Entry("firstname", name, ""),
            Entry("lastname", lastname, ""),
            Entry("birthday", birthday, ""),
            Entry("channelID", "", Json.Null)
        );
        specification["_links"] = Json.Null;
        body["parts"] = Json.Object(
            ("note", Json.Null),
            ("generalUserAccount", Json.Null),
            ("specification", specification),
            ("statusHistory", Json.Null)
        );
        return Request(
            "POST",
            ApiKNZTWorkingEnviroment.hostName,
            $"public/changeAuthenticationCredentialAPI/v2/authenticationCredential/check",
            X("youth", "youth").With("kn-country-code", "al"),
            body.Write(),
            Tail.Standard
        );
    }

    /// <summary>Photos of an ID card, or a new profile picture. The documents live in the sandbox, whatever the app works on.</summary>
    public WebRequest prepareUploadIdCardImage(List<Bitmap> imageTextures, ImageType imageType) =>
        Upload(
            ApiKNZTDevEnviroment.hostName,
            $"auth/documentAPI/v2.1/document",
            Bearer(ApiKNZTDevEnviroment.client_token).With("X-Source-System", "youth").With("X-Source-Operator", "youth_profile"),
            Tail.Language,
            imageTextures,
            imageType,
            ("relatedPartyId", msisdn),
            ("documentType", "profile")
        );

    /// <summary>Only the first picture is compressed.</summary>
    public WebRequest prepareTinyPNGRequest(List<Bitmap> imageTextures)
    {
        if (imageTextures.Count == 0)
            throw new ArgumentException("There is no picture to compress.");
        var picture = GetTextureCopy(imageTextures[0]);
        return Finish(
            new WebRequest("POST", from.Settings.CompressionHost + "shrink/")
            {
                Certificate = Check,
                MakeBody = () => Backend.Upload.Encode(picture, ImageType.JPG),
                BodyText = $"image/jpg {picture.PixelSize}",
            },
            None.With("Authorization", "Basic " + from.Settings.CompressionCredential).With("Content-Type", "text/plain"),
            Tail.None
        );
    }

    public WebRequest prepareGetReferalValidation()
    {
        Json Party(string value, string scheme, string name, string desc, string status) =>
            Tree(
                ("id[0].value", value),
                ("id[0].schemeName", scheme),
                ("id[0].schemeAgencyName", "Korvanet"),
                ("name", name),
                ("desc", desc),
                ("type", "msisdn"),
                ("category[0].value", "msisdn"),
                ("category[0].listHierarchyId", "1"),
                ("status", status),
                ("email.fullAddress", ""),
                ("email.domainName", ""),
                ("email.userName", ""),
                ("email.verified", true)
            );
        const string name = "Registration with Referral Code",
            desc = "New Youth User Registration With Referral Code";
        return Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerInteractionAPI/v2/customerInteraction",
            X("youth", "youth"),
            Tree(
                ("name", name),
                ("desc", desc),
                ("type", "youth_referral"),
                ("category[0].listHierarchyId", "1"),
                ("category[0].listName", ""),
                ("category[0].value", "registration"),
                ("status", "completed"),
                ("details.reason.reasonCode", from.Store.Text(Cons.ReferalCodeReceived)),
                ("details.reason.reasonText", "Referral Code"),
                ("details.subReason[0].subReasonCode", ""),
                ("details.subReason[0].subReasonText", ""),
                ("relatedInteraction", Json.Array()),
                ("roles.initiator", Party(from.Store.Text(Cons.authUserMsisdn), "Initiator Party ID", "Master", "Referral user", "active")),
                ("roles.responder", Party("", "Responder Party ID", "Member", "The user who got referred.", "")),
                ("parts.event[0].name", name),
                ("parts.event[0].desc", desc),
                ("parts.event[0].type", "youth_registration"),
                ("parts.event[0].category[0].listHierarchyId", "1"),
                ("parts.event[0].category[0].listName", ""),
                ("parts.event[0].category[0].value", "referral"),
                ("parts.event[0].status", "completed"),
                ("parts.channel.id[0].value", "youth"),
                ("parts.channel.id[0].schemeName", "Channel ID"),
                ("parts.channel.id[0].schemeAgencyName", "Korvanet"),
                ("parts.channel.name", "Youth"),
                ("parts.channel.desc", "Channel Description"),
                ("parts.channel.type", "digital"),
                ("parts.channel.category[0].value", "mobile"),
                ("parts.channel.category[0].listHierarchyId", "1"),
                ("parts.channel.status", "active")
            )
        );
    }
}
