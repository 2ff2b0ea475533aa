namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>When the prizes of the wheel were taken.</summary>
    public List<DateTimeOffset> WheelSpins { get; set; } = [];

    /// <summary>The prize of the next spin. It stays until it is taken, so that opening the screen again draws no better one.</summary>
    public WheelDraw? WheelDraw { get; set; }
}

public sealed record WheelDraw(string Id, string Prize)
{
    public bool WasShown { get; set; }

    /// <summary>It has been handed out since the customer last opened the wheel.</summary>
    public bool IsOnWheel { get; set; }
}
