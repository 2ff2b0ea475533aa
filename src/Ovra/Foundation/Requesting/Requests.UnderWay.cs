using System.Globalization;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;

namespace Ovra.Foundation.Requesting;

// What a closed window must not lose: of an order the customer is told at the next start, what they have won is claimed again.
partial class Requests
{
    const string Ordered = "order";

    /// <summary>So long a backend may be expected to remember a flight or a level.</summary>
    static readonly TimeSpan ClaimLasts = TimeSpan.FromDays(7);

    readonly Dictionary<string, Func<UnderWay.Entry, WebRequest>> claims = [];
    readonly Dictionary<string, Task> claiming = [];
    bool hasStarted;

    public UnderWay UnderWay { get; }

    /// <summary>How something won is claimed again.</summary>
    public void Claims(string kind, Func<UnderWay.Entry, WebRequest> request) => claims[kind] = request;

    /// <summary>On the disk before the order goes out. Its place holds nothing of what was ordered or paid with.</summary>
    async Task<string> Note(Scene scene, Order order)
    {
        var isNoted = order is { OutlivesWindow: true, IsByItself: false, AskAgain: null, Claim: null };
        var id = isNoted ? Guid.NewGuid().ToString("N") : "";
        if (isNoted)
            UnderWay.Keep(
                Ordered,
                id,
                Json.Object(("label", order.SeenAt.Label), ("scene", order.SeenAt.Scene != "" ? order.SeenAt.Scene : scene.Name))
            );
        if (isNoted || order.Claim != null)
            await UnderWay.Saved();
        return id;
    }

    /// <summary>The customer has been told of an order, also when nobody knows how it has ended. What was won stays until it has arrived.</summary>
    void CrossOff(string note, Order order, OrderEnd end, WebReply reply)
    {
        var isTold = end == OrderEnd.Done || stage.Current != null;
        if (note != "" && isTold)
            UnderWay.Forget(Ordered, note);
        if (order.Claim is { } claim && (end == OrderEnd.Done || end == OrderEnd.Refused && reply.IsFinal))
            UnderWay.Forget(claim.Kind, claim.Id);
    }

    /// <summary>Goes on with what the last run of the app has left, once the customer is past the sign-in.</summary>
    void GoOn(Scene scene)
    {
        if (hasStarted || scene.Name is SceneNames.SignIn or SceneNames.PINverification)
            return;
        hasStarted = true;
        foreach (var kind in claims.Keys)
            _ = ClaimAgain(kind);
        TellOfNext(new(UnderWay.Of(Ordered)));
    }

    /// <summary>
    /// Sends again, unseen, what has been won and is not known to have arrived. A game waits for it before it starts anew: its backend
    /// may know only the last one.
    /// </summary>
    public Task ClaimAgain(string kind) =>
        claiming.GetValueOrDefault(kind) is { IsCompleted: false } running ? running : claiming[kind] = ClaimAll(kind);

    async Task ClaimAll(string kind)
    {
        var customer = session.Customer;
        foreach (var entry in UnderWay.Of(kind))
        {
            if (stage.Current is not { } scene || customer != session.Customer)
                return;
            if (stage.Time.GetUtcNow() - entry.Since > ClaimLasts)
                UnderWay.Forget(kind, entry.Id);
            else
                await Place(scene, claims[kind](entry), Order.Unseen(new(kind, entry.Id)), CancellationToken.None);
        }
    }

    void TellOfNext(Queue<UnderWay.Entry> orders)
    {
        if (!orders.TryDequeue(out var order))
            return;
        UnderWay.Forget(Ordered, order.Id);
        var ordered = TimeZoneInfo.ConvertTime(order.Since, stage.Time.LocalTimeZone);
        string Written(string format) => ordered.ToString(format, CultureInfo.InvariantCulture);
        string button = order.Content["label"];
        OrderPanel.Ask(
            ownTexts["order_unknown_title"],
            $"{ownTexts.Fill("order_ordered_at", Written("dd/MM/yyyy"), Written("HH:mm"))} {ownTexts["order_unknown_text"]}",
            ownTexts[button],
            () =>
            {
                stage.Load(order.Content["scene"]);
                TellOfNext(orders);
            },
            ownTexts["order_later"],
            () => TellOfNext(orders)
        );
    }
}
