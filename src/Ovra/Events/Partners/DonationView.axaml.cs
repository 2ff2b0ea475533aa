/*
 * Loads its markup when constructed and supplies no texts itself.
 */
using Avalonia.Controls;

namespace Ovra.Events.Partners;

public partial class DonationView : UserControl
{
    public DonationView() => InitializeComponent();
}
