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
        if ((await result).Refusal is { } refusal && stage.Current is { } scene)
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
        var reply = await transport.Send(request);
        var isExpired = reply.Status == 401 && customer == session.Customer && session.CanRenew(request);
        if (isExpired && await session.Renew(request) && order.Resends)
        {
            reply = await transport.Send(request);
            isExpired = false;
        }
        // Somebody has signed out meanwhile: the answer was for them.
        if (customer != session.Customer)
            return new(OrderEnd.NotPlaced, reply);
        if (isExpired && !order.IsByItself)
            OrderPanel.Tell(ownTexts["order_expired_title"], ownTexts["order_expired_text"], ownTexts["understood"]);
        else if (reply.WasNotSent)
            ExplainFailure(Handling.Stay);
        else if (reply.IsSuccess && order.Brings(reply.Body))
            return new(OrderEnd.Done, reply);
        else if (order.IsRefusedBy(reply))
            return new(OrderEnd.Refused, reply);
        else
        {
            if (!reply.TransportError && !order.IsCardPayment)
                Report(scene, request, reply, reply.IsSuccess ? "The reply does not say what has been ordered." : "frontendException:null");
            TellUnknown(scene, order);
            return new(OrderEnd.Unknown, reply);
        }
        return new(OrderEnd.NotPlaced, reply);
    }

    /// <summary>What came with a success could not be used.</summary>
    internal void Unclear(Scene scene, WebRequest request, WebReply reply, Order order, Exception exception)
    {
        TellUnknown(scene, order with { AskAgain = null });
        if (!order.IsCardPayment)
            Report(scene, request, reply, exception.Message);
    }

    /// <summary>"Try again" could order it twice, and a screen that stays as it was would be ready to.</summary>
    void TellUnknown(Scene scene, Order order)
    {
        // It cost nothing, and there is nobody left to ask again.
        if (order.IsByItself || order.AskAgain != null && scene.IsClosed)
            return;
        var title = ownTexts["order_unknown_title"];
        if (order.AskAgain is { } again)
            OrderPanel.Ask(title, ownTexts["order_again_text"], ownTexts["order_again"], again, ownTexts["order_later"]);
        else
            OrderPanel.Ask(title, ownTexts["order_unknown_text"], ownTexts[order.SeenAt.Label], Look, ownTexts["order_later"], ReadAgain);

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
