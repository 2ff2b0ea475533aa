/*
 * Loads the markup and takes its style from Layer, whose type is the style key.
 */
using Ovra.Design.Controls;

namespace Ovra.Foundation.Contacts;

public partial class ContactListView : Layer
{
    public ContactListView() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Layer);
}
