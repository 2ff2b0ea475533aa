using Avalonia.Controls;

namespace Ovra.Design.Controls;

/// <summary>
/// A button that pays, orders or gives away. It takes no tap before it has stood still for half a second: one that comes sooner was
/// meant for what the customer saw there before.
/// </summary>
public class OrderButton : Button
{
    public OrderButton() => Settled.SetAfter(this, TimeSpan.FromSeconds(0.5));

    protected override Type StyleKeyOverride => typeof(Button);

    // Also the Enter key may press it, without a way through the button's own events.
    protected override void OnClick()
    {
        if (Settled.HasStoodStill(this))
            base.OnClick();
    }
}
