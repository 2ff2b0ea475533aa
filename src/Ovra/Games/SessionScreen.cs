using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.Games;

/// <summary>
/// A screen with something under way that ends with it: a flight, a level of the quiz. A failure that may pass must not cost that,
/// so the panel's button asks the same again. After a final refusal the backend knows it otherwise than the screen does, and the
/// button starts over.
/// </summary>
public abstract class SessionScreen(Scene scene, Requests requests) : Screen(scene, requests)
{
    /// <summary>An expired sign-in must not have the screen read again either.</summary>
    protected static Handling InSession { get; } = new() { Renews = Renewal.OnEvery401, Resends = true };

    /// <summary>What an earlier one has won must arrive before the next begins: the backend may know only the last.</summary>
    protected async Task Settle(string kind)
    {
        using var blocking = Requests.Loading.Show(canBeLeft: true);
        await Requests.ClaimAgain(kind).WaitAsync(Closed);
    }

    protected async Task<Json?> Ask(WebRequest request, Handling handling, Action again)
    {
        handling = handling with { TryAgain = again };
        return await Try(request, handling) is { } reply ? Take(request, reply, handling) : null;
    }

    /// <summary>What an answer brings; null once it has been explained why that is nothing.</summary>
    protected Json? Take(WebRequest request, WebReply reply, Handling handling)
    {
        if (!reply.IsSuccess)
            Refused(request, reply, reply.IsFinal ? handling with { AfterRefusal = ReadAgain } : handling);
        else if (reply.Body.Exists)
            return reply.Body;
        else
            Requests.Unreadable(Scene, request, reply, handling);
        return null;
    }

    /// <summary>The same for what is won. It costs nothing and names the session, so that it counts once however often it is asked for.</summary>
    protected async Task<Json?> Place(WebRequest request, Order order, Action again)
    {
        order = order with { Resends = true, AskAgain = again };
        var result = await TryPlace(request, order);
        if (result.Refusal is { } refusal)
            Refused(request, refusal, refusal.IsFinal ? order with { AfterRefusal = ReadAgain } : order with { Repeat = again });
        return result.IsDone ? result.Body : null;
    }
}
