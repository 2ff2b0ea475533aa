/*
 * Loads the carousel's markup through InitializeComponent and adds no logic.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Own;

public partial class PackageCarousel : UserControl
{
    public PackageCarousel() => InitializeComponent();
}
