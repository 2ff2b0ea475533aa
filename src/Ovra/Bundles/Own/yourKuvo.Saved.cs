/*
 * Shows and changes the customer's saved pair, and opens the receipt of the advertised one. When
 * the lists are complete, one of the two checks runs and ShowLast turns the carousels to the pair
 * that fits. An advertised pair then waits in awaitedReceipt until its search is over. Save sends
 * a pair at once if none is saved yet, and otherwise first asks whether the old one may be
 * replaced.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Panels;

namespace Ovra.Bundles.Own;

// The one pair that a customer keeps, and the one that the home screen advertises.
partial class yourKuvo
{
    /// <summary>Its receipt opens as soon as the search for its bundle has succeeded.</summary>
    Combination? awaitedReceipt;
    /// <summary>
    /// The number of the latest save, by which an older timer knows that its message has been
    /// renewed.
    /// </summary>
    int saves;

    public Prompt saveOvverideActionPanel { get; } = new();

    /// <summary>Whichever pair is on show.</summary>
    [ObservableProperty]
    public partial bool HasSavedCombination { get; private set; }

    [ObservableProperty]
    public partial bool saveStatusPanel { get; private set; }

    Combination? checkIfSavedCombinationExists() => kuvodatabycategory.Combinations.FirstOrDefault(pair => pair.IsSaved);

    void checkToShowSavedCombination() => ShowLast(pair => pair.IsSaved);

    void checkToShowMostSoldCombination()
    {
        awaitedReceipt = ShowLast(pair =>
            pair.SmsMinPackage.Id == Texts["kuvo_advertisement_id2"] && pair.DataPackage.Id == Texts["kuvo_advertisement_id1"]
        );
        // Needed for a bundle that is already known: no search is running then whose end would
        // open the receipt.
        OpenAwaitedReceipt();
    }

    /// <summary>Searches every pair that fits. Should both sets hold one, the monthly one ends on show.</summary>
    Combination? ShowLast(Func<Combination, bool> fits)
    {
        var pairs = kuvodatabycategory.Combinations.Where(fits).ToList();
        pairs.ForEach(checkOrGetProductForCombination);
        if (pairs is not [.., var last])
            return null;
        Show(last);
        return last;
    }

    void OpenAwaitedReceipt()
    {
        // Each search that ends calls this, also one for another pair, so the awaited pair's own
        // search is checked here.
        if (awaitedReceipt is not { } pair || IsBeingSearched(pair))
            return;
        // Dropped whatever follows, so the receipt opens by itself once at most. If another pair
        // is on show by now, it does not open at all.
        awaitedReceipt = null;
        if (pair == OnShow)
            OpenReceipt(pair);
    }

    /// <summary>
    /// Computed and therefore silent when it changes; ShowWhatIsKnown notifies the save command
    /// instead.
    /// </summary>
    bool CanSave => OnShow is { productExists: true };

    [RelayCommand(CanExecute = nameof(CanSave))]
    void SaveBundleCombinationBtnPresser() => Save(OnShow!);

    /// <summary>
    /// Saves the pair that the receipt was opened with, not the one that the carousels point at.
    /// </summary>
    [RelayCommand]
    void receiptSaveBundleCombinationBtnPresser() => Save(pairOnReceipt!);

    void Save(Combination pair)
    {
        if (checkIfSavedCombinationExists() is not { } saved)
        {
            _ = Run(() => saveBundleCombination(pair));
            return;
        }
        var title =
            saved.Set == kuvodatabycategory.weeklyKUVOData
                ? Texts["kuvo_save_overwrite_title_weekly"]
                : Texts["kuvo_save_overwrite_title_monthly"];
        // Names the pair that would be lost, not the new one, with its pass if it has one.
        var summary =
            $"{saved.SmsMinPackage.Name} {saved.SmsMinPackage.Desc} + {saved.DataPackage.Name} {saved.DataPackage.Desc}{getSavedPassTextForProduct(saved)}";
        saveOvverideActionPanel.Ask(
            title,
            Texts["kuvo_save_overwrite_confirmation"],
            Texts["kuvo_save_overwrite_yes"],
            () => saveActionButtonAtSAveConfirmationPanel(pair),
            Texts["kuvo_save_overwrite_no"],
            subject: summary
        );
    }

    void saveActionButtonAtSAveConfirmationPanel(Combination pair) => _ = Run(() => saveBundleCombination(pair));

    static string getSavedPassTextForProduct(Combination pair) => pair.Pass is { } pass ? " + " + pass.Text : "";

    async Task saveBundleCombination(Combination pair)
    {
        var request = Http.prepareSaveBundleCombination(pair.SmsMinIndex, pair.DataIndex, pair.Set, pair.Set.packageType);
        if (!await Tell(request, Repeating(() => saveBundleCombination(pair))))
            return;
        // Marks move only after the backend has accepted the pair, and before the refresh that
        // reads them for HasSavedCombination.
        kuvodatabycategory.MarkSaved(pair);
        ShowWhatIsKnown();
        HandleBundleSaveOkSituation();
    }

    void HandleBundleSaveOkSituation()
    {
        var save = ++saves;
        saveStatusPanel = true;
        // Two saves in quick succession: the first timer compares 1 with 2, gets true and leaves
        // the panel open. The second compares 2 with 2, gets false and closes it.
        RunTaskAfterDelay(3, () => saveStatusPanel &= save != saves);
    }
}
