using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>Token refresh and error reports.</summary>
public sealed partial class HttpCollections
{
    public WebRequest prepareIDAASRefreshToken(string refreshToken) =>
        Form(
            ApiKNZTLiveEnviroment.hostName,
            $"OAuth2/v2/token",
            None.With("kn-source", "ovra"),
            Tail.None,
            ("grant_type", "refresh_token"),
            ("refresh_token", refreshToken)
        );

    /// <param name="sendErrorToKor">True for the operator's collector; the developer's gets no token.</param>
    public WebRequest prepareSendErrorDetails(
        string serviceUrl,
        string serviceHeaders,
        string serviceRequestBody,
        string serviceResponse,
        string sceneName,
        string methodType,
        string serviceStatusCode,
        string frontendException,
        bool sendErrorToKor
    )
    {
        const string fixedDate = "2019-SEP-19 10:15:33";
        var reason = Json.Object(("subReasonCode", "Header Key"), ("subReasonText", "Header Value"));
        var report = Tree(
            ("_links[0].self.href", serviceUrl),
            ("desc", frontendException),
            ("type", "error"),
            ("id[0].value", "1.4.4"),
            ("category[0].listHierarchyId", "1"),
            ("category[0].listName", "Customer Interaction List Name"),
            ("category[0].value", "token"),
            ("validityPeriod.fromDate.date", time),
            ("details.subReason", Json.Array(reason, reason, reason)),
            ("roles.agent", Json.Null),
            ("roles.initiator.id[0].value", msisdn),
            ("roles.initiator.id[0].schemeName", "Initiator Party ID"),
            ("roles.initiator.id[0].schemeAgencyName", "Korvanet"),
            ("roles.responder.id[0].value", "trest"),
            ("roles.responder.id[0].schemeID", Json.Null),
            ("roles.responder.id[0].schemeName", "Responder Party ID"),
            ("roles.responder.id[0].schemeAgencyName", "Korvanet"),
            ("roles.responder.name", "Member"),
            ("roles.responder.desc", "The user who got referred."),
            ("roles.responder.type", "msisdn"),
            ("roles.responder.category[0].value", "msisdn"),
            ("roles.responder.category[0].listHierarchyId", "1"),
            ("roles.responder.status", ""),
            ("roles.responder._links", Json.Null),
            ("parts.activity[0].name", sceneName),
            ("parts.activity[0].type", methodType),
            ("parts.activity[0].status", serviceStatusCode),
            ("parts.event[0].id[0].value", "1"),
            ("parts.event[0].id[0].schemeName", "Request"),
            ("parts.event[0].desc", serviceRequestBody),
            ("parts.event[0].status", "Active"),
            ("parts.event[0].validityPeriod.fromDate.date", fixedDate),
            ("parts.event[1].id[0].value", "2"),
            ("parts.event[1].id[0].schemeName", "Response"),
            ("parts.event[1].desc", serviceResponse),
            ("parts.event[1].validityPeriod.fromDate.date", fixedDate)
        );
        var (host, headers) = sendErrorToKor
            ? (
                ApiKNZTWorkingEnviroment.hostName + "auth/customerInteractionAPI/v2/customerInteraction",
                Bearer(ApiKNZTWorkingEnviroment.client_token)
            )
            : (from.Settings.ErrorCollectorHost + "ovra/error_journey.php", None);
        return Request(
            "POST",
            host,
            $"",
            headers.With("X-Source-System", "youth").With("X-Source-Operator", "error"),
            report.Write(),
            Tail.Language | Tail.ContentType
        );
    }
}
