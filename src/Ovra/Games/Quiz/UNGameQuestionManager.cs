/*
 * Holds what a quiz view shows of one question: its texts, its lettered options and the popup that
 * follows an answer or a level. Pressing an option calls back into Choose, which turns the others
 * off and then tells the owner through the action given at construction. The popup methods go
 * through Show, which closes whatever was open before it sets the texts and the new flag.
 */
using System.Collections.ObjectModel;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Games.Quiz;

/// <summary>A question with its options, and what the backend has said to the answer or to the whole level.</summary>
public sealed partial class UNGameQuestionManager(Action chosen) : ObservableObject
{
    [ObservableProperty]
    public partial string quizTypeName { get; set; } = "";

    [ObservableProperty]
    public partial string question { get; set; } = "";

    [ObservableProperty]
    public partial string questionsActualTotal { get; set; } = "";
    /// <summary>
    /// The order matters: Chosen returns a position in this list, and AddOption takes the next
    /// letter from its count.
    /// </summary>
    public ObservableCollection<QuizOption> optionsContainer { get; } = [];

    /// <summary>-1 while no option is chosen.</summary>
    public int Chosen => optionsContainer.ToList().FindIndex(option => option.IsOn);

    [ObservableProperty]
    public partial bool correctPopup { get; private set; }

    [ObservableProperty]
    public partial bool incorrectPopup { get; private set; }

    [ObservableProperty]
    public partial bool timeOverPopup { get; private set; }

    [ObservableProperty]
    public partial bool quizFinishedPopup { get; private set; }

    [ObservableProperty]
    public partial bool quizFinishedSuccessIcon { get; private set; }

    [ObservableProperty]
    public partial bool quizFinishedFailIcon { get; private set; }

    /// <summary>The texts of the popup that shows.</summary>
    [ObservableProperty]
    public partial string Title { get; private set; } = "";

    [ObservableProperty]
    public partial string Description { get; private set; } = "";

    /// <summary>
    /// The letter comes from the number of options already there: the first gets A, the third C,
    /// and an emptied list starts at A again.
    /// </summary>
    public void AddOption(string text) => optionsContainer.Add(new((char)('A' + optionsContainer.Count), text, Choose));

    void Choose(QuizOption option)
    {
        foreach (var each in optionsContainer)
            each.IsOn = each == option;
        // Called only after the marks are set, so that the owner reads the new choice from Chosen.
        chosen();
    }

    /// <summary>
    /// Clears the two icons as well, or a failed level's icon could still be on when a later one is
    /// passed.
    /// </summary>
    public void CloseAllPopUps() =>
        correctPopup = incorrectPopup = timeOverPopup = quizFinishedPopup = quizFinishedSuccessIcon = quizFinishedFailIcon = false;

    public void showCorectPopup(string title, string desc) => Show(title, desc, () => correctPopup = true);

    public void showInCorectPopup(string title, string desc) => Show(title, desc, () => incorrectPopup = true);

    public void showTimeOverPopup(string title, string desc) => Show(title, desc, () => timeOverPopup = true);

    public void showQuizFinishedPopup(string title, string desc, string status) =>
        Show(
            title,
            desc,
            () =>
            {
                quizFinishedPopup = true;
                // With a status other than these two or "failed" the popup opens without an icon.
                quizFinishedSuccessIcon = status is "passed" or "completed";
                quizFinishedFailIcon = status == "failed";
            }
        );

    /// <summary>
    /// The flag comes as an action because it has to be set after CloseAllPopUps; set earlier, it
    /// would be cleared again at once.
    /// </summary>
    void Show(string title, string desc, Action popup)
    {
        CloseAllPopUps();
        Title = title;
        Description = desc;
        popup();
    }
}

public sealed partial class QuizOption(char letter, string text, Action<QuizOption> choose) : ObservableObject
{
    public string Letter => letter.ToString();
    /// <summary>
    /// Joins the letter to a fixed word, as in "OptionA" for the first.
    /// </summary>
    public string Name => "Option" + letter;
    public string Text => text;

    [ObservableProperty]
    public partial bool IsOn { get; set; }

    /// <summary>
    /// Hands itself to the manager instead of setting IsOn, since only the manager can turn the
    /// other options off.
    /// </summary>
    [RelayCommand]
    void Choose() => choose(this);
}
