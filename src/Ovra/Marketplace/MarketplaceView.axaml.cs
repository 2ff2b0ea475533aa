/*
 * Loads the marketplace's XAML and defines the record that serves as its data context.
 */
using Avalonia.Controls;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Texts;
using Ovra.Marketplace.Browsing;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace;

public partial class MarketplaceView : UserControl
{
    public MarketplaceView() => InitializeComponent();
}

/// <summary>The areas of the marketplace.</summary>
public sealed record MarketplaceScene(
    MarketAreas Areas,
    MarketPlaceWelcomeManager Gate,
    MarketPlaceMain Main,
    FullScreenGalleryMngr Gallery
)
{
    /// <summary>
    /// Borrowed from Main, so that both read the same page of texts.
    /// </summary>
    public PageTexts Texts => Main.Texts;
}
