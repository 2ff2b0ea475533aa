using Avalonia.Controls;
using Ovra.Design.Controls;

namespace Ovra;

/// <summary>The phone's screen: the current scene, and over it the panels that all scenes share.</summary>
public partial class AppView : UserControl
{
    public AppView() => InitializeComponent();

    public AppView(OvraApp app) : this()
    {
        DataContext = app;
        RemotePicture.SetPictures(this, app.Pictures);
        Layers.Left += app.Back;
    }
}
