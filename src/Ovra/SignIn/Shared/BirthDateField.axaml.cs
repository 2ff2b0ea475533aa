/*
 * Builds the birth date field from its markup and adds nothing.
 */
using Avalonia.Controls;

namespace Ovra.SignIn.Shared;

public partial class BirthDateField : UserControl
{
    public BirthDateField() => InitializeComponent();
}
