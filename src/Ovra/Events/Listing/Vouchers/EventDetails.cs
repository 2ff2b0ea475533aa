using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Events.Shared;

namespace Ovra.Events.Listing.Vouchers;

public enum StatusButton
{
    None,
    Join,
    Applied,
    Expired,
}

/// <summary>What an event's page offers. It follows from the event's type, its state and the state of the customer's coupon.</summary>
public sealed partial class EventDetails : ObservableObject
{
    /// <summary>For subscribers, who get a place by booking; and for everybody, by lot.</summary>
    const string Booked = "kne",
        ByLot = "nokne_cg";

    public EventDetails(VoucherEvent @event)
    {
        Event = @event;
        if (@event.Type == Booked)
            OfBookedEvent();
        else if (@event.State == "active")
            Status = @event.CouponState == null ? StatusButton.Join : StatusButton.Applied;
        else if (@event.Type == ByLot)
            OfLotThatIsOver();
        else
            OfOtherEventThatIsOver();
    }

    public VoucherEvent Event { get; }
    public StatusButton Status { get; private set; }
    public bool HasWon { get; private set; }
    public bool HasLost { get; private set; }
    public bool HasWinners { get; private set; }
    public bool HasPhotos { get; private set; }
    public bool HasAr { get; private set; }

    /// <summary>The customer is let in with a QR code, which has to be fetched.</summary>
    public bool NeedsPass { get; private set; }

    [ObservableProperty]
    public partial Pass? Pass { get; set; }

    public bool CanJoin => Status == StatusButton.Join && (Redirects || Event.Id != "");
    public bool HasApplied => Status == StatusButton.Applied;
    public bool IsExpired => Status == StatusButton.Expired;

    /// <summary>Below the page stands what can be done, or how things are.</summary>
    public bool HasFooter => CanJoin || HasApplied || IsExpired || HasAr || NeedsPass;

    /// <summary>It is booked elsewhere in the app, if at all.</summary>
    public bool Redirects => Event.Type == Booked && Event.Redirect.Exists;
    public string FirstPhoto => Event.Photos.FirstOrDefault("");

    void OfBookedEvent()
    {
        switch (Event.CouponState)
        {
            case null when Event.State == "active":
                Status = StatusButton.Join;
                break;
            case null or "expired":
                PhotosElseExpired();
                break;
            case "presented":
                NeedsPass = true;
                break;
            case "redeemed":
                HasAr = true;
                break;
        }
    }

    /// <summary>"completed" when the lots are drawn, "expired" when the event has been; only then are there photos.</summary>
    void OfLotThatIsOver()
    {
        if (Event.State is not ("expired" or "completed"))
            return;
        var hasBeen = Event.State == "expired";
        if (Event.CouponState is "presented" or "redeemed")
        {
            youWon();
            NeedsPass = !(hasBeen && checkIfGalleryAvailable());
            return;
        }
        if (Event.CouponState is "generated" or "expired" or "dissabled")
            youLost();
        else if (Event.CouponState != null)
            return;
        if (hasBeen)
            PhotosElseExpired();
        else
            Status = StatusButton.Expired;
    }

    void OfOtherEventThatIsOver()
    {
        PhotosElseExpired();
        if (Event.CouponState == null)
            HasWinners = !HasPhotos;
        else if (Event.CouponState == "presented")
            youWon();
        else
            youLost();
    }

    void PhotosElseExpired()
    {
        if (!checkIfGalleryAvailable())
            Status = StatusButton.Expired;
    }

    bool checkIfGalleryAvailable() => HasPhotos = Event.Photos.Count > 0;

    void youWon() => HasWon = HasWinners = true;

    void youLost() => HasLost = HasWinners = true;
}
