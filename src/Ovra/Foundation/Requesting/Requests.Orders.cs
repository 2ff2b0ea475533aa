using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Panels;

namespace Ovra.Foundation.Requesting;

// The one road of every order. It outlives the scene, and decides alone what an answer means.
partial class Requests
{
    /// <summary>An order that has been placed, until the customer sees how it has ended.</summary>
    sealed record Placed(Scene By, Task<OrderResult> Result);

    readonly Dictionary<string, Placed> placed = [];

    /// <summary>Tells of an order that may have gone through, or has not been carried out.</summary>
    public Prompt OrderPanel { get; } = new();

    /// <summary>
    /// Sends an order once, however often it is tapped, and however it ends. What is left to the asker is a success, and a
    /// refusal to be explained.
    /// </summary>
    /// <param name="closed">Ends the waiting, not the order. What has come of it but success is told on whatever screen is open then.</param>
    public async Task<OrderResult> Place(Scene scene, WebRequest request, Order order, CancellationToken closed)
    {
        var name = $"{session.Customer} {order.Name}";
        if (placed.TryGetValue(name, out var before) && before.By == scene)
            return new(OrderEnd.Repeated, WebReply.Failed("ordered already"));
        using var blocking = order.Blocks ? Loading.Show(order.Waiting) : null;
        if (before is not { Result.IsCompleted: false })
        {
            before = new(scene, Carry(scene, request, order));
            placed[name] = before;
            _ = Forget(name, before);
        }
        try
        {
            return await before.Result.WaitAsync(closed);
        }
        catch (OperationCanceledException)
        {
            _ = TellWhoHasLeft(before.Result, request, order);
            throw;
        }
    }

    async Task TellWhoHasLeft(Task<OrderResult> result, WebRequest request, Order order)
    {
        if ((await result).Refusal is { } refusal && !order.IsByItself && stage.Current is { } scene)
            Refused(scene, request, refusal, order.Refusal with { AfterRefusal = Handling.OnlyClose, Repeat = null });
    }

    /// <summary>A second tap finds nothing to order until the end of the first has been drawn.</summary>
    async Task Forget(string name, Placed order)
    {
        await Task.WhenAny(order.Result);
        await stage.Frames.Drawn();
        if (placed.GetValueOrDefault(name) == order)
            placed.Remove(name);
    }

    async Task<OrderResult> Carry(Scene scene, WebRequest request, Order order)
    {
        var customer = session.Customer;
        request.IsOrder = true;
        var note = await Note(scene, order);
        var reply = customer == session.Customer ? await transport.Send(request) : WebReply.Failed("signed out", wasNotSent: true);
        var isExpired = reply.Status == 401 && customer == session.Customer && session.CanRenew(request);
        var isRenewed = isExpired && await session.Renew(request);
        if (isRenewed && order.Resends)
        {
            reply = await transport.Send(request);
            isExpired = false;
        }
        if (customer != session.Customer)
        {
            // Otherwise they have signed out themselves, and the answer was for them.
            if (isExpired && !order.IsByItself)
                TellAtSignIn();
            return new(OrderEnd.NotPlaced, reply);
        }
        var end =
            isExpired || reply.WasNotSent ? OrderEnd.NotPlaced
            : reply.IsDone && order.Brings(reply.Body) ? OrderEnd.Done
            : reply.IsRefusal ? OrderEnd.Refused
            : OrderEnd.Unknown;
        if (end == OrderEnd.Unknown)
        {
            var isRefusal = reply.Status >= 300;
            if (!reply.TransportError && !order.IsCardPayment && !(isRefusal && order.IsRefusalUsual))
                Report(scene, request, reply, isRefusal ? "frontendException:null" : "The reply does not say what has been ordered.");
            TellUnknown(scene, order, reply);
        }
        else if (isExpired && !order.IsByItself)
            OrderPanel.Tell(
                ownTexts["order_expired_title"],
                ownTexts[isRenewed ? "order_expired_text" : "order_unreachable_text"],
                ownTexts["understood"]
            );
        else if (reply.WasNotSent && !order.IsUnseen)
            ExplainFailure(Handling.Stay);
        CrossOff(note, order, end, reply);
        return new(end, reply);
    }

    /// <summary>The sign-in was past renewing, and took the order with it. What is told before that screen opens goes with the former one.</summary>
    void TellAtSignIn()
    {
        if (stage.Current?.Name == RefreshTokenHandler.SignInScene)
            Tell(stage.Current);
        else
            stage.Opened += Tell;

        void Tell(Scene scene)
        {
            stage.Opened -= Tell;
            OrderPanel.Tell(ownTexts["order_expired_title"], ownTexts["order_signed_out_text"], ownTexts["understood"]);
        }
    }

    /// <summary>What came with a success could not be used.</summary>
    internal void Unclear(Scene scene, WebRequest request, WebReply reply, Order order, Exception exception)
    {
        TellUnknown(scene, order with { AskAgain = null }, reply);
        if (!order.IsCardPayment)
            Report(scene, request, reply, exception.Message);
    }

    /// <summary>"Try again" could order it twice, and a screen that stays as it was would be ready to.</summary>
    void TellUnknown(Scene scene, Order order, WebReply reply)
    {
        // It cost nothing, and there is nobody left to ask again.
        if (order.IsByItself || order.AskAgain != null && scene.IsClosed)
            return;
        var title = ownTexts[reply.TransportError ? "order_unknown_title" : "order_unsure_title"];
        // Some backends break down where they mean to refuse, and say why.
        string Text(string key) => $"{reply.Message}\n{ownTexts[key]}".Trim();
        if (order.AskAgain is { } again)
            OrderPanel.Ask(title, Text("order_again_text"), ownTexts["order_again"], again, ownTexts["order_later"]);
        else
            OrderPanel.Ask(
                title,
                Text("order_unknown_text"),
                ownTexts[order.SeenAt.Label],
                Look,
                ownTexts["order_later"],
                order.KeepsTyped ? null : ReadAgain
            );

        void ReadAgain() => stage.Reload();
        void Look()
        {
            if (order.SeenAt.Scene != "")
                stage.Load(order.SeenAt.Scene, order.SeenAt.Opening);
            else if (scene.IsClosed)
                stage.Load(scene.Name);
            else
                ReadAgain();
        }
    }
}
