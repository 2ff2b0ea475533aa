using Avalonia.Automation;
using Ovra.Design.Controls;

namespace Ovra.Offers.Portfolio;

public partial class PricedSheet : Sheet
{
    public PricedSheet() => InitializeComponent();

    /// <summary>The automation id of its button: two of these sheets may lie over each other.</summary>
    public string ButtonId
    {
        set => AutomationProperties.SetAutomationId(Proceed, value);
    }

    protected override Type StyleKeyOverride => typeof(Sheet);
}
