/*
 * Keeps the host name and client credentials of one environment together, unchanged after
 * construction; a default value skips the constructor and holds nulls.
 */
namespace Ovra.Backend;

/// <summary>One environment of a gateway.</summary>
public readonly struct EnviromentCredentials(string hostName, string client_id, string client_secret, string client_token)
{
    public string hostName { get; } = hostName;
    public string client_id { get; } = client_id;
    public string client_secret { get; } = client_secret;
    public string client_token { get; } = client_token;
}
