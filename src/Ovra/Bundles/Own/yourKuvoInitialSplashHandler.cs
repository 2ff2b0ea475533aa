using Ovra.Foundation.Texts;

namespace Ovra.Bundles.Own;

/// <summary>The labels that stay the same while the screen is open. Panels get theirs when they are shown.</summary>
public sealed record yourKuvoInitialSplashHandler(
    string weeklyBtnLine,
    string monthlyBtnLine,
    string cuponChoosedText,
    string priceLbl,
    string saveButton,
    string BuyButton,
    string saveStatusPanel
)
{
    public static yourKuvoInitialSplashHandler addSplashDataOnStart(PageTexts texts) =>
        new(
            texts["kuvo_weekly_tab"],
            texts["kuvo_monthly_tab"],
            texts["kuvo_nocoupon_text"],
            texts["kuvo_price"],
            texts["kuvo_save"],
            texts["kuvo_activation_button"],
            texts["kuvo_save_confirmation"]
        );
}
