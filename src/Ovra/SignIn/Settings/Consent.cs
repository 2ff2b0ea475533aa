using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation;

namespace Ovra.SignIn;

/// <summary>What the customer may agree to. It may still be on its way, or may not have come.</summary>
public sealed partial class ConsentList(PageTexts texts, Func<Task> readAgain) : ObservableObject
{
    public PageTexts Texts => texts;
    [ObservableProperty] public partial IReadOnlyList<Consent> Rows { get; private set; } = [];
    [ObservableProperty] public partial bool IsWaiting { get; private set; }
    [ObservableProperty] public partial bool IsMissing { get; private set; }
    [ObservableProperty] public partial bool IsEmpty { get; private set; }

    public void Wait() => (Rows, IsWaiting, IsMissing, IsEmpty) = ([], true, false, false);

    /// <param name="rows">Null when they did not come.</param>
    public void Show(IReadOnlyList<Consent>? rows) => (Rows, IsWaiting, IsMissing, IsEmpty) = (rows ?? [], false, rows == null, rows is []);

    [RelayCommand] Task ReadAgain() => readAgain();
}

/// <summary>One switch.</summary>
public sealed partial class Consent(string id, string name, string description, bool isOn, Func<Consent, Task<bool>> send) : ObservableObject
{
    bool accepted = isOn;
    int flips;

    public string Id => id;
    public string Name => name;
    public string Description => description;
    public bool HasDescription => description != "";
    [ObservableProperty] public partial bool IsOn { get; set; } = isOn;

    /// <summary>The customer has moved the switch. A refused move goes back, unless the switch has been moved again since.</summary>
    [RelayCommand(AllowConcurrentExecutions = true)]
    async Task Flip()
    {
        var (flip, wanted) = (++flips, IsOn);
        if (await send(this)) accepted = wanted;
        else if (flip == flips) IsOn = accepted;
    }
}
