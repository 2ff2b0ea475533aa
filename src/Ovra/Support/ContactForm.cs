using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Support;

/// <summary>The complaint form. Its subjects are the entries of the customer's own menu; without any the customer writes one.</summary>
public sealed partial class ContactForm(Scene scene, Requests requests, SplashReader reader, SplashMenu menu) : Screen(scene, requests)
{
    public event Action? Finished;

    protected override bool OpensWithScene => false;

    public PageTexts Texts { get; } = reader.Page("support");

    [ObservableProperty]
    public partial string contactEmailfield { get; set; } = "";

    [ObservableProperty]
    public partial string contactSubjectfield { get; set; } = "";

    [ObservableProperty]
    public partial string contactMessagefield { get; set; } = "";

    /// <summary>The text key of what is wrong with the form. It stands at the field concerned.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(EmailError), nameof(SubjectError), nameof(MessageError))]
    public partial string contactErrorMessageField { get; private set; } = "";
    public string EmailError => Error("support_email_text");
    public string SubjectError => Error("support_subject_text");
    public string MessageError => Error("support_message_text");

    string Error(string key) => contactErrorMessageField == key ? Texts[key] : "";

    [ObservableProperty]
    public partial IReadOnlyList<DropDownContactsSubject> subjectsContainer { get; private set; } = [];

    [ObservableProperty]
    public partial bool isSubjectPanelOpen { get; set; }

    [ObservableProperty]
    public partial bool successPanel { get; set; }

    protected override void OnOpen() =>
        subjectsContainer = [
            .. menu
                .Items.Where(i => i.type == "dashboard" && i.value != "")
                .Select((item, index) => new DropDownContactsSubject(item.value, new RelayCommand(() => SelectSubject(index)))),
        ];

    [RelayCommand]
    public void openCloseSubjects() => isSubjectPanelOpen = !isSubjectPanelOpen;

    public void SelectSubject(int index)
    {
        Choose(subjectsContainer[index]);
        openCloseSubjects();
    }

    void Choose(DropDownContactsSubject? subject)
    {
        foreach (var row in subjectsContainer)
            row.IsSelected = row == subject;
        contactSubjectfield = subject?.Label ?? "";
    }

    partial void OncontactEmailfieldChanged(string value) => contactErrorMessageField = "";

    partial void OncontactSubjectfieldChanged(string value) => contactErrorMessageField = "";

    partial void OncontactMessagefieldChanged(string value) => contactErrorMessageField = "";

    string Check() =>
        !EmailAddresses.IsValidEmailAddress(contactEmailfield) ? "support_email_text"
        : contactSubjectfield == "" ? "support_subject_text"
        : contactMessagefield == "" ? "support_message_text"
        : "";

    [RelayCommand]
    public Task sendComplaint() =>
        Run(async () =>
        {
            // Cleared first: a field that is still wrong comes into view once more.
            contactErrorMessageField = "";
            contactEmailfield = contactEmailfield.Trim();
            contactErrorMessageField = Check();
            if (contactErrorMessageField != "")
                return;
            var request = Http.prepareRaiseComplaint(contactEmailfield, contactSubjectfield, contactMessagefield);
            var handling = Handling.StayRenewing with
            {
                Waiting = Texts["support_sending"],
                TryAgain = () => sendComplaintCommand.Execute(null),
            };
            if (await Try(request, handling) is not { } reply)
                return;
            if (reply.IsSuccess)
                successPanel = true;
            else
                Refused(request, reply, Handling.Stay with { Reports = false });
        });

    /// <summary>The customer has read that the message arrived. The next one starts empty.</summary>
    partial void OnsuccessPanelChanged(bool value)
    {
        if (value)
            return;
        Choose(null);
        contactMessagefield = "";
        Finished?.Invoke();
    }

    [RelayCommand]
    void CloseSuccess() => successPanel = false;
}

/// <summary>One subject in the list that unfolds from its field.</summary>
public sealed partial class DropDownContactsSubject(string label, IRelayCommand choose) : ObservableObject
{
    public string Label => label;
    public IRelayCommand Choose => choose;

    [ObservableProperty]
    public partial bool IsSelected { get; set; }
}
