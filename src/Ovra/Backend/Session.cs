using Ovra.Platform;

namespace Ovra.Backend;

/// <summary>
/// Who is signed in. Services that hold a customer's data let go of it at <see cref="SignedOut"/>.
/// </summary>
public sealed class Session(PreferenceStore store)
{
    const string NameBelongsTo = "localProfileFirstNameOwner";

    /// <summary>Raised after the customer's keys have been deleted.</summary>
    public event Action? SignedOut;

    /// <summary>Changes with each sign-out, so that a late reply can tell whose it was.</summary>
    public int Number { get; private set; }

    public bool IsSignedIn => store.Text(Cons.loggedInUserKorAccessToken) != "";

    /// <summary>The customer's own log-out: nothing stays.</summary>
    public void SignOut()
    {
        store.DeleteAll();
        Ended();
    }

    /// <summary>The identity service no longer knows this session. The texts, the first name and the rating dates stay.</summary>
    public void ForcedSignOut()
    {
        var owner = Owner(store.Text(Cons.authUserMsisdn));
        List<string> kept = [Cons.localProfileFirstName, Cons.splashSaveJsonResponse];
        if (store.Text(Cons.RatingfirstTimeIndicator) != "")
            kept.AddRange([Cons.RatingfirstTimeIndicator, Cons.RatingCounterStartDate, Cons.RatingCounterEndDate]);
        store.DeleteAll(but: kept);
        store.Change(keys =>
        {
            keys[NameBelongsTo] = owner;
            if (kept.Contains(Cons.RatingfirstTimeIndicator))
                keys[Cons.RatingfirstTimeIndicator] = "notFirstTimeIndicator";
        });
        Ended();
    }

    /// <summary>Writes the keys of a new session in one step. A first name kept from another number goes.</summary>
    public void SignIn(Action<IDictionary<string, string>> keys)
    {
        store.Change(all =>
        {
            keys(all);
            all.TryGetValue(Cons.authUserMsisdn, out var number);
            if (all.Remove(NameBelongsTo, out var owner) && owner != Owner(number ?? ""))
                all.Remove(Cons.localProfileFirstName);
        });
        store.Save();
    }

    void Ended()
    {
        Number++;
        SignedOut?.Invoke();
    }

    static string Owner(string number) =>
        Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(number)));
}
