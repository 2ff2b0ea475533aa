/*
 * Runs the page on which a buyer sees a seller, with products and reviews as two tabs and a
 * composer for a new rating. getSellerProfile stores the id, clears what belonged to the previous
 * seller and requests the profile. Once that arrives, Trader is set, both lists start to load and
 * the page shows. A new rating or a deleted comment goes through reloadSellerProfile again, since
 * the seller's score changes with it; an edited comment reloads only the reviews.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Reviews;

namespace Ovra.Marketplace.Profiles;

/// <summary>A seller as buyers see them: what they sell, what is said of them, and the buyer's own word.</summary>
public sealed partial class SellerProfileManager : TraderPage
{
    /// <summary>
    /// Raises no notification itself. Showing is announced through the two panel properties, so a
    /// new seller becomes visible there when one of them changes.
    /// </summary>
    string sellerID = "";

    /// <param name="open">Shows the product with this id.</param>
    public SellerProfileManager(MarketServices market, Action<string> open)
        : base(market)
    {
        Products = Pages(
            GetSellerProduts,
            record =>
                CardOf(
                        record,
                        id =>
                        {
                            // Hides this page before the product is opened.
                            GoBack();
                            open(id);
                        }
                    )
                    .Plain()
        );
        createCommentElement = new(Texts, isReply: false, rateUser);
    }

    public PagedList<productModelMngr> Products { get; }
    public CreateReviewElementMngr createCommentElement { get; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(Showing))]
    public partial bool sellerProfilePanel { get; private set; }

    /// <summary>The reviews show, instead of the products.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(Showing))]
    public partial bool commentsPanelContent { get; private set; }

    /// <summary>Changes with the seller and with the tab.</summary>
    public object Showing => (sellerID, commentsPanelContent);

    protected override string Role => "buyer";
    protected override Handling ReadingReviews { get; } = new() { Blocks = false, ExplainsRefusal = false };

    public void getSellerProfile(string sellerID)
    {
        // The id comes first, as the requests below read it. Clearing Trader and the composer
        // keeps the previous seller's name, and stars meant for them, from carrying over while the
        // new profile loads.
        this.sellerID = sellerID;
        Trader = MarketProfile.None;
        createCommentElement.Clear();
        openSellersActiveProducts();
        _ = reloadSellerProfile();
    }

    /// <summary>The page shows once it is known whose it is.</summary>
    Task reloadSellerProfile() =>
        Run(async () =>
        {
            // Without an answer the page stays as it was: hidden on the way in, still open after a
            // rating.
            if (await Ask(Http.prepareGetSellerProfile(sellerID), Unreported) is not { } found)
                return;
            // An empty reply counts as an error and not as a seller without data. The id is set to
            // the one asked for, because getReviews sends Trader.Id; so Trader must also be in
            // place before ReadReviews.
            Trader = found[0].Exists
                ? MarketProfile.From(found[0]) with
                {
                    Id = sellerID,
                }
                : throw new InvalidDataException("The reply holds no profile.");
            // Neither list is awaited, so the page shows while they still load.
            _ = ReadProducts();
            _ = ReadReviews();
            sellerProfilePanel = true;
        });

    [RelayCommand]
    Task ReadProducts() => Products.Reload();

    /// <summary>
    /// Pages fills limit with the same number that ProfileManager.GetTransactionHistory takes as
    /// its page; the size of a page is PageSize.
    /// </summary>
    Task<Json?> GetSellerProduts(int limit) => Ask(Http.prepareGetSellerProduts("active", sellerID, limit, PageSize), InProfile);

    [RelayCommand]
    void openSellersActiveProducts() => commentsPanelContent = false;

    [RelayCommand]
    void openSellersComments() => commentsPanelContent = true;

    Task rateUser(string comment) =>
        Run(async () =>
        {
            // The stars are read when the request is built, before Clear sets them to 0. If
            // sending fails, text and stars stay in the composer.
            var request = Http.prepareRateUser(comment, createCommentElement.getSelectedStars(), sellerID, Own.Id, "created");
            if (!await Tell(request, Handling.Stay))
                return;
            // With the stars left in place a second tap would rate again, and the new rating would take the written one's place.
            createCommentElement.Clear();
            await reloadSellerProfile();
        });

    protected override void AddCommentAndReplyClone(reviewElementMngr row)
    {
        var review = row.Review;
        // Only a comment that the backend marks as writable gets buttons; other rows are just
        // read.
        if (!review.Comment.IsWritable)
            return;
        row.setSaveEditedCommentButtonListener(text => editComment(review, text));
        row.setDeleteCommentButtonListener(() => AskToDelete(() => deleteComment(review)));
    }

    /// <summary>
    /// IsWritable was checked on the last comment, but the change addresses the first, as Review
    /// lays down.
    /// </summary>
    Task editComment(Review review, string editedComment) =>
        ChangeReview(
            Http.prepareEditComment(review.Id, review.FirstComment.Id, editedComment, review.FirstComment.AuthorId, Own.Name, Role)
        );

    /// <summary>Its stars leave the seller's rating.</summary>
    Task deleteComment(Review review) => deleteCommentOperation(review, reloadSellerProfile);

    protected override void ReviewWasSkipped(WebRequest request, WebReply reply) =>
        Requests.Report(Scene, request, reply, "A review cannot be read.");

    /// <summary>
    /// Returns true only if the page was open and is now hidden; false leaves the step back to the
    /// caller.
    /// </summary>
    public bool GoBack()
    {
        if (!sellerProfilePanel)
            return false;
        sellerProfilePanel = false;
        return true;
    }
}
