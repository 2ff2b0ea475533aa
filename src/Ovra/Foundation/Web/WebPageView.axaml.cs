using System.ComponentModel;
using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Web;

/// <summary>A web page with its address bar. The page itself is native: it hides while anything lies over it.</summary>
public partial class WebPageView : Layer
{
    LayerHost? host;
    WebPage? page;

    public WebPageView()
    {
        InitializeComponent();
        // A page that has just come takes the keyboard, and a button that loses it under the finger forgets the tap.
        Page.GettingFocus += (_, e) =>
        {
            if (e.OldFocusedElement is Button { IsPressed: true })
                e.TryCancel();
        };
    }

    protected override Type StyleKeyOverride => typeof(Layer);

    public override void Dismiss() => page?.Back();

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        page = (WebPage)DataContext!;
        page.PropertyChanged += PageChanged;
        host = this.FindAncestorOfType<LayerHost>()!;
        host.Changed += Place;
        Place();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        host!.Changed -= Place;
        page!.PropertyChanged -= PageChanged;
        base.OnDetachedFromVisualTree(e);
    }

    void PageChanged(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName == nameof(WebPage.HasFailed))
            Place();
    }

    void Place() => Page.IsVisible = !page!.HasFailed && !host!.IsCovered(this);
}
