namespace Ovra.SignIn;

/// <summary>The identity provider has sent the customer back: the code that signs in, and the state it was asked with.</summary>
public sealed record IdentityOpening(string deepLinkParamCode, string deepLinkParamState);
