using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Marketplace.Products;

/// <summary>How long a product has been on the market.</summary>
public static class ListingAge
{
    /// <param name="created">"" or anything unreadable has no age.</param>
    public static string Of(string created, PageTexts texts, TimeProvider time)
    {
        if (Days.Moment(created, time) is not { } since)
            return "";
        return (int)(time.GetLocalNow() - since).TotalDays switch
        {
            <= 0 => texts["videdevizor_timeline_text_today"],
            <= 30 and var days => $"{days} {texts["videdevizor_timeline_text2"]}",
            var days => $"{days / 30} {texts["videdevizor_timeline_text_month"]}",
        };
    }
}
