using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>What the customer may agree to.</summary>
public sealed partial class ConsentList(PageTexts texts, Func<Task> readAgain) : ObservableObject
{
    public PageTexts Texts => texts;

    [ObservableProperty]
    public partial IReadOnlyList<Consent> Rows { get; private set; } = [];

    [ObservableProperty]
    public partial bool IsReading { get; private set; }

    [ObservableProperty]
    public partial bool HasFailed { get; private set; }

    public void Wait()
    {
        Rows = [];
        IsReading = true;
        HasFailed = false;
    }

    /// <param name="rows">Null when they did not come.</param>
    public void Show(IReadOnlyList<Consent>? rows)
    {
        Rows = rows ?? [];
        IsReading = false;
        HasFailed = rows == null;
    }

    [RelayCommand]
    Task ReadAgain() => readAgain();
}

/// <summary>One switch.</summary>
public sealed partial class Consent(string id, string name, string description, bool isOn, Func<Consent, Task<bool>> send)
    : ObservableObject
{
    (int Flip, bool IsOn) accepted = (0, isOn);
    int flips,
        answers;

    public string Id => id;
    public string Name => name;
    public string Description => description;
    public bool HasDescription => description != "";

    [ObservableProperty]
    public partial bool IsOn { get; set; } = isOn;

    /// <summary>
    /// The customer has moved the switch, perhaps several times in a row. Once all is answered it stands where the backend has
    /// last taken it: a refused move goes back.
    /// </summary>
    [RelayCommand(AllowConcurrentExecutions = true)]
    async Task Flip()
    {
        var flip = ++flips;
        var wanted = IsOn;
        if (await send(this) && flip > accepted.Flip)
            accepted = (flip, wanted);
        if (++answers == flips)
            IsOn = accepted.IsOn;
    }
}
