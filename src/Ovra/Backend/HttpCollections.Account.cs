/*
 * Builds the requests for the customer's account; each method returns a WebRequest and leaves
 * sending it to the caller. A request is put together from an environment, a path, headers from Kn
 * or X and often a body from Tree, whose dotted names with indexes spell out nested JSON. The
 * customer is identified by msisdn in the address or the body. Values inserted into a path are
 * percent-encoded by Address, and changes of consent all end in PatchPrivacyProfile.
 */
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The customer's account: profile, consents, support, invited friends and leaving.</summary>
public sealed partial class HttpCollections
{
    /// <summary>
    /// Nothing is deleted by this request itself: it opens a ticket of type "deleteaccount" with
    /// the customer as related party and the reason as a note. The path is an interpolated text
    /// although nothing is inserted, because a plain text does not convert to Address.
    /// </summary>
    public WebRequest prepareRequestOptOut(string reason) =>
        Post(
            Eu2WorkingEnviroment,
            $"tmf-api/troubleTicket/v4/troubleTicket",
            Kn("youth", "deleteaccount").With("Accept", "application/json"),
            Tree(
                ("description", "Terminate account"),
                ("name", "Terminate account"),
                ("priority", "1"),
                ("severity", "Minor"),
                ("ticketType", "deleteaccount"),
                ("channel.id", "youth"),
                ("relatedParty[0].id", msisdn),
                ("relatedParty[0].role", "subscriber"),
                ("relatedParty[0].@referredType", ""),
                ("note[0].text", reason)
            )
        );

    /// <summary>
    /// JSON Patch is a list of operations, hence the array around a single "replace" and the
    /// content type set in the headers. The picture travels in preferredGivenName, so code that
    /// reads the profile has to look for it there. birthDate is sent as given; the caller brings it
    /// into the form the profile keeps.
    /// </summary>
    public WebRequest prepareRequestUpdateProfile(string firstName, string lastName, string birthDate, string profileImg) =>
        Patch(
            Eu2WorkingEnviroment,
            $"csm-api/customerSystemUserAccountAPI/v2/customerSystemUserAccount/{msisdn}",
            Kn("youth", "updateuser").With("Content-Type", "application/json-patch+json").With("Accept", "application/json"),
            Json.Array([
                Tree(
                    ("op", "replace"),
                    ("path", "$.customerSystemUserAccountAPI"),
                    ("value.desc", "Testing"),
                    ("value.status", "active"),
                    ("value.roles.holder[0].status", "active"),
                    ("value.roles.holder[0].individualName.firstName", firstName),
                    ("value.roles.holder[0].individualName.familyName", lastName),
                    ("value.roles.holder[0].individualName.preferredGivenName", profileImg),
                    ("value.roles.holder[0].birthDate.date", birthDate)
                ),
            ])
        );

    /// <summary>
    /// The customer's words are spread over the tree: subject is category[0].value, message is
    /// desc, and email is parts.customerAccount[0].desc. All three parameters are strings, so
    /// swapped arguments still compile. SupportDesk registers its answer under the same text as
    /// this method's name; keep the two alike when renaming.
    /// </summary>
    public WebRequest prepareRaiseComplaint(string email, string subject, string message)
    {
        // Used whole as the agent's id and the contact address, while domainName takes what
        // follows the last @. "agent@host" gives "host"; without an @ LastIndexOf is -1 and the
        // whole text is taken.
        var mailbox = from.Settings.ComplaintMailbox;
        const string compensation = "You have been granted full compensation for this complaint.";
        return Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerInteractionAPI/v2/customerInteraction?telephoneNumber={msisdn}&count=0&limit=0",
            X("selfcare", "complaints", selectedLanguage).With("X-Application-Version", "3.8.0"),
            Tree(
                ("category[0].listHierarchyId", "0"),
                ("category[0].listName", "Answered Retention"),
                ("category[0].name", "Informational"),
                ("category[0].value", subject),
                ("created.format", "HH24:MI"),
                ("created.value", "14:50"),
                ("desc", message),
                ("details.reason.reasonCode", "3-Medium"),
                ("details.reason.reasonText", ".Cust - Unsatisfied"),
                ("id[0].schemeAgencyName", "Korvanet"),
                ("id[0].schemeID", "KN-3HQHKN"),
                ("id[0].schemeName", "Customer Interaction ID"),
                ("id[0].value", "0641"),
                ("lastModified.format", "HH24:MI"),
                ("lastModified.value", "14:52"),
                ("name", "Reference number: 0641"),
                ("parts.channel.category[0].listHierarchyId", "1"),
                ("parts.channel.category[0].value", "Phone"),
                ("parts.channel.desc", "Mivra"),
                ("parts.channel.id[0].schemeAgencyName", "Korvanet"),
                ("parts.channel.id[0].schemeName", "Channel ID"),
                ("parts.channel.id[0].value", "selfcare"),
                ("parts.channel.name", "Mivra"),
                ("parts.channel.status", "Active"),
                ("parts.channel.type", "digital"),
                ("parts.customerAccount[0].id[0].schemeAgencyName", "Korvanet"),
                ("parts.customerAccount[0].id[0].schemeName", "Party ID"),
                ("parts.customerAccount[0].id[0].value", msisdn),
                ("parts.customerAccount[0].desc", email),
                ("parts.note[0].agentId.value", mailbox),
                ("parts.note[0].content", compensation),
                ("parts.note[0].desc", "Note"),
                ("parts.note[0].id[0].schemeAgencyName", "Korvanet"),
                ("parts.note[0].id[0].schemeName", "Related Party ID"),
                ("parts.note[0].id[0].value", compensation),
                ("parts.note[0].name", "Note"),
                ("parts.note[0].category[0].listHierarchyId", "1"),
                ("parts.note[0].category[0].value", "note"),
                ("parts.note[0].type", "Note"),
                ("relatedParty[0].category[0].listHierarchyId", "1"),
                ("relatedParty[0].category[0].value", "agent"),
                ("relatedParty[0].contactPoint[0].email.domainName", mailbox[(mailbox.LastIndexOf('@') + 1)..]),
                ("relatedParty[0].contactPoint[0].email.emailVerified", true),
                ("relatedParty[0].contactPoint[0].email.fullAddress", mailbox),
                ("relatedParty[0].contactPoint[0].email.userName", "agent.name"),
                ("relatedParty[0].desc", "Write to case owner"),
                ("relatedParty[0].id[0].schemeAgencyName", "Korvanet"),
                ("relatedParty[0].id[0].schemeName", "Related Party ID"),
                ("relatedParty[0].id[0].value", "korvanetagent"),
                ("relatedParty[0].name", "Korvanet Party"),
                ("relatedParty[0].role", "agent"),
                ("relatedParty[0].status", "active"),
                ("relatedParty[0].type", "child"),
                ("status", "Open"),
                ("statusName", "Inspected"),
                ("type", "Complaints"),
                ("typeName", "Click-to-Call"),
                ("validityPeriod.fromDate.date", "14:50"),
                ("validityPeriod.toDate.date", "14:50"),
                ("version", "3-Medium")
            )
        );
    }

    // ---- invited friends

    public WebRequest prepareGetReferralInvitationSchema() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?managerId={msisdn}&categoryId&type&status&limit=0&count=10&channelId=referral",
            X("referral", "referral")
        );

    /// <summary>
    /// Asks for the referral groups the customer is a member of, narrowed by status. The status
    /// goes into the query percent-encoded, so a space or &amp; in it cannot split the address.
    /// </summary>
    public WebRequest prepareGetListCustomGroup(string status) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/customerGroupAPI/customerGroup?memberId={msisdn}&type=referral&limit=0&count=10&status={status}",
            X("youth", "referral")
        );

    /// <summary>
    /// A POST in spite of its name, because the service is asked to generate a code and not to look
    /// one up. The requestor's id is the one value that changes between customers.
    /// </summary>
    public WebRequest prepareGetReferalCode() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/securityTokenAPI/v2/generateSecurityToken",
            X("youth", "referral"),
            Tree(
                ("name", "Youth Referral Code"),
                ("desc", "Youth Referral Code"),
                ("type", "token"),
                ("category[0].value", "referral"),
                ("category[0].listHierarchyId", "Korvanet"),
                ("roles.requestor.id[0].value", msisdn),
                ("roles.requestor.id[0].schemeName", "Requestor ID"),
                ("roles.requestor.id[0].schemeAgencyName", "Korvanet"),
                ("roles.requestor.name", ""),
                ("roles.requestor.desc", ""),
                ("roles.requestor.type", ""),
                ("roles.requestor.category[0].value", ""),
                ("roles.requestor.category[0].listHierarchyId", "Korvanet"),
                ("roles.requestor.status", "")
            )
        );

    // ---- consents: the whole privacy profile goes back for each change

    public WebRequest prepareGetContactPreferncesAndDataPermissions() =>
        Quietly(
            Get(
                ApiKNZTWorkingEnviroment,
                $"auth/customerPrivacyProfileAPI/v2/customerPrivacyProfile?channelId=selfcare&offset=0&count=10&partyId={msisdn}",
                X("selfcare", "mivra").With("Cache-Control", "no-cache")
            )
        );

    /// <summary>
    /// PrivacyProfile writes the body with this one preference in it. ppid goes into both the body
    /// and the path, so both name the same profile. This is the one change that asks for the brief
    /// form; the two below pass false.
    /// </summary>
    public WebRequest prepareUpdateContactPreferences(string ppid, string prefernceId, string preferenceValue) =>
        PatchPrivacyProfile(ppid, new PrivacyProfile(msisdn, brief: true).OnePreference(ppid, prefernceId, preferenceValue));

    public WebRequest prepareUpdateDataPermissions(string ppid, string dataPermissionsId, string dataPermissionsValue) =>
        PatchPrivacyProfile(ppid, new PrivacyProfile(msisdn, brief: false).OnePermission(ppid, dataPermissionsId, dataPermissionsValue));

    /// <summary>
    /// Takes no id and no value, since EverythingOn covers preferences and permissions in one
    /// request.
    /// </summary>
    public WebRequest prepareUpdateAllContactPreferencesAndDataPermissions(string ppid) =>
        PatchPrivacyProfile(ppid, new PrivacyProfile(msisdn, brief: false).EverythingOn(ppid));

    /// <summary>
    /// The shared end of the three changes above, so their address and headers stay alike. ppid
    /// fills one path segment: "a/b" would be sent as "a%2Fb". It must not be empty, because the
    /// address would then end in a slash and name no profile. The third argument of X is fixed to
    /// "al" here, whereas prepareRaiseComplaint passes selectedLanguage.
    /// </summary>
    WebRequest PatchPrivacyProfile(string ppid, Json profile) =>
        Patch(
            ApiKNZTWorkingEnviroment,
            $"auth/customerPrivacyProfileAPI/v2/customerPrivacyProfile/{ppid}",
            X("selfcare", "mivra", "al").With("Cache-Control", "no-cache"),
            profile
        );
}
