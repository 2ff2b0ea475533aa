/*
 * Pairs the view of an invitation bubble with its data: Invitation finds its texts by adding
 * endings such as "_headline" to one key, and offers the given action as a command.
 */
using Avalonia.Controls;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Bubbles;

public partial class InvitationView : UserControl
{
    public InvitationView() => InitializeComponent();
}

public sealed partial class Invitation(PageTexts texts, string key, string art, Action go)
{
    public string Art => art;
    public string Headline => texts[key + "_headline"];
    public string Text => texts[key + "_text"];
    public string Button => texts[key + "_button"];

    [RelayCommand]
    void Go() => go();
}
