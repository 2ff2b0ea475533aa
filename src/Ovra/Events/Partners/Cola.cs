/*
 * Sends a typed promo code to the backend and shows how it went. The command trims userCode and
 * calls activateColaCoupon, which opens the success or fail panel or sets the line under the
 * field. CloseResult then reloads the screen after a win, or just closes the fail panel.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Partners;

/// <summary>Takes the code under the cap of a partner's drink.</summary>
public sealed partial class Cola(Scene scene, EventServices services) : EventScreen(scene, services, "CocaCola")
{
    /// <summary>
    /// Each change asks the command again whether it may run, and clears Unchecked.
    /// </summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(requestActivateCouponCodeCommand))]
    public partial string userCode { get; set; } = "";

    /// <summary>Under the field, when the code could not be checked at all.</summary>
    [ObservableProperty]
    public partial string Unchecked { get; private set; } = "";

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasResult))]
    public partial bool successPanel { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasResult))]
    public partial bool failPanel { get; private set; }

    [ObservableProperty]
    public partial string successDescription { get; private set; } = "";

    [ObservableProperty]
    public partial string errorDescription { get; private set; } = "";

    public bool HasResult => successPanel || failPanel;
    /// <summary>
    /// Four steps, numbered 1 to 4; the number is also the end of the text key.
    /// </summary>
    public IReadOnlyList<Step> MoreInfo => [.. Enumerable.Range(1, 4).Select(n => new Step(n, Texts["CocaCola_more info_" + n]))];

    /// <summary>
    /// A field with only spaces counts as empty, matching the trimmed code that is sent.
    /// </summary>
    bool HasCode => userCode.Trim() != "";

    /// <summary>
    /// The notice belongs to the code that was sent, so it goes as soon as the text changes.
    /// </summary>
    partial void OnuserCodeChanged(string value) => Unchecked = "";

    [RelayCommand(CanExecute = nameof(HasCode))]
    Task requestActivateCouponCode() => Run(() => activateColaCoupon(userCode.Trim()));

    async Task activateColaCoupon(string promoCode)
    {
        // Only "valid" and "invalid" count as an answer to this order, so the last branch below
        // means "invalid".
        var order = new Order("code " + promoCode)
        {
            Brings = static reply => reply["status"].Text is "valid" or "invalid",
            SeenAt = Whereabouts.Balance,
            KeepsTyped = true,
        };
        var result = await TryPlace(Http.prepareColaCoupon(promoCode), order);
        var text = result.Body["desc"].Text;
        // A refusal says nothing about the code itself, so neither panel opens and the typed code
        // stays.
        if (result.Refusal != null)
            Unchecked = Texts["CocaCola_unchecked"];
        else if (result.IsDone && result.Body["status"] == "valid")
        {
            // The backend's text comes first; the page's own text stands in when it is empty.
            successDescription = text != "" ? text : Texts["CocaCola_succesful_activation"];
            successPanel = true;
            // Emptying the field also disables the command until something is typed again.
            userCode = "";
        }
        else if (result.IsDone)
        {
            errorDescription = text;
            failPanel = true;
        }
    }

    /// <summary>After a win the screen around the panel is read again: at home it shows the data that is left.</summary>
    [RelayCommand]
    void CloseResult()
    {
        if (successPanel)
            reloadScene();
        else
            failPanel = false;
    }
}

public sealed record Step(int Number, string Text);
