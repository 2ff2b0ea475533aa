using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Reviews;

namespace Ovra.Marketplace.Profiles;

/// <summary>A profile with the reviews written about it, for a buyer or for its owner.</summary>
public abstract partial class TraderPage(MarketServices market) : MarketScreen(market)
{
    Func<Task>? deletion;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(Caption), nameof(Whereabouts))]
    public partial MarketProfile Trader { get; protected set; } = MarketProfile.None;

    [ObservableProperty]
    public partial bool deleteReviewConfirmPopUp { get; set; }

    public string Caption => Trader.Name == "" ? "" : Texts.Fill("videdevizor_profile_caption", Trader.Name.ToUpperInvariant());

    /// <summary>The line below the name.</summary>
    public virtual string Whereabouts => Trader.Town;

    public PagedList<reviewElementMngr> Reviews => field ??= Pages(getReviews, record => Row(new(record)), row => row.Review.IsListed);

    /// <summary>"buyer" or "seller": the side that the customer is on here.</summary>
    protected abstract string Role { get; }
    protected abstract Handling ReadingReviews { get; }

    protected MarketProfile Own => MarketProfile.Stored(Market.Store);

    [RelayCommand]
    void EnlargePicture()
    {
        if (Trader.Picture != "")
            Market.Gallery.showGalleryForUrlsAtPosition([Trader.Picture], 0);
    }

    [RelayCommand]
    protected Task ReadReviews() => Reviews.Reload();

    async Task<Json?> getReviews(int limit)
    {
        var request = Http.prepareGetReviews(Trader.Id, limit, PageSize);
        if (await Succeed(request, ReadingReviews) is not { } reply)
            return null;
        if (!reply.Body.Exists)
            Requests.Unreadable(Scene, request, reply, ReadingReviews);
        if (reply.Body.Any(record => new Review(record) is { IsPosted: true, IsListed: false }))
            ReviewWasSkipped(request, reply);
        return reply.Body;
    }

    /// <summary>A posted review cannot be read; the rest of its page shows.</summary>
    protected abstract void ReviewWasSkipped(WebRequest request, WebReply reply);

    reviewElementMngr Row(Review review)
    {
        var row = new reviewElementMngr(review, Texts);
        if (review.IsListed)
            AddCommentAndReplyClone(row);
        return row;
    }

    /// <summary>Gives a row the actions that this side has.</summary>
    protected abstract void AddCommentAndReplyClone(reviewElementMngr row);

    /// <summary>When a change fails, what was typed stays in its row.</summary>
    /// <param name="readAgain">Where more than the reviews changes.</param>
    protected Task ChangeReview(WebRequest request, Func<Task>? readAgain = null) =>
        Run(async () =>
        {
            if (!await Tell(request, Handling.Stay))
                return;
            deleteReviewConfirmPopUp = false;
            await (readAgain ?? ReadReviews)();
        });

    protected Task deleteCommentOperation(Review review, Func<Task>? readAgain = null) =>
        ChangeReview(Http.prepareDeleteComment(review.Id, review.FirstComment.Id, review.FirstComment.AuthorId, Own.Name, Role), readAgain);

    protected void AskToDelete(Func<Task> delete)
    {
        deletion = delete;
        deleteReviewConfirmPopUp = true;
    }

    [RelayCommand]
    Task deleteCommentOrReply() => deletion?.Invoke() ?? Task.CompletedTask;

    [RelayCommand]
    void Keep() => deleteReviewConfirmPopUp = false;
}
