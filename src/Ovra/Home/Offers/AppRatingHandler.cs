/*
 * Decides when the rating pop-up is shown, with its state kept in the preference store so that it
 * outlasts the run. The first call of initialize shows it and starts the interval; later calls
 * compare the stored start with the present time. The pop-up is open while RatingPrefab is true,
 * and both commands close it.
 */
using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Home.Offers;

/// <summary>Asks for a rating in the store: after the first purchase, then once in thirty days at most.</summary>
public sealed partial class AppRatingHandler(PreferenceStore store, SplashReader reader, GeneralFunctions general, TimeProvider time)
    : ObservableObject
{
    // Read back whatever the device's region is by then.
    const string DateForm = "yyyy-MM-dd'T'HH:mm:ss";

    [ObservableProperty]
    public partial bool RatingPrefab { get; set; }

    public PageTexts Texts { get; } = reader.Page("dashboard");

    string Now => time.GetLocalNow().ToString(DateForm, CultureInfo.InvariantCulture);

    public void initialize()
    {
        // Any text in this key means that the pop-up has been shown before, so only the elapsed
        // days count from here on.
        if (store.Text(Cons.RatingfirstTimeIndicator) != "")
        {
            checkdaysFromLastRatingPopupShown();
            return;
        }
        store.Change(keys =>
        {
            keys[Cons.RatingCounterStartDate] = keys[Cons.RatingCounterEndDate] = Now;
            keys[Cons.RatingfirstTimeIndicator] = "notFirstTimeIndicator";
        });
        RatingPrefab = true;
    }

    void checkdaysFromLastRatingPopupShown()
    {
        // The end date moves with every check, while the start date moves only when the pop-up is
        // shown.
        store.Set(Cons.RatingCounterEndDate, Now);
        if (daysFromLastRatingPopupShown() < Cons.RatingDaysLimit)
            return;
        store.Set(Cons.RatingCounterStartDate, Now);
        RatingPrefab = true;
    }

    /// <summary>
    /// The result keeps its fraction: 36 hours give 1.5 days. A date that cannot be read gives 0,
    /// as if the pop-up had just been shown.
    /// </summary>
    double daysFromLastRatingPopupShown()
    {
        bool Read(string key, out DateTime date) =>
            DateTime.TryParseExact(store.Text(key), DateForm, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);
        return Read(Cons.RatingCounterStartDate, out var start) && Read(Cons.RatingCounterEndDate, out var end)
            ? (end - start).TotalDays
            : 0;
    }

    [RelayCommand]
    public void GoToStore()
    {
        RatingPrefab = false;
        general.goToStore();
    }

    [RelayCommand]
    public void CloseRatingPopup() => RatingPrefab = false;
}
