using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Marketplace.Reviews;

/// <summary>The row of a review. It can only be read until its list gives it actions.</summary>
public sealed partial class reviewElementMngr(Review review, PageTexts texts) : ObservableObject
{
    Func<string, Task>? sendsReply;

    public Review Review => review;
    public PageTexts Texts => texts;
    public ReviewPart Comment { get; } = new(review.Comment, texts);
    public ReviewPart Reply { get; } = new(review.Reply, texts);
    public bool hasReply => review.Reply.Exists;
    public bool createReplyBtn => sendsReply != null && createReplyElementMngr == null;

    /// <summary>Null until the customer sets out to reply.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(createReplyBtn))]
    public partial CreateReviewElementMngr? createReplyElementMngr { get; private set; }

    public void setSaveEditedCommentButtonListener(Func<string, Task> action) => Comment.Saves = action;

    public void setDeleteCommentButtonListener(Action action) => Comment.Deletes = action;

    public void setSaveEditedReplyButtonListener(Func<string, Task> action) => Reply.Saves = action;

    public void setDeleteReplyButtonListener(Action action) => Reply.Deletes = action;

    public void setCreateReplyButtonListener(Func<string, Task> action) => sendsReply = action;

    [RelayCommand]
    void openCreateReplyBtnPresser() => createReplyElementMngr = new(texts, isReply: true, sendsReply!);
}

/// <summary>The comment or the reply in a row.</summary>
public sealed partial class ReviewPart(ReviewItem item, PageTexts texts) : ObservableObject
{
    public ReviewItem Item => item;
    public PageTexts Texts => texts;

    /// <summary>How much of its row of stars is filled; a reply has none.</summary>
    public double StarShare => (item.Stars ?? 0) / 5;

    /// <summary>Gets the edited text. Editing ends when the list is read again.</summary>
    public Func<string, Task>? Saves { get; set; }
    public Action? Deletes { get; set; }

    public bool HasActions => Saves != null || Deletes != null;
    public bool CanEdit => Saves != null && !IsEditing;
    public bool CanDelete => Deletes != null && !IsEditing;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(CanEdit), nameof(CanDelete))]
    public partial bool IsEditing { get; private set; }

    [ObservableProperty]
    public partial string EditedText { get; set; } = "";

    [RelayCommand]
    void Edit()
    {
        EditedText = item.Text;
        IsEditing = true;
    }

    [RelayCommand]
    void Cancel() => IsEditing = false;

    [RelayCommand]
    Task Save() => Saves!(EditedText);

    [RelayCommand]
    void Delete() => Deletes!();
}
