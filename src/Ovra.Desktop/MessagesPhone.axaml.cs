using Ovra.Design.Controls;

namespace Ovra.Desktop;

/// <summary>The customer's phone with its text messages.</summary>
sealed partial class MessagesPhone : PhonePanel
{
    public MessagesPhone() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(PhonePanel);

    public void ShowNewest() => Scroll.ScrollToEnd();
}
