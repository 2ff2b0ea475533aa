using Ovra.Design.Controls;

namespace Ovra.Foundation.Photos;

public partial class CameraSheet : Layer
{
    public CameraSheet() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Layer);
}
