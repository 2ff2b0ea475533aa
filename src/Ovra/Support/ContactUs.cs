using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Support;

/// <summary>Help: a landing view, questions with their answers to search, and the way to the complaint form.</summary>
public sealed partial class ContactUs : Controller
{
    readonly GeneralFunctions general;

    public ContactUs(Scene scene, SplashReader reader, GeneralFunctions general, ContactForm form)
        : base(scene)
    {
        this.general = general;
        Texts = reader.Page("support");
        Form = form;
        form.Finished += showFAQPreviewPanel;
        allFAQclonesList = [.. reader.Numbered("faqs").Select(q => new DropDownContactsFaqs(q["text"], q["value"]))];
        Search();
    }

    public PageTexts Texts { get; }
    public ContactForm Form { get; }
    public IReadOnlyList<DropDownContactsFaqs> allFAQclonesList { get; }

    /// <summary>The landing view.</summary>
    [ObservableProperty]
    public partial bool FAQPreviewPanel { get; private set; } = true;

    [ObservableProperty]
    public partial bool FAQCataloguePanel { get; private set; }

    [ObservableProperty]
    public partial bool ContactFormPanel { get; private set; }

    [ObservableProperty]
    public partial string searchInputField { get; set; } = "";

    /// <summary>The questions that the search has left.</summary>
    [ObservableProperty]
    public partial IReadOnlyList<DropDownContactsFaqs> Found { get; private set; } = [];

    [ObservableProperty]
    public partial string FoundText { get; private set; } = "";

    public void showFAQPreviewPanel()
    {
        closeAllPanels();
        FAQPreviewPanel = true;
    }

    [RelayCommand]
    public void showFAQCataloguePanel()
    {
        closeAllPanels();
        FAQCataloguePanel = true;
    }

    [RelayCommand]
    public void showContactFormPanel()
    {
        closeAllPanels();
        ContactFormPanel = true;
        Form.Open();
    }

    public void closeAllPanels() => FAQPreviewPanel = FAQCataloguePanel = ContactFormPanel = false;

    protected override bool OnBack()
    {
        if (FAQPreviewPanel)
            return false;
        showFAQPreviewPanel();
        return true;
    }

    partial void OnsearchInputFieldChanged(string value) => Search();

    public void Search()
    {
        var words = searchInputField.Trim();
        Found = [.. allFAQclonesList.Where(q => q.Has(words))];
        FoundText = Texts.Counted("support_found", Found.Count).Replace("{0}", Found.Count.ToString());
    }

    [RelayCommand]
    void ClearSearch() => searchInputField = "";

    [RelayCommand]
    public void openFBMessenger() => general.OpenUrlExternaly(Texts["support_facebook_url"]);

    [RelayCommand]
    public void openInstagramPage() => general.OpenUrlExternaly(Texts["support_instagram_url"]);

    [RelayCommand]
    public void openWhatsappPage() => general.OpenUrlExternaly(Texts["support_whatsapp_url"]);
}

/// <summary>One question whose answer folds out.</summary>
public sealed partial class DropDownContactsFaqs(string question, string answer) : ObservableObject
{
    readonly string searched = Letters.Plain(question + "\n" + answer);

    public string Question => question;
    public string Answer => answer;

    [ObservableProperty]
    public partial bool isOpen { get; set; }

    public bool Has(string words) => searched.Contains(Letters.Plain(words));
}
