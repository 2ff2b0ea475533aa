/*
 * Collects a student card number, a name and a birthday over pages 0 to 2, and sends them in one
 * registration request. Continue moves on only when the current page has no missing field, and
 * StepBack returns. validateCardData checks the shape of the date before SendStudentCardData makes
 * the call. The owner sets Registered and Finished beforehand: the first judges a successful
 * reply, the second runs at the end of Finish.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.SignIn.Shared;

/// <summary>Registers a student card in three pages: its number, whose it is, and a last look.</summary>
public sealed partial class StudentCardForm(Scene scene, Requests requests, SplashReader reader) : Screen(scene, requests)
{
    const string WrongBirthday = "Ju lutem vendosni ditelindjen ne formatin e duhur   dd/mm/yyyy";

    public PageTexts Texts { get; } = reader.Page("StudentCard");

    /// <summary>The card is registered; the reply may carry a sign-in. False when the reply lacks what the screen needs.</summary>
    public Func<Json, bool> Registered { get; set; } = body => body.Exists;

    /// <summary>The customer has read that it worked.</summary>
    public Action Finished { get; set; } = () => { };

    /// <summary>0, 1 or 2.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(Step), nameof(paginationNumber), nameof(IsLastPage))]
    public partial int Page { get; set; }
    public int Step => Page + 1;
    /// <summary>
    /// Counts from one for the reader: Page 0 puts 1 in place of {0}. Page announces the change, as
    /// this has no setter of its own.
    /// </summary>
    public string paginationNumber => Texts["student_card_registration_step"].Replace("{0}", Step.ToString());
    public bool IsLastPage => Page == 2;

    [ObservableProperty]
    public partial string studentCardCode { get; set; } = "";

    [ObservableProperty, NotifyPropertyChangedFor(nameof(FullName))]
    public partial string studentName { get; set; } = "";

    [ObservableProperty, NotifyPropertyChangedFor(nameof(FullName))]
    public partial string studentSurName { get; set; } = "";
    public BirthDate studentBirthday { get; } = new(reader, "dd/MM/yyyy");
    public string FullName => $"{studentName} {studentSurName}".Trim();

    // What is still missing.
    [ObservableProperty]
    public partial string CodeError { get; private set; } = "";

    [ObservableProperty]
    public partial string NameError { get; private set; } = "";

    [ObservableProperty]
    public partial string SurNameError { get; private set; } = "";

    [ObservableProperty]
    public partial string BirthdayError { get; private set; } = "";

    [ObservableProperty]
    public partial bool informationPopUp { get; set; }

    [ObservableProperty]
    public partial bool errorPopUp { get; set; }

    [ObservableProperty]
    public partial string ErrorText { get; private set; } = "";

    /// <summary>
    /// The handler does not look at which property changed, so merely opening the date panel clears
    /// the error too.
    /// </summary>
    protected override void OnOpen() => studentBirthday.PropertyChanged += (_, _) => BirthdayError = "";

    partial void OnstudentCardCodeChanged(string value) => CodeError = "";

    partial void OnstudentNameChanged(string value) => NameError = "";

    partial void OnstudentSurNameChanged(string value) => SurNameError = "";

    [RelayCommand]
    void Continue()
    {
        // Must run before the test below, which knows a field is missing only by its error text.
        MarkMissing();
        // The joined texts are empty only when all three are, so one missing field holds the page.
        var isFilled = Page == 0 ? CodeError == "" : NameError + SurNameError + BirthdayError == "";
        if (isFilled)
            Page++;
    }

    void MarkMissing()
    {
        // A value of blanks counts as missing, but the typed value itself is not trimmed.
        string Missing(string value, string text) => value.Trim() == "" ? Texts[text] : "";
        if (Page == 0)
            CodeError = Missing(studentCardCode, "student_card_registration_code_missing");
        else
        {
            NameError = Missing(studentName, "student_card_registration_name_missing");
            SurNameError = Missing(studentSurName, "student_card_registration_surname_missing");
            BirthdayError = Missing(studentBirthday.Text, "student_card_registration_birthday_missing");
        }
    }

    bool CanStepBack => Page > 0;

    [RelayCommand(CanExecute = nameof(CanStepBack))]
    void StepBack() => Page--;

    [RelayCommand]
    public Task validateCardData() =>
        Run(async () =>
        {
            // A date can be present and still not fit, because BirthDate.Take keeps one that it
            // cannot read as it was written. With this form's format 14/05/2006 passes, while
            // 05/14/2006 fails for its month 14.
            if (!studentBirthday.IsWhole)
            {
                var text = Texts["student_card_registration_birthday_wrong"];
                Requests.ErrorPanel.Complain(
                    text != "" ? text : WrongBirthday,
                    then: () =>
                    {
                        // The date is entered on page 1. Page has to be set first, because
                        // MarkMissing chooses by it which fields to check.
                        Page = 1;
                        MarkMissing();
                    }
                );
            }
            else
                await SendStudentCardData(studentCardCode, studentName, studentSurName, studentBirthday.Text);
        });

    async Task SendStudentCardData(string cardCode, string name, string lastname, string birthday)
    {
        // No token is sent, so a 401 is a refusal like any other.
        var request = Http.preparerequestStudentCardRegistration(cardCode, name, lastname, birthday);
        // Without a reply there is nothing to judge, so the form stays as it is and neither panel
        // opens.
        if (await Try(request, Handling.StaySignedOut) is not { } reply)
            return;
        if (reply.IsSuccess)
        {
            // A successful status is not enough: the owner may still find the body lacking, as
            // SignInStudent does when it holds no token. That case is then handled as a refusal.
            if (Registered(reply.Body))
                informationPopUp = true;
            else
                Refused(request, reply, Handling.Stay with { Reports = false });
            return;
        }
        // Set before the panel opens, so that it never shows the reason for an earlier refusal.
        ErrorText = Reason(reply);
        errorPopUp = true;
    }

    /// <summary>Back to the first page: the last one only shows what was typed.</summary>
    [RelayCommand]
    void ChangeDetails()
    {
        // The typed values stay, so the customer corrects them instead of starting over.
        errorPopUp = false;
        Page = 0;
    }

    [RelayCommand]
    void Finish()
    {
        informationPopUp = false;
        Page = 0;
        // Clearing through the properties also clears their errors. The name is gone before
        // Finished runs, so an owner that needs it must take it in Registered, as SignInStudent
        // does.
        studentCardCode = studentName = studentSurName = studentBirthday.Text = "";
        Finished();
    }
}
