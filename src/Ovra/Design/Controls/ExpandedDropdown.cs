using Avalonia.Controls;
using Avalonia.Input;

namespace Ovra.Design.Controls;

/// <summary>A drop-down: its list opens at the option that is selected.</summary>
public class ExpandedDropdown : ComboBox
{
    protected override Type StyleKeyOverride => typeof(ComboBox);

    // After a choice it keeps the keyboard, and a wheel that scrolls the form past it would choose something else.
    protected override void OnPointerWheelChanged(PointerWheelEventArgs e)
    {
        if (IsDropDownOpen)
            base.OnPointerWheelChanged(e);
    }
}
