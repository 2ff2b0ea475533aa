using System.Web;
using Ovra.Backend;

namespace Ovra.Foundation.Links;

/// <summary>A link into the app, taken apart.</summary>
public sealed class Link
{
    Link(string text, string path)
    {
        Text = text;
        Path = path;
        Segments = path.Split('?')[0].Split('/');
    }

    /// <summary>The link as it came, without blanks around it.</summary>
    public string Text { get; }

    /// <summary>What follows the app's scheme or address, with the query.</summary>
    public string Path { get; }

    /// <summary>The parts of the path, without the query.</summary>
    public string[] Segments { get; }
    public string Keyword => Segments[0];

    /// <summary>Null for an address that does not lead into the app.</summary>
    public static Link? Read(string text, Settings settings)
    {
        text = text.Trim();
        string[] beginnings =
        [
            $"http://{settings.AppHost}/",
            $"https://{settings.AppHost}/",
            $"http://{settings.WebHost}/deepLinks/",
            $"https://{settings.WebHost}/deepLinks/",
            $"http://www.{settings.WebHost}/deepLinks/",
            $"https://www.{settings.WebHost}/deepLinks/",
            "ovra://",
        ];
        return beginnings.LastOrDefault(b => text.StartsWith(b, StringComparison.Ordinal)) is { } beginning
            ? new(text, text[beginning.Length..])
            : null;
    }

    /// <summary>The rest of the link behind its keyword and the character after that.</summary>
    public string Rest => Text[Math.Min(Text.Length, Text.IndexOf(Keyword, StringComparison.Ordinal) + Keyword.Length + 1)..];

    public string Query(string name) =>
        Uri.TryCreate(Text, UriKind.Absolute, out var address) ? HttpUtility.ParseQueryString(address.Query)[name] ?? "" : "";
}

/// <summary>A screen with what it opens on.</summary>
public sealed record Target(string Scene, object? Opening = null);
