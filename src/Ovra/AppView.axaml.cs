using Avalonia.Controls;
using Ovra.Design.Controls;
using Ovra.Foundation.Links;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;

namespace Ovra;

/// <summary>The phone's screen: the current scene, and over it the panels that all scenes share.</summary>
public partial class AppView : UserControl
{
    public AppView() => InitializeComponent();

    public AppView(OvraApp app)
        : this()
    {
        DataContext = app;
        RemotePicture.SetPictures(this, app.Pictures);
        Splash.SetReader(this, app.Texts);
        Clock.SetProvider(this, app.Stage.Time);
        SetValue(LocalizationManager.InstanceProperty, new LocalizationManager(app.Log));
        RichTextLinkOpener.Listen(this, app.General);
        SymbolNames.Give(this, app.Texts);
        FieldMenu.Listen(this, app.Texts.Page("device"));
        Layers.Left += app.Back;
        Layers.Changed += () => app.Stage.IsCovered = Layers.IsInUse;
    }

    /// <summary>Something outside the app lies over it: native web pages have to hide.</summary>
    public bool IsCovered
    {
        set => Layers.IsCoveredWhole = value;
    }
}
