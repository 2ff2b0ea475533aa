/*
 * Gives names to the text keys of the coin transfer, so that its users need not repeat the keys.
 * Each property looks its text up in the given PageTexts at every read and keeps no copy. The keys
 * must stay exactly as they are spelled.
 */
using Ovra.Foundation.Texts;

namespace Ovra.Loyalty.Transfer;

/// <summary>The fixed labels of the coin transfer.</summary>
public sealed class ShareKcoinsSplashManager(PageTexts texts)
{
    public string title => texts["kcoinstransfer_title"];
    public string chooseNumberPlaceholder => texts["kcoinstransfer_insertnumber"];
    public string transactionFee => texts["kcoinstransfer_fee"];
    /// <summary>
    /// This key starts with "kcointransfer_", while the neighbouring ones start with
    /// "kcoinstransfer_".
    /// </summary>
    public string chooseAmount => texts["kcointransfer_choose"];
    public string firstCircleDesc => texts["kcoinstransfer_transactions"];
    public string secondCircleDesc => texts["kcoinstransfer_transferlimit"];
    public string thirdCircleDesc => texts["kcoinstransfer_receivelimit"];
    public string transferBtnText => texts["kcoinstransfer_button"];
    public string confirmText => texts["kcoinstransfer_question"];
    public string confrimYes => texts["kcoinstransfer_yes"];
    public string confrimNo => texts["kcoinstransfer_no"];
    public string congratsSuccess => texts["kcoinstransfer_congratulation"];
}
