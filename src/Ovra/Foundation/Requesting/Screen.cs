using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;

namespace Ovra.Foundation.Requesting;

/// <summary>An area of a screen that asks backends.</summary>
public abstract partial class Screen(Scene scene, Requests requests) : Controller(scene)
{
    readonly AsyncLocal<Exchange> last = new();

    protected Requests Requests => requests;

    /// <summary>A new request factory, for one request.</summary>
    protected HttpCollections Http => requests.Http;

    /// <summary>Something that it cannot do without did not come. With the error panel put away, it still offers another try.</summary>
    [ObservableProperty]
    public partial bool HasFailed { get; protected set; }

    /// <summary>That other try. Unless an area can do it alone, the whole screen is read afresh.</summary>
    [RelayCommand]
    public virtual void ReadAgain() => Scene.Stage.Reload();

    /// <summary>
    /// Asks a backend and returns the body of its answer. Null means that there is nothing left to do: whatever went wrong has
    /// been shown, reported or is being mended.
    /// </summary>
    protected async Task<Json?> Ask(WebRequest request, Handling? handling = null)
    {
        handling ??= Handling.Usual;
        if (await Succeed(request, handling) is not { } reply)
            return null;
        if (reply.Body.Exists)
            return reply.Body;
        requests.Unreadable(Scene, request, reply, handling);
        return null;
    }

    /// <summary>The same for what the screen cannot do without.</summary>
    protected async Task<Json?> Read(WebRequest request, Handling? handling = null)
    {
        var body = await Ask(request, handling);
        HasFailed |= body == null;
        return body;
    }

    /// <summary>
    /// The same for what a backend only has to take. True when it has: the status says so, whatever became of the rest of the
    /// answer.
    /// </summary>
    protected async Task<bool> Tell(WebRequest request, Handling? handling = null) =>
        await Succeed(request, handling ?? Handling.Usual) != null;

    /// <summary>The same with that answer, for what it may add to a success.</summary>
    protected async Task<WebReply?> Succeed(WebRequest request, Handling handling)
    {
        if (await Try(request, handling) is not { } reply)
            return null;
        if (reply.IsSuccess)
            return reply;
        // A 401 that a new sign-in would not mend has nothing to say to a customer.
        var saysNothing = reply.Status == 401 && !reply.TokenExpired && handling.Renews == Renewal.OnInvalidToken;
        if (!saysNothing)
            requests.Refused(Scene, request, reply, handling);
        return null;
    }

    /// <summary>The same for a screen that treats refusals itself: every answer but an expired sign-in comes back.</summary>
    protected async Task<WebReply?> Try(WebRequest request, Handling? handling = null)
    {
        handling ??= Handling.Usual;
        var reply = await requests.Try(Scene, request, handling, Closed);
        if (reply != null && last.Value is { } exchange)
        {
            exchange.Request = request;
            exchange.Reply = reply;
            exchange.Handling = handling;
            exchange.Order = null;
        }
        return reply;
    }

    /// <summary>
    /// Orders something and returns what came with the success, which may be nothing. Null means that there is nothing left to do:
    /// the customer knows how it has ended.
    /// </summary>
    protected async Task<Json?> Place(WebRequest request, Order order)
    {
        var result = await TryPlace(request, order);
        if (result.Refusal is { } refusal)
            Refused(request, refusal, order);
        return result.IsDone ? result.Body : null;
    }

    /// <summary>The same for a screen that treats refusals itself. Everything else that is no success has been told.</summary>
    protected async Task<OrderResult> TryPlace(WebRequest request, Order order)
    {
        var result = await requests.Place(Scene, request, order, Closed);
        if (last.Value is { } exchange)
        {
            exchange.Request = request;
            exchange.Reply = result.Reply;
            exchange.Order = result.IsDone ? order : null;
        }
        return result;
    }

    /// <summary>Explains and reports that an order was refused.</summary>
    protected void Refused(WebRequest request, WebReply reply, Order order) => requests.Refused(Scene, request, reply, order.Refusal);

    /// <summary>What a refusal says, for a screen that shows it elsewhere than in the error panel.</summary>
    protected string Reason(WebReply refusal) => requests.ErrorPanel.Explained(refusal.Message);

    /// <summary>For a panel that comes by itself: below the news of an order nobody would see it, but the keys would go to it.</summary>
    protected async Task UntilOrderIsRead()
    {
        while (requests.OrderPanel.IsOpen)
            await Wait(0.5);
    }

    /// <summary>Reads the screen again after a while, as after a purchase.</summary>
    protected void reloadSceneForSeconds(int seconds) => RunTaskAfterDelay(seconds, () => Scene.Stage.Reload());

    /// <summary>Explains and reports a refusal that the screen has no treatment of its own for.</summary>
    protected void Refused(WebRequest request, WebReply reply, Handling? handling = null) =>
        requests.Refused(Scene, request, reply, handling ?? Handling.Usual);

    /// <summary>When a reply cannot be handled, the customer sees the general error and the reply is reported.</summary>
    protected override Task Run(Func<Task> work) =>
        base.Run(async () =>
        {
            var exchange = last.Value = new Exchange();
            try
            {
                await work();
            }
            catch (Exception e) when (e is not OperationCanceledException && exchange is { Request: { } request, Reply: { } reply })
            {
                if (exchange.Order is { } order)
                    requests.Unclear(Scene, request, reply, order, e);
                else
                    requests.Broken(Scene, request, reply, exchange.Handling, e);
                Scene.Stage.Report(e);
            }
            // What the customer has pressed lacks something that its request needs: nothing goes out, and they are told.
            catch (ArgumentException e) when (exchange.Request == null)
            {
                requests.ErrorPanel.General(Handling.OnlyClose);
                Scene.Stage.Report(e);
            }
        });

    sealed class Exchange
    {
        public WebRequest? Request;
        public WebReply? Reply;
        public Handling Handling = Handling.Usual;

        /// <summary>The reply told of its success.</summary>
        public Order? Order;
    }
}
