using Avalonia;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Share;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Video;

namespace Ovra.Home.Stories;

/// <summary>What stories draw on.</summary>
public sealed record StoryServices(
    Requests Requests,
    SplashReader Texts,
    LoadImageUtils Pictures,
    Videos Videos,
    ShareSheet Share,
    GeneralFunctions General,
    DebugLog Log
);

/// <summary>Shows the stories of one partner, one after the other, and reports what the customer does with them.</summary>
public abstract partial class StoryPlayer(Scene scene, StoryServices services) : Screen(scene, services.Requests)
{
    /// <summary>The places of a story's picture and of its icon.</summary>
    static readonly Size Frame = new(390, 693),
        Icon = new(44, 44);

    /// <summary>How far a story can be pulled down before it goes, as a part of its height.</summary>
    const double Holds = 0.12;

    /// <summary>Heights a second at which it goes.</summary>
    const double Fall = 2.6;

    /// <summary>A picture that comes sooner needs no loader.</summary>
    const double Patience = 0.4;

    List<Story> stories = [];
    int currentStoryIndex,
        userTimesOpenedStories;
    double currentStoryElapsedTime,
        waited;
    DateTimeOffset pauseStoryTime,
        playStoryTime;
    long currentStoryLastFrameShowTime;
    bool isLeaving;
    IDisposable? progress,
        slide;

    public PageTexts Texts { get; } = services.Texts.Page("stories");

    /// <summary>The partner's.</summary>
    [ObservableProperty]
    public partial string Name { get; private set; } = "";

    [ObservableProperty]
    public partial string Logo { get; private set; } = "";

    /// <summary>The address of the first picture among the stories; "" for none.</summary>
    [ObservableProperty]
    public partial string Cover { get; private set; } = "";

    [ObservableProperty]
    public partial bool IsShown { get; private set; }

    /// <summary>Opened since its screen came on.</summary>
    [ObservableProperty]
    public partial bool IsSeen { get; private set; }

    [ObservableProperty]
    public partial int totalStories { get; private set; }

    /// <summary>The stories seen, with the part of the present one: 1.5 is half way through the second.</summary>
    [ObservableProperty]
    public partial double Progress { get; private set; }

    [ObservableProperty]
    public partial Story? Story { get; private set; }

    /// <summary>The picture shown last: it stays behind a video.</summary>
    [ObservableProperty]
    public partial ImageStory? Background { get; private set; }

    [ObservableProperty]
    public partial string Age { get; private set; } = "";

    [ObservableProperty]
    public partial bool IsLiked { get; private set; }

    [ObservableProperty]
    public partial bool IsWaiting { get; private set; }

    /// <summary>How far the story is pulled down, as a part of its height.</summary>
    [ObservableProperty]
    public partial double Pulled { get; private set; }

    /// <summary>The next showing goes on after the story shown last, and from the first after the last.</summary>
    int Next => userTimesOpenedStories == 0 || currentStoryIndex + 1 >= totalStories ? 0 : currentStoryIndex + 1;

    // ---- preparation

    /// <summary>Reads the partner's stories and fetches their pictures one after the other, before anybody asks for them.</summary>
    protected async Task Prepare(Json partner)
    {
        Name = partner["name"];
        Logo = partner["href"];
        stories = Story.Read(partner, services.Pictures, services.Videos);
        totalStories = stories.Count;
        Cover = stories.OfType<ImageStory>().FirstOrDefault()?.backgroundImageUrl ?? "";
        HoldMedia();
        foreach (var story in stories)
        {
            await services.Pictures.DownloadTexture(story.partnerIconUrl, Room(Icon), Closed);
            if (story is ImageStory image)
                await services.Pictures.DownloadTexture(image.backgroundImageUrl, Room(Frame), Closed);
        }
    }

    PixelSize Room(Size size) => PixelSize.FromSize(size, Scene.Frames.Scaling);

    /// <summary>It shows its last story: what follows can get ready.</summary>
    public bool IsAtLast => IsShown && currentStoryIndex == totalStories - 1;

    /// <summary>This partner's turn comes after the story on show.</summary>
    protected virtual bool IsNext => false;

    /// <summary>Another story is on show, or none.</summary>
    protected virtual void ShowingChanged() => HoldMedia();

    /// <summary>Keeps the pictures and videos that are on show or come next, and lets go of all others.</summary>
    public void HoldMedia()
    {
        for (var i = 0; i < stories.Count; i++)
        {
            var story = stories[i];
            var comesNext = i == (IsShown ? currentStoryIndex + 1 : Next);
            // A video takes a player of its own, so only the very next one waits with its first picture.
            var isHeld =
                story is ImageStory
                    ? comesNext || IsShown && (story == Background || Math.Abs(i - currentStoryIndex) == 1)
                    : comesNext && (IsShown || IsNext) || IsShown && story == Story;
            if (isHeld)
                _ = Run(() => story.Prepare(Room(Frame)));
            else
                story.Release();
        }
    }

    // ---- showing

    public void Show()
    {
        if (totalStories == 0)
            return;
        var first = Next;
        userTimesOpenedStories++;
        isLeaving = false;
        Pulled = 0;
        IsShown = true;
        IsSeen = true;
        slide?.Dispose();
        StartLoadingStory(first);
    }

    public void StartLoadingStory(int index)
    {
        var last = Story;
        var story = stories[index];
        currentStoryIndex = index;
        currentStoryElapsedTime = 0;
        waited = 0;
        Progress = index;
        Story = story;
        if (story is ImageStory image)
            Background = image;
        last?.Rewind();
        ShowingChanged();
        Age = story.Age(Scene.Time.GetLocalNow().DateTime);
        setLikeStatus(story.isCustomerVisible);
        PlayStory();
        Report(Http.prepareOpenStory(story.Id));
    }

    public void setLikeStatus(bool likeStatus) => IsLiked = likeStatus;

    protected abstract void AfterLast();
    protected abstract void BeforeFirst();

    /// <param name="next">Brings on what comes instead, before this one goes.</param>
    protected void Hide(Action? next = null)
    {
        progress?.Dispose();
        slide?.Dispose();
        Story?.Pause();
        next?.Invoke();
        IsShown = IsWaiting = false;
        // The view still shows it while it fades.
        RunTaskAfterDelay(0.3, ShowingChanged);
    }

    protected override void OnClose()
    {
        progress?.Dispose();
        slide?.Dispose();
        foreach (var story in stories)
            story.Release();
    }

    // ---- progress

    public void PauseStory()
    {
        pauseStoryTime = Scene.Time.GetLocalNow();
        progress?.Dispose();
        Story?.Pause();
    }

    public void PlayStory()
    {
        playStoryTime = Scene.Time.GetLocalNow();
        if (isLeaving)
            return;
        Story?.Play();
        progress?.Dispose();
        currentStoryLastFrameShowTime = Scene.Time.GetTimestamp();
        progress = Scene.Frames.Each(_ => UpdateStoryStatus());
    }

    void UpdateStoryStatus()
    {
        var now = Scene.Time.GetTimestamp();
        var passed = Scene.Time.GetElapsedTime(currentStoryLastFrameShowTime, now).TotalSeconds;
        currentStoryLastFrameShowTime = now;
        // Nobody has seen anything of it yet.
        if (!Story!.IsReady)
        {
            waited += passed;
            IsWaiting = waited > Patience && !Story.HasFailed;
            if (Story.HasFailed)
                progress?.Dispose();
            return;
        }
        IsWaiting = false;
        currentStoryElapsedTime += passed;
        var part = Story.Part(ref currentStoryElapsedTime);
        Progress = currentStoryIndex + Math.Min(1, part);
        if (part > 1)
            OpenNextStory(openedByUser: false);
    }

    public void OpenNextStory(bool openedByUser)
    {
        if (isLeaving || !IsShown)
            return;
        PlayStory();
        if (openedByUser)
        {
            if (playStoryTime - pauseStoryTime < TimeSpan.FromSeconds(1))
                Report(Http.prepareSkippedStory(Story!.Id, (float)currentStoryElapsedTime));
            else
                ReportHold();
        }
        if (currentStoryIndex < totalStories - 1)
            StartLoadingStory(currentStoryIndex + 1);
        else
            AfterLast();
    }

    public void OpenPreviousStory()
    {
        if (isLeaving || !IsShown)
            return;
        PlayStory();
        if (currentStoryIndex > 0)
            StartLoadingStory(currentStoryIndex - 1);
        else
            BeforeFirst();
    }

    // ---- pulling it down

    /// <param name="position">How far the finger has pulled it, as a part of its height.</param>
    public void OnStoryScrolled(double position)
    {
        if (isLeaving || !IsShown)
            return;
        slide?.Dispose();
        Pulled = position;
        if (position > Holds)
            DissmissStory();
    }

    /// <summary>The finger has let go.</summary>
    public void OnEndDrag()
    {
        if (!IsShown)
            return;
        PlayStory();
        ReportHold();
        if (isLeaving)
            return;
        slide = Scene.Frames.Each(seconds =>
        {
            Pulled = Pulled < 0.001 ? 0 : Pulled * Math.Exp(-14 * seconds);
            if (Pulled == 0)
                slide?.Dispose();
        });
    }

    public void DissmissStory()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        progress?.Dispose();
        Story?.Pause();
        slide?.Dispose();
        slide = Scene.Frames.Each(SendToBottom);
    }

    void SendToBottom(double seconds)
    {
        Pulled += Fall * seconds;
        if (Pulled < 1)
            return;
        Report(Http.prepareCloseStory(Story!.Id, (float)currentStoryElapsedTime));
        Hide();
    }

    // ---- buttons

    [RelayCommand]
    void LearnMore()
    {
        Report(Http.prepareCTAStory(Story!.Id, (float)currentStoryElapsedTime));
        var learnMoreUrl = Story.ActionLink;
        RunTaskAfterDelay(
            0.05,
            () =>
            {
                services.Log.Write(nameof(LearnMore), learnMoreUrl);
                services.General.openSceneForDeepLink(learnMoreUrl);
            }
        );
    }

    /// <summary>The heart follows once the operator has taken the like, if the customer is still looking.</summary>
    [RelayCommand]
    void LikeStory()
    {
        var liked = Story!;
        var showing = userTimesOpenedStories;
        Report(
            Http.prepareLikeStory(liked.Id, (float)currentStoryElapsedTime),
            () =>
            {
                if (!IsShown || showing != userTimesOpenedStories)
                    return;
                liked.isCustomerVisible = !liked.isCustomerVisible;
                if (Story == liked)
                    setLikeStatus(liked.isCustomerVisible);
            }
        );
    }

    [RelayCommand]
    void ShareStory()
    {
        const string link = "ovra://mainMenu";
        Report(Http.prepareSharedStoryEvent(Story!.Id, (float)currentStoryElapsedTime));
        services.Log.Write(nameof(ShareStory), "story Deeplink " + link);
        services.Share.ShareText(link);
        PauseStory();
    }

    void ReportHold() => Report(Http.prepareHoldStory(Story!.Id, pauseStoryTime, (playStoryTime - pauseStoryTime).ToString("c")));

    void Report(WebRequest report, Action? accepted = null) =>
        _ = Run(async () =>
        {
            if (await Try(report, Handling.Unseen) is { Status: 201 })
                accepted?.Invoke();
        });
}
