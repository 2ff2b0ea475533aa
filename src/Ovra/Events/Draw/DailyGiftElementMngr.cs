/*
 * Turns one gift's status into the flags of its calendar cell, and hands the cell to a callback
 * when it is pressed. A suspended gift counts as blocked on its own day and as passed on another.
 * CanPress starts from that status, and setTierStatus may widen it afterwards.
 */
using CommunityToolkit.Mvvm.Input;
using static Ovra.Events.Draw.DailyGiftElementLogic;

namespace Ovra.Events.Draw;

/// <summary>A cell of the calendar.</summary>
public sealed partial class DailyGiftElementMngr(DailyGiftElementLogic gift, Action<DailyGiftElementMngr> pressAction)
{
    public DailyGiftElementLogic Gift => gift;

    /// <summary>Blocked gifts can be pressed in any tier: all they do is tell why they are blocked.</summary>
    public bool CanPress { get; private set; } = gift.getDailyGiftStatus() == DailyGiftStatus.suspended;

    public bool IsWrapped => getDailyGiftStatus() == DailyGiftStatus.pendingActive;
    public bool IsBlocked => getDailyGiftStatus() == DailyGiftStatus.suspended && gift.IsToday;
    public bool HasPassed =>
        getDailyGiftStatus() == DailyGiftStatus.terminated || getDailyGiftStatus() == DailyGiftStatus.suspended && !gift.IsToday;
    public bool IsTaken => getDailyGiftStatus() == DailyGiftStatus.pendingTerminate;
    public bool StandsOut => gift.isDailyGiftForFreeActivation() || gift.isDailyGiftForPaidActivation();

    public DailyGiftStatus getDailyGiftStatus() => gift.getDailyGiftStatus();

    public string getOnClickText() => gift.OnClickText;

    /// <summary>
    /// Goes by the exact spelling, unlike getDailyGiftStatus, and can turn CanPress on but not off:
    /// in an active tier "pendingActive" allows a press and "terminated" changes nothing.
    /// </summary>
    public void setTierStatus(string status) =>
        CanPress |= status == "active" && gift.Status is "active" or "pendingTerminate" or "pendingActive";

    [RelayCommand]
    void PressAction() => pressAction(this);
}
