using Avalonia.Interactivity;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Links;

/// <summary>Follows the links that stand in texts.</summary>
public static class RichTextLinkOpener
{
    public static void Listen(Interactive root, GeneralFunctions general) =>
        root.AddHandler(RichText.LinkTappedEvent, (_, e) => general.openSceneForDeepLink(e.Target));
}
