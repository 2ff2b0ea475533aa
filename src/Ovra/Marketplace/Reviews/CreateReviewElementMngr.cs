using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Marketplace.Reviews;

/// <summary>Where a review is written, or a reply, which carries no stars.</summary>
/// <param name="send">Gets the text.</param>
public sealed partial class CreateReviewElementMngr(PageTexts texts, bool isReply, Func<string, Task> send) : ObservableObject
{
    public PageTexts Texts => texts;
    public bool IsReply => isReply;
    public string Placeholder => texts[isReply ? "videdevizor_reply_placeholder" : "videdevizor_review_placeholder"];

    [ObservableProperty]
    public partial string comment { get; set; } = "";

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(SendCommand))]
    public partial int selectedStars { get; set; }

    /// <summary>A rating needs at least one star.</summary>
    bool CanSend => isReply || selectedStars > 0;

    public int getSelectedStars() => selectedStars;

    public void Clear()
    {
        comment = "";
        selectedStars = 0;
    }

    [RelayCommand(CanExecute = nameof(CanSend))]
    Task Send() => send(comment);
}
