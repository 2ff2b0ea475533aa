using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Panels;

namespace Ovra.Foundation.Requesting;

// Pictures take minutes on a slow line. So the customer may go on meanwhile, here or on another screen.
partial class Requests
{
    /// <summary>Tells of photos that got lost. Not the panel of orders: whatever that says must not go unread.</summary>
    public Prompt UploadPanel { get; } = new();

    /// <summary>An upload that nobody has waited for has ended.</summary>
    WebReply? Finish(Scene scene, WebRequest request, WebReply reply, Handling handling, CancellationToken closed)
    {
        if (!reply.IsSuccess)
            TellLost(scene, request, reply, handling, closed);
        else if (closed.IsCancellationRequested)
            handling.ArrivedLater?.Invoke();
        closed.ThrowIfCancellationRequested();
        return reply.IsSuccess ? reply : null;
    }

    void TellLost(Scene scene, WebRequest request, WebReply reply, Handling handling, CancellationToken closed)
    {
        if (!reply.TransportError)
            Report(scene, request, reply);
        // Who has given up signing in has nothing to send any more.
        if (stage.Current?.Name == RefreshTokenHandler.SignInScene)
            return;
        var title = ownTexts["upload_lost_title"];
        var reason = reply.Message != "" ? reply.Message : ownTexts["upload_lost_text"];
        // A form that is still there has its own button for it.
        var again = closed.IsCancellationRequested ? SendAgain : handling.TryAgain;
        if (reply.IsFinal || again == null || again == Handling.OnlyClose)
            UploadPanel.Tell(title, reason, ownTexts["understood"]);
        else
            UploadPanel.Ask(title, reason, ownTexts["upload_again"], again, ownTexts["order_later"]);

        void SendAgain() => _ = Try(scene, request, handling with { Left = null }, closed);
    }
}
