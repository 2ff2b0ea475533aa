using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Offers;

/// <summary>A screen that reads what it offers when it opens, and has the texts of one page.</summary>
public abstract partial class OfferScreen(Scene scene, Requests requests, SplashReader reader, string page) : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page(page);

    /// <summary>Something did not come. With the error panel put away, the screen still has to offer another try.</summary>
    [ObservableProperty]
    public partial bool HasFailed { get; protected set; }

    [RelayCommand]
    void ReadAgain() => Scene.Stage.Reload();

    protected async Task<Json?> Read(WebRequest request, Handling? handling = null)
    {
        var reply = await Ask(request, handling);
        HasFailed |= reply == null;
        return reply;
    }
}
