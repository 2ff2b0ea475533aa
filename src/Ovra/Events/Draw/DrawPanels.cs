/*
 * Holds the state behind the draw's panels: the wrapped surprise, the question before doubling,
 * the congratulations and the offer of extra tickets. The panels place no orders themselves. The
 * draw screens hand them texts and callbacks, and the commands run those callbacks. Properties
 * that the screens set directly, such as IsOpen, change the view without running a callback.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;

namespace Ovra.Events.Draw;

/// <summary>Today's gift, wrapped at first.</summary>
public sealed partial class Promo23SurpriseScreenMngr(PageTexts texts) : ObservableObject
{
    /// <summary>
    /// Both are null until the controller sets them, and until then the commands do nothing.
    /// </summary>
    Action? revealFreeGiftButtonAction,
        activateWithMoneyButtonAction;

    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty]
    public partial bool IsRevealed { get; private set; }

    /// <summary>
    /// Turns true together with the action, so that the gift cannot be offered for revealing before
    /// there is something to run.
    /// </summary>
    [ObservableProperty]
    public partial bool CanReveal { get; private set; }

    [ObservableProperty]
    public partial bool CanBuyMore { get; private set; }

    [ObservableProperty]
    public partial string unrevealedSurpriseDesc { get; private set; } = "";

    [ObservableProperty]
    public partial string revealedSurpriseTitle { get; set; } = "";

    [ObservableProperty]
    public partial string revealedPanelDesc { get; set; } = "";

    [ObservableProperty]
    public partial string activateWithMoneyButton { get; private set; } = "";

    public void setRevealFreeGiftButtonAction(string unrevealedSurpriseDescText, Action action)
    {
        unrevealedSurpriseDesc = unrevealedSurpriseDescText;
        revealFreeGiftButtonAction = action;
        CanReveal = true;
    }

    /// <summary>
    /// The caller passes the order's price text as ticketsAmount, and it is filled into the
    /// button's text. Call this before RevealSurpriseGift, which is what makes the button
    /// available.
    /// </summary>
    public void configureBuyExtraTicketsButonText(string ticketsAmount, Action buyExtraTicketsButonAction)
    {
        activateWithMoneyButton = texts.Fill("promo_reveal_today_surprise_extra_tickets_button", ticketsAmount);
        activateWithMoneyButtonAction = buyExtraTicketsButonAction;
    }

    /// <summary>
    /// CanBuyMore is set first, so whoever reacts to IsRevealed already finds the right value.
    /// </summary>
    public void RevealSurpriseGift(bool buyWithMoneyPossibility)
    {
        CanBuyMore = buyWithMoneyPossibility;
        IsRevealed = true;
    }

    [RelayCommand]
    void RevealFreeGift() => revealFreeGiftButtonAction?.Invoke();

    [RelayCommand]
    void ActivateWithMoney() => activateWithMoneyButtonAction?.Invoke();
}

/// <summary>Asks before the tickets are doubled.</summary>
public sealed partial class KN23DoubleTicketsPanelMngr(
    string title,
    string desc,
    string continueText,
    string cancelText,
    Action continueAction
)
{
    public Prompt Panel { get; } = new();
    public string Title => title;

    /// <summary>
    /// Asks afresh on each press; continueAction is handed to the prompt as the answer to
    /// continueText.
    /// </summary>
    [RelayCommand]
    void Open() => Panel.Ask(title, desc, continueText, continueAction, cancelText);
}

/// <summary>Tells what an order has brought.</summary>
public sealed class KN20PomoCongratsMngr(PageTexts texts)
{
    public Prompt Panel { get; } = new();

    /// <param name="title">What has been won; without it the panel only says that the order is done.</param>
    /// <param name="desc">Without one it wishes good luck.</param>
    public void Show(string title, string desc, Action closeAction) =>
        Panel.Tell(
            title != "" ? title : texts["promo_congrats_title"],
            desc != "" ? desc : texts["promo_congrats_text"],
            texts["promo_congrats_button"],
            closeAction
        );
}

/// <summary>Offers more tickets for money. It stays open when the purchase fails.</summary>
public sealed partial class BuyMoreTicketsAfterActivateDailyGiftPanelMngr : ObservableObject
{
    /// <summary>
    /// Both belong to the latest offer, as SetUp replaces them together.
    /// </summary>
    Action? continueWithAmmountAction,
        closeAction;

    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty]
    public partial string tittleText { get; private set; } = "";

    [ObservableProperty]
    public partial string continueWithAmmountText { get; private set; } = "";

    /// <summary>
    /// Opens last, once texts and actions belong to the same offer. A null close also clears the
    /// callback of an earlier offer, so closing then merely hides the panel.
    /// </summary>
    public void SetUp(string title, string continueText, Action continueAction, Action? close)
    {
        tittleText = title;
        continueWithAmmountText = continueText;
        continueWithAmmountAction = continueAction;
        closeAction = close;
        IsOpen = true;
    }

    // Not while it fades after a purchase.
    [RelayCommand]
    void ContinueWithAmmount()
    {
        if (IsOpen)
            continueWithAmmountAction?.Invoke();
    }

    /// <summary>
    /// For the customer turning the offer down. A successful purchase sets IsOpen directly instead,
    /// so closeAction does not run and the reload waits for the congratulations.
    /// </summary>
    [RelayCommand]
    void close()
    {
        IsOpen = false;
        closeAction?.Invoke();
    }
}
