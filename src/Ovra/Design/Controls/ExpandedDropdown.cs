using Avalonia.Controls;

namespace Ovra.Design.Controls;

/// <summary>A drop-down for many options: its list opens at the one that is selected.</summary>
public class ExpandedDropdown : ComboBox
{
    protected override Type StyleKeyOverride => typeof(ComboBox);
}
