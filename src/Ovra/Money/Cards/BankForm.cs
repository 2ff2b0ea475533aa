namespace Ovra.Money.Cards;

/// <summary>What one of the app's payment pages posts, and where to. The token is a secret: this is no record, which would print it.</summary>
sealed class BankForm(string address, string jwt)
{
    readonly Uri? target = Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri : null;

    /// <summary>As with every request: over TLS, or to this machine.</summary>
    public bool IsSafe => target is { Scheme: "https" } or { Scheme: "http", IsLoopback: true };

    public string Query => $"?URL={Uri.EscapeDataString(address)}&JWT={Uri.EscapeDataString(jwt)}";

    /// <summary>The page is of the site that the form is posted to.</summary>
    public bool IsAt(Uri page) =>
        Uri.Compare(page, target, UriComponents.SchemeAndServer, UriFormat.SafeUnescaped, StringComparison.OrdinalIgnoreCase) == 0;
}
