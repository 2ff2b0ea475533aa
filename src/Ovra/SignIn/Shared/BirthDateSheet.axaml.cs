/*
 * Builds the birth date sheet from its markup and adds nothing.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.Shared;

public partial class BirthDateSheet : UserControl
{
    public BirthDateSheet() => InitializeComponent();
}
