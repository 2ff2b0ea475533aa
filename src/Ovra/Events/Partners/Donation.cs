/*
 * Supplies the donation texts from the "RedBox" page, which is fetched once at construction. Each
 * property looks up its own key there and has no fallback or change notification.
 */
using Ovra.Foundation.Texts;

namespace Ovra.Events.Partners;

/// <summary>Tells how to give to the current cause.</summary>
public sealed class Donation(SplashReader reader)
{
    readonly PageTexts texts = reader.Page("RedBox");

    public string amountDesc => texts["redbox_donation_title"];
    public string siTeKontriboj => texts["redbox_donation_question"];
    public string kontriboTaniTittle => texts["redbox_donation_contribute_title"];
    public string kontriboTaniDescInfo1 => texts["redbox_donation_contribute_detail1"];
    public string kontriboTaniDescInfo2 => texts["redbox_donation_contribute_detail2"];
}
