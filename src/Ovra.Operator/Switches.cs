namespace Ovra.Operator;

/// <summary>Lets the operator behave badly, to see how the app takes it.</summary>
public sealed class Switches
{
    /// <summary>Every answer comes this much later.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Nothing is answered at all.</summary>
    public bool Silent { get; set; }

    /// <summary>Only requests whose name or address contains this are affected by the switches below; "" = all.</summary>
    public string Only { get; set; } = "";

    /// <summary>The next so many answers have the status below.</summary>
    public int Refusals { get; set; }
    public int Status { get; set; } = 500;
    public string Message { get; set; } = "The operator was told to refuse this.";

    /// <summary>The next so many answers are cut off in the middle.</summary>
    public int Broken { get; set; }

    /// <summary>The version in the store; older apps are told to update. None at first.</summary>
    public Version NewestApp { get; set; } = new();

    internal string NeedsUpdate(Call call) =>
        Version.TryParse(call.Header("X-Application-Version"), out var version) && version < NewestApp ? "true" : "false";

    internal Answer? Refuse(string what)
    {
        if (Refusals == 0 || !what.Contains(Only, StringComparison.OrdinalIgnoreCase))
            return null;
        Refusals--;
        return Answer.Refused(Message, "", Status);
    }

    internal Answer Break(string what, Answer answer)
    {
        if (Broken == 0 || !what.Contains(Only, StringComparison.OrdinalIgnoreCase))
            return answer;
        Broken--;
        return answer with { Body = answer.Body[..(answer.Body.Length / 2)] };
    }

    /// <summary>Sets them from an address: delay=2000, silent=true, only=Balance, refuse=2, status=503, break=1, newest=2.0.0.</summary>
    internal void Set(Call call)
    {
        if (int.TryParse(call.Asked("delay"), out var delay))
            Delay = TimeSpan.FromMilliseconds(delay);
        if (bool.TryParse(call.Asked("silent"), out var silent))
            Silent = silent;
        if (int.TryParse(call.Asked("refuse"), out var refusals))
            Refusals = refusals;
        if (int.TryParse(call.Asked("status"), out var status))
            Status = status;
        if (int.TryParse(call.Asked("break"), out var broken))
            Broken = broken;
        if (Version.TryParse(call.Asked("newest"), out var newest))
            NewestApp = newest;
        if (call.Query.Contains("only="))
            Only = call.Asked("only");
    }
}
