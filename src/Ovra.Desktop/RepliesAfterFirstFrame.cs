namespace Ovra.Desktop;

/// <summary>
/// Requests leave at once, but their replies wait until the window shows a screen. Those of an operator close by would
/// otherwise keep it empty until everything they bring has been laid out.
/// </summary>
sealed class RepliesAfterFirstFrame(HttpMessageHandler network, Task firstFrame) : DelegatingHandler(network)
{
    // A window that opens minimised draws nothing.
    readonly Task over = Task.WhenAny(firstFrame, Task.Delay(250));

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var reply = await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        await over.ConfigureAwait(false);
        return reply;
    }
}
