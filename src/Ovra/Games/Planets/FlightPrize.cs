using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;

namespace Ovra.Games.Planets;

/// <summary>
/// What a won flight brings: the megabytes that it has found, or twice as many for some credit, but never both. It outlives the
/// screen and the app, so that nobody loses it by leaving.
/// </summary>
public sealed class FlightPrize
{
    public const string Kind = "flight";

    readonly Scene scene;
    readonly Requests requests;
    readonly Claim claim;

    public FlightPrize(Scene scene, Requests requests, string flight, int megabytes)
    {
        this.scene = scene;
        this.requests = requests;
        claim = new(Kind, flight);
        Megabytes = megabytes;
        requests.UnderWay.Keep(Kind, flight, Json.Object(("megabytes", megabytes)));
    }

    public int Megabytes { get; }

    /// <summary>Neither of the two has been ordered or finally refused yet, as far as anybody knows.</summary>
    public bool IsDue { get; private set; } = true;

    /// <summary>
    /// Takes the plain prize; false after a failure, which has been told. It counts once, however often it is claimed. After a
    /// final refusal there is nothing left to claim, and the screen starts over.
    /// </summary>
    /// <param name="again">Claims it once more from the screen.</param>
    public async Task<bool> Claim(Action again)
    {
        IsDue = false;
        var request = requests.Http.prepareTSActivateReward(claim.Id, $"{Megabytes}");
        var order = new Order(claim.Name)
        {
            Claim = claim,
            Blocks = false,
            Resends = true,
            AskAgain = again,
            Repeat = again,
        };
        var result = await requests.Place(scene, request, order, CancellationToken.None);
        var isOver = result.Refusal is { IsFinal: true };
        if (result.Refusal is { } refusal)
        {
            var told = isOver ? order with { AfterRefusal = () => scene.Stage.Reload(), Repeat = null } : order;
            requests.Refused(scene, request, refusal, told.Refusal with { Explains = !scene.IsClosed });
        }
        IsDue = !result.IsDone && !isOver;
        return result.IsDone;
    }

    /// <summary>
    /// Takes twice as much. When nobody can tell whether that went through, the plain prize is claimed like any other: if it is refused,
    /// the double one has arrived.
    /// </summary>
    public async Task<OrderResult> Double(WebRequest request, Order order)
    {
        IsDue = false;
        var result = await requests.Place(scene, request, order, CancellationToken.None);
        IsDue = !result.IsDone;
        if (result.IsDone)
            requests.UnderWay.Forget(Kind, claim.Id);
        else if (scene.IsClosed)
            Leave();
        return result;
    }

    /// <summary>Who leaves without an answer to the offer still gets the plain prize. After a sign-out it would be asked for in another name.</summary>
    public void Leave()
    {
        var isKept = requests.UnderWay.Of(Kind).Any(flight => flight.Id == claim.Id);
        if (IsDue && isKept)
            _ = Claim(Leave);
    }
}
