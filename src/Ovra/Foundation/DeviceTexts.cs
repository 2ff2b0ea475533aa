/*
 * Finds a panel's words by key in two steps: first on the "device" page that the SplashReader
 * reads, then in the built-in table, where the stored language picks one of the pair. This class
 * caches no result, so each lookup follows the page and the language of that moment. A panel that
 * has copied a text keeps it until it asks again.
 */
using Ovra.Platform;

namespace Ovra.Foundation;

/// <summary>
/// What the device's own panels say, and the buttons that any panel may need. No backend knows them, so they are built in; the "device" page of the Configuration
/// document may say it better.
/// </summary>
public sealed class DeviceTexts(SplashReader reader, PreferenceStore store)
{
    /// <summary>
    /// Albanian comes first and English second; both are strings, so a swapped pair would compile
    /// unnoticed. The initializer assigns through the indexer: a key written twice keeps the later
    /// pair and does not throw. Some keys are put together by their callers, such as "no_video" +
    /// "_title", so a search for the whole key may miss a use.
    /// </summary>
    static readonly Dictionary<string, (string Albanian, string English)> BuiltIn = new()
    {
        ["no_web_title"] = ("U hap në shfletues", "Opened in your browser"),
        ["no_web_text"] = ("Që faqet të hapen këtu brenda, instalo paketën libwebkit2gtk-4.1-0.", "To see pages right here, install the package libwebkit2gtk-4.1-0."),
        ["no_video_title"] = ("Videot nuk luhen ende", "Videos cannot play yet"),
        ["no_video_text"] = ("Për t'i parë, instalo paketat libvlc5 dhe vlc-plugin-base.", "To watch them, install the packages libvlc5 and vlc-plugin-base."),
        ["no_picture_title"] = ("Kjo nuk është fotografi", "That is not a picture"),
        ["no_picture_text"] = ("Nuk e hapëm dot këtë skedar. Zgjidh një fotografi PNG ose JPEG.", "We could not open this file. Choose a PNG or JPEG picture."),
        ["no_calls_title"] = ("Nuk telefonon dot nga këtu", "Cannot call from here"),
        ["no_calls_text"] = ("Kjo pajisje nuk ka program për telefonata. Merr {0} nga telefoni.", "This device has no program for calls. Dial {0} on your phone."),
        ["no_mail_title"] = ("E-maili nuk u hap", "The e-mail did not open"),
        ["no_mail_text"] = ("Kjo pajisje nuk ka program për e-mail. Instalo një dhe provoje përsëri.", "This device has no mail program. Install one and try again."),
        ["no_mail_to_text"] = ("Kjo pajisje nuk ka program për e-mail. Shkruaj te {0} nga posta jote.", "This device has no mail program. Write to {0} from your own mailbox."),
        ["no_program_title"] = ("Lidhja nuk u hap", "The link did not open"),
        ["no_program_text"] = ("Kjo pajisje nuk ka program që ta hapë. Adresa është {0}", "This device has no program that opens it. The address is {0}"),
        ["understood"] = ("E kuptova", "Got it"),
        ["page_failed_title"] = ("Faqja nuk u hap", "The page did not open"),
        ["page_failed_text"] = ("Kontrollo lidhjen dhe provoje përsëri.", "Check your connection and try again."),
        ["page_again"] = ("Provo përsëri", "Try again"),
        ["contacts_title"] = ("Zgjidh një mik", "Choose a friend"),
        ["contacts_search"] = ("Emri ose numri", "Name or number"),
        ["contacts_none_title"] = ("Ende pa kontakte", "No contacts yet"),
        ["contacts_none_text"] = ("Shtoji nga një skedar .vcf i telefonit ose i postës.", "Add them from a .vcf file of your phone or mail program."),
        ["contacts_not_found"] = ("Nuk gjetëm askënd", "Nobody found"),
        ["contacts_not_found_text"] = ("Provo një emër ose numër tjetër.", "Try another name or number."),
        ["contacts_add"] = ("Shto nga një skedar", "Add from a file"),
        ["share_title"] = ("Ndaje", "Share"),
        ["share_copy"] = ("Kopjo", "Copy"),
        ["share_copied"] = ("U kopjua", "Copied"),
        ["share_mail"] = ("Dërgo me e-mail", "Send by e-mail"),
        ["share_save"] = ("Ruaj foton", "Save the picture"),
        ["share_saved"] = ("U ruajt", "Saved"),
        ["share_not_saved"] = ("Nuk u ruajt. Provo një dosje tjetër.", "Not saved. Try another folder."),
    };

    /// <summary>
    /// Returns the text as it stands, with any {0} still in it; the caller has to fill that in.
    /// </summary>
    public string this[string key]
    {
        get
        {
            // A null or an empty text fails this pattern and falls through to the built-in pair,
            // so the page can replace single keys and leave the others out.
            if (reader.getStringFromSplash("device", key) is { Length: > 0 } own) return own;
            // A key that neither place knows throws KeyNotFoundException here, so a new key needs
            // its entry in the table even if the page has it.
            var (albanian, english) = BuiltIn[key];
            // Only exactly "en" gives English; anything else stored, such as "EN", gives Albanian.
            return store.Text(Cons.selectedLanguage) == "en" ? english : albanian;
        }
    }
}
