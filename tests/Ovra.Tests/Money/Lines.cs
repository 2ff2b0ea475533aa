using Ovra.Operator;

namespace Ovra.Tests.Money;

static class Lines
{
    /// <summary>What a browser gets from one of the operator's pages after sending a form to it, redirects followed.</summary>
    public static async Task<(string Address, string Page)> Browse(this TestApp app, string address, string? form = null)
    {
        var answer = (
            await app.Operator.Ask(
                Server.From(
                    form == null ? "GET" : "POST",
                    new Uri(app.Operator.Address, address).PathAndQuery,
                    new Dictionary<string, string>(),
                    System.Text.Encoding.UTF8.GetBytes(form ?? "")
                )
            )
        )!;
        return answer.Status == 303
            ? await app.Browse(answer.Headers["Location"])
            : (address, System.Text.Encoding.UTF8.GetString(answer.Body));
    }

    public static string Value(this Uri address, string name) => System.Web.HttpUtility.ParseQueryString(address.Query)[name] ?? "";
}
