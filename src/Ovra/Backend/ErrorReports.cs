/*
 * Builds a report from the details of a failed request, masks what may give something away and
 * sends it to one or two receivers in turn.
 */
namespace Ovra.Backend;

/// <summary>Tells of requests that failed, without any secret.</summary>
public sealed class ErrorReports(Func<HttpCollections> http, Transport transport, Settings settings, SecretMask mask)
{
    /// <summary>Reports a failed request to the operator and, once that was accepted, to the developer.</summary>
    public async Task Send(
        string serviceUrl,
        string serviceHeaders,
        string serviceRequestBody,
        string serviceResponse,
        string sceneName,
        string methodType,
        string serviceStatusCode,
        string frontendException
    )
    {
        // Called anew for each receiver, since the two requests differ in toKor alone.
        WebRequest Report(bool toKor) =>
            http()
                .prepareSendErrorDetails(
                    mask.HideContent(serviceUrl),
                    serviceHeaders,
                    mask.HideContent(serviceRequestBody),
                    mask.HideContent(serviceResponse),
                    sceneName,
                    methodType,
                    serviceStatusCode,
                    mask.Hide(frontendException),
                    toKor
                );
        // The second report waits for the first: it goes out after status 200 and if a collector
        // is set. Its own result is not looked at.
        if ((await transport.Send(Report(toKor: true))).Status == 200 && settings.HasErrorCollector)
            await transport.Send(Report(toKor: false));
    }
}
