/*
 * Builds a small text document in memory for one of two languages. In picks the language, Document
 * lays out one "sign_in" page and a list of faults, and Items turns each pair into an object with
 * "key" and "value". Nothing is cached: each call of In builds the document anew.
 */
using Ovra.Engine;

namespace Ovra.Foundation;

/// <summary>What the sign-in page and the error panels say before the first document has arrived.</summary>
static class BuiltInTexts
{
    /// <summary>
    /// The comparison is exact, so "EN", an empty text or an unknown language all give Albanian.
    /// </summary>
    public static Json In(string language) => language == "en" ? English : Albanian;

    /// <summary>
    /// Both languages list the same keys, so a key added here needs its partner in Albanian. The
    /// "true" of "sign_in_show_otp_button" is a value, not a caption, and stays the same in either
    /// language.
    /// </summary>
    static Json English => Document(
        [
            ("general_error", "We could not reach the service. Please try again."),
            ("no_internet_fault", "You are offline. Check your internet connection and try again."),
            ("error_panel_title", "Something went wrong"),
            ("error_panel_try_again_button", "Try again"),
            ("no_internet_title", "No connection"),
        ],
        [
            ("sign_in_show_otp_button", "true"), ("sign_in_desc", "Welcome!"), ("sign_in_button", "Continue"),
            ("sign_in_open_msisdn_button", "Enter your number and get a code by SMS."), ("sign_in_short_msisdn", "Enter the 8 digits after +355 6."),
            ("sign_confirm_msisdn_title", "Is this your number?"), ("sign_confirm_msisdn_desc", "We will send a code to it by SMS."),
            ("sign_confirm_msisdn_cancel", "Change it"), ("sign_confirm_msisdn_continue", "Send the code"),
            ("sign_in_language", "Language"), ("sign_in_language_al", "SQ"), ("sign_in_language_en", "EN"),
        ]);

    static Json Albanian => Document(
        [
            ("general_error", "Nuk e arritëm dot shërbimin. Provoje përsëri."),
            ("no_internet_fault", "Je pa internet. Kontrollo lidhjen dhe provoje përsëri."),
            ("error_panel_title", "Diçka nuk shkoi"),
            ("error_panel_try_again_button", "Provo përsëri"),
            ("no_internet_title", "Pa lidhje"),
        ],
        [
            ("sign_in_show_otp_button", "true"), ("sign_in_desc", "Mirë se vjen!"), ("sign_in_button", "Vazhdo"),
            ("sign_in_open_msisdn_button", "Shkruaj numrin tënd dhe merr një kod me SMS."), ("sign_in_short_msisdn", "Shkruaj 8 shifrat pas +355 6."),
            ("sign_confirm_msisdn_title", "Ky është numri yt?"), ("sign_confirm_msisdn_desc", "Do të të dërgojmë një kod me SMS."),
            ("sign_confirm_msisdn_cancel", "Ndryshoje"), ("sign_confirm_msisdn_continue", "Dërgo kodin"),
            ("sign_in_language", "Gjuha"), ("sign_in_language_al", "SQ"), ("sign_in_language_en", "EN"),
        ]);

    /// <summary>
    /// Faults stand beside the pages at the top level, not inside a page. The argument order is
    /// faults first, then sign-in texts; both have the same type, so swapping them would still
    /// compile.
    /// </summary>
    static Json Document((string, string)[] faults, (string, string)[] signIn) => Json.Object(
        ("pages", Json.Array(Json.Object(("page", "sign_in"), ("items", Items(signIn))))),
        ("faults", Items(faults)));

    /// <summary>
    /// ("sign_in_button", "Continue") becomes an object whose "key" is "sign_in_button" and whose
    /// "value" is "Continue". The order of the pairs is kept.
    /// </summary>
    static Json Items((string Key, string Value)[] texts) => Json.Array(texts.Select(t => Json.Object(("key", t.Key), ("value", t.Value))));
}
