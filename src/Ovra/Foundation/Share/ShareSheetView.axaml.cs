/*
 * Loads the sheet's markup and takes the styles meant for Layer.
 */
using Ovra.Design.Controls;

namespace Ovra.Foundation.Share;

public partial class ShareSheetView : Layer
{
    public ShareSheetView() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Layer);
}
