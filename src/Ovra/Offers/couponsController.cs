/*
 * Fills two lists when the screen opens: the coupons still presented, and those redeemed,
 * cancelled or expired. The two reads run apart and share Coupons, which sends the request and
 * turns the reply into rows. Without a reply it gives null, and the caller then leaves its
 * properties as they were. So the flags for an empty list turn true only after a reply that held
 * no coupons.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Offers;

/// <summary>The coupons that the customer holds, and those that are over.</summary>
public sealed partial class couponsController(Scene scene, Requests requests, SplashReader reader) : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page("coupons");

    [ObservableProperty]
    public partial IReadOnlyList<CouponRow> activeCouponsContainer { get; private set; } = [];

    [ObservableProperty]
    public partial IReadOnlyList<CouponRow> historyCouponsContainer { get; private set; } = [];

    /// <summary>
    /// The dash stands until the first reply; three coupons then give "3/10". The 10 is fixed text
    /// and is not read from the reply.
    /// </summary>
    [ObservableProperty]
    public partial string activeCouponsCount { get; private set; } = "–/10";

    [ObservableProperty]
    public partial bool shouldShowEmptyStatePanel { get; private set; }

    [ObservableProperty]
    public partial bool HasNoHistory { get; private set; }

    protected override void OnOpen()
    {
        Run(getActiveCoupons);
        Run(getHistoryCoupons);
    }

    async Task getActiveCoupons()
    {
        // The method hands itself over as the step to repeat, so trying again reads this list and
        // leaves the other alone.
        if (await Coupons(Http.prepareGetCouponListRequest(CouponsStatuses.presented), getActiveCoupons) is not { } coupons)
            return;
        activeCouponsContainer = coupons;
        activeCouponsCount = $"{coupons.Count}/10";
        shouldShowEmptyStatePanel = coupons.Count == 0;
    }

    async Task getHistoryCoupons()
    {
        // The three statuses go into one request, joined by commas, so a single reply fills the
        // whole history.
        var request = Http.prepareGetHistoryCouponListRequest(
            $"{CouponsStatuses.redeemed},{CouponsStatuses.cancelled},{CouponsStatuses.expired}"
        );
        if (await Coupons(request, getHistoryCoupons) is { } coupons)
        {
            historyCouponsContainer = coupons;
            HasNoHistory = coupons.Count == 0;
        }
    }

    async Task<IReadOnlyList<CouponRow>?> Coupons(WebRequest request, Func<Task> again)
    {
        var reply = await Read(
            request,
            new Handling
            {
                TryAgain = () =>
                {
                    // Cleared before the read starts again, so that the mark of the old failure
                    // does not outlast it.
                    HasFailed = false;
                    Run(again);
                },
            }
        );
        // Null means no reply, an empty list means a reply without coupons; the callers rely on
        // the difference.
        return reply == null ? null : [.. CouponRecord.List(reply).Select(coupon => new CouponRow(coupon, Texts))];
    }
}

/// <summary>
/// One line of either list, worked out from the record whenever it is asked. It announces no
/// changes: a new read replaces the rows.
/// </summary>
public sealed class CouponRow(CouponRecord coupon, PageTexts texts)
{
    public string Name => coupon.Name;
    public string Value => coupon.Code;
    public string Date => Days.Shown(coupon.ValidUntil);
    public string Validity => texts["coupons_validity"] + Date;

    /// <summary>In the customer's language where the document knows the word.</summary>
    public string Status => texts["coupons_status_" + coupon.Status.ToLowerInvariant()] is { Length: > 0 } known ? known : coupon.Status;
    public bool IsUsed => coupon.Status.Equals(CouponsStatuses.redeemed, StringComparison.OrdinalIgnoreCase);
}
