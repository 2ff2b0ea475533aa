using Ovra.Engine;

namespace Ovra.Backend;

public sealed partial class HttpCollections
{
    /// <summary>The customer's consents as the privacy service takes them back.</summary>
    /// <param name="brief">Leaves out the members without a value; otherwise they are null.</param>
    sealed class PrivacyProfile(string msisdn, bool brief)
    {
        readonly Json unused = brief ? Json.Missing : Json.Null;

        public Json OnePreference(string ppid, string id, string value) =>
            Profile(
                ppid,
                "Cat12",
                Period("2015-05-15-06:00", "2015-06-15-06:00"),
                "2016-01-01T00:00:00Z",
                Json.Array([Preference(id, "language", "The language for the subscriber", "", "", value)]),
                Json.Missing
            );

        public Json OnePermission(string ppid, string id, string value) =>
            Profile(
                ppid,
                "category",
                Period(Json.Null, "2018-10-22:19:08:35"),
                "2018-10-22:19:08:35",
                Json.Null,
                Json.Array([
                    Permission(
                        id,
                        "Te dhena te rrjetit dhe te trafikut",
                        "Mbledhja e te dhenave te rrjetit dhe trafikut nga aparati yt, na mundeson te permiresojme menyren si se funksionon rrjeti yne, te optimizojme sherbimet qe  ofrojme dhe te sigurojme qe komunikimet tona jane te pershtatshme dhe te personalizuara.",
                        value,
                        "2018-10-22T19:08:35Z"
                    ),
                ])
            );

        public Json EverythingOn(string ppid)
        {
            Json On(string id, string name, string desc) => Preference(id, name, desc, "preference", id, "on");
            return Profile(
                ppid,
                "Cat12",
                Period("2015-05-15:06:00:00", "2018-12-05:11:37:59"),
                "2018-12-05:11:37:59",
                Json.Array(
                    On("mail", "Mail", "The preference to receive or not emails"),
                    On("email", "Email", "The preference to receive or not emails"),
                    On("telephone", "Phone call", "The permission to make and manage phone calls en"),
                    On("SMS", "Messaging", "The preference to receive or not SMS en"),
                    On("push notification", "Push Notification", "The preference to receive or not Push notifications en")
                ),
                Json.Array(
                    Permission(
                        "networkdataandtraffic",
                        "Network data and traffic data",
                        "By collecting network data and data traffic from devices , we can improve how our network is performing, optimise the services we offer to you and ensure our communication are relevant and tailored.",
                        "on",
                        "2018-12-05T11:38:24Z"
                    ),
                    Permission(
                        "location",
                        "Location on our network",
                        "By identifying your location on our network we can make recommendations for offers and services in your area, that you might find interesting. It also helps us to optimise your experience as our customer.",
                        "on",
                        "2018-12-05T11:38:25Z"
                    ),
                    Permission(
                        "anonymousdatasharing",
                        "Anonymous data Sharing with third parties",
                        "By sharing anonymous aggregated data, for example, insights into movement and usage patterns, with selected partners, we help them to make more informed decisions.",
                        "on",
                        "2018-12-05T11:38:27Z"
                    ),
                    Permission(
                        "billingandaccountinformation",
                        "Billing and account information",
                        "By understanding how you use our products and services we can improve your\noverall experience and send you relevant offers tailored just for you.\n",
                        "on",
                        "2018-12-05T11:38:28Z"
                    ),
                    Permission(
                        "thirdpartyoffers",
                        "Third party offers",
                        "Occasionally we would like to inform you about offers from one of our selected\npartners, if we think they would be of interest to you\n",
                        "on",
                        "2018-12-05T11:38:29Z"
                    )
                )
            );
        }

        Json Profile(string ppid, string category, Json validity, string lastActivity, Json preferences, Json permissions) =>
            Tree(
                ("_links", unused),
                ("id", Id(ppid, "Customer Privacy Profile id")),
                ("name", "Customer Privacy Profile One"),
                ("desc", "The Customer Privacy Profile details"),
                ("type", brief ? "Consumer" : "Costumer"),
                ("category", Category(category, "Customer Privacy Profile category Code")),
                ("status", "Active"),
                ("version", "v1"),
                ("created", Moment("2016-01-01T00:00:00Z")),
                ("createdBy", Reference("Agent1", unused)),
                ("lastModified", Moment("2016-01-01T00:00:00Z")),
                ("lastModifiedBy", Reference("Agent2", brief ? "Last Mdiofied Agent" : "Last Modified Agent")),
                ("validityPeriod", validity),
                ("lastActivityDate", Moment(lastActivity)),
                ("details", unused),
                ("relatedProfile", unused),
                ("relatedParty", unused),
                ("parts.party", unused),
                ("parts.partyPreference.preferenceRule", unused),
                ("parts.partyPreference.partyPreference", preferences),
                ("parts.partyPreference._links", unused),
                ("parts.partyPermission", brief ? Json.Missing : Permissions(permissions)),
                ("parts.customerAccount", unused),
                ("parts.contactPeople", unused),
                ("parts.subscription", unused),
                ("parts.billingAccount", unused),
                (
                    "parts.channel",
                    Tree(
                        ("id", Id("selfcare", "Channel Id")),
                        ("name", "Channel Sample"),
                        ("desc", "Channel Sample"),
                        ("type", brief ? "Some Type" : "Some type"),
                        ("category", Category(category, "Channel Category Code")),
                        ("status", "Active"),
                        ("_links", unused)
                    )
                ),
                ("parts.attachment", unused)
            );

        Json Preference(string id, string name, string desc, string type, string category, string value) =>
            Tree(
                ("id", Id(id, "Party Preference id")),
                ("name", name),
                ("desc", desc),
                ("type", type),
                ("category", Category(category, "Party Preference category Code")),
                ("status", value),
                ("details", unused),
                ("value", value),
                ("user", User()),
                ("subscribedService", unused),
                ("preferenceSubtype", unused),
                ("channel", unused),
                ("_links", unused)
            );

        Json Permissions(Json permissions) =>
            Tree(
                ("id", unused),
                ("name", unused),
                ("desc", unused),
                ("type", unused),
                ("category", unused),
                ("status", unused),
                ("permissionRule", unused),
                ("permission.partyPermission", permissions)
            );

        Json Permission(string id, string name, string desc, string value, string modified) =>
            Tree(
                ("id", Id(id, "Party Permission id")),
                ("name", name),
                ("desc", desc),
                ("type", "permission"),
                ("category", Category(id, "Party Permission category Code")),
                ("status", value),
                ("details", unused),
                ("user", User()),
                ("subscribedService", unused),
                ("lastModified", Moment(modified)),
                ("channel", unused),
                ("_links", unused)
            );

        Json User() =>
            Tree(
                ("id", Id(msisdn, "User id")),
                ("name", unused),
                ("desc", unused),
                ("type", brief ? "prepaid/postpaid" : "COSPPlimo"),
                ("category", Category(brief ? "tariffplan" : "KNPlimo", "User category Code")),
                ("status", brief ? "inactive" : "active"),
                ("_links", unused)
            );

        Json Id(string value, string scheme) => Json.Array([Reference(value, scheme)]);

        Json Reference(string value, Json scheme) =>
            Json.Object(("value", value), ("schemeID", unused), ("schemeName", scheme), ("schemeAgencyName", "Korvanet"));

        static Json Category(string value, string list) => Json.Array([Json.Object(("value", value), ("listHierarchyId", list))]);

        Json Moment(string value) => Json.Object(("value", value), ("format", unused));

        Json Period(Json start, Json end) =>
            Tree(("fromDate.dateString", unused), ("fromDate.date", start), ("toDate.dateString", unused), ("toDate.date", end));
    }
}
