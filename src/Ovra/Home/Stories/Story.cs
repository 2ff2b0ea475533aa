using Avalonia;
using Avalonia.Media;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Video;
using Ovra.Values;

namespace Ovra.Home.Stories;

/// <summary>One story of a partner. Its picture or video is there only while it is needed.</summary>
public abstract partial class Story(Json item) : ObservableObject
{
    readonly Json product = item["product"];

    public string Id => item["id"];
    public string Title => product["name"];
    public string partnerIconUrl { get; private set; } = "";

    /// <summary>What its button says; "" for none.</summary>
    public string ActionText => Characteristic("CTAText");
    public string ActionLink => Characteristic("CTAUrl");

    /// <summary>The liked flag, for as long as the home screen stays.</summary>
    public bool isCustomerVisible
    {
        get => product["isCustomerVisible"].Truth;
        set => product["isCustomerVisible"] = value;
    }

    /// <summary>Null for a picture.</summary>
    public virtual StoryVideoPlayer? videoPlayerItem => null;

    /// <summary>There is something to look at, or it is certain that nothing will come.</summary>
    public abstract bool IsReady { get; }

    /// <summary>It cannot be shown.</summary>
    [ObservableProperty]
    public partial bool HasFailed { get; protected set; }

    /// <summary>The seconds that a picture stays.</summary>
    protected double Amount => (double)(Figures.ReadMeasure(product["productTerm"][0]["duration"]["amount"]) ?? 0);

    string Characteristic(string type) => product["productCharacteristic"].LastOrDefault(c => c["valueType"] == type)?["value"] ?? "";

    /// <summary>A partner's stories in their order. An item with neither picture nor video is none.</summary>
    public static List<Story> Read(Json partner, LoadImageUtils pictures, Videos videos) =>
        [
            .. partner["recommendationItem"]
                .OrderBy(item => item["priority"].Place)
                .Select(item => ReadItem(item, pictures, videos))
                .OfType<Story>(),
        ];

    static Story? ReadItem(Json item, LoadImageUtils pictures, Videos videos)
    {
        Story? story = null;
        foreach (var characteristic in item["product"]["productCharacteristic"])
        {
            var type = characteristic["valueType"].Text;
            var value = characteristic["value"].Text;
            if (type.Equals("image", StringComparison.OrdinalIgnoreCase))
                story = new ImageStory(item, value, pictures);
            else if (type.Equals("video", StringComparison.OrdinalIgnoreCase))
                story = new VideoStory(item, value, videos);
            // An icon belongs to the medium before it.
            else if (type == "icon")
                story?.partnerIconUrl = value;
        }
        return story;
    }

    /// <summary>How long ago it was published; "" after a month, and where the clocks differ.</summary>
    public string Age(DateTime now)
    {
        // The time is the customer's own, whatever the sign behind it says.
        if (Days.Clock(product["productTerm"][0]["validFor"]["startDateTime"]) is not { } published)
            return "";
        return (now - published) switch
        {
            { Ticks: < 0 } => "",
            { TotalMinutes: < 1 } age => $"{(long)age.TotalSeconds} s",
            { TotalHours: < 1 } age => $"{age.Minutes} m",
            { TotalDays: < 1 } age => $"{age.Hours} h",
            { TotalDays: < 30 } age => $"{age.Days} d",
            _ => "",
        };
    }

    /// <summary>Gets picture or video, so that it is there when the story comes on.</summary>
    /// <param name="room">The pixels it will fill.</param>
    public abstract Task Prepare(PixelSize room);

    public abstract void Release();

    /// <summary>Which part of it has been seen after so many seconds; above 1 it is over. Corrects the seconds if it did not keep up.</summary>
    public abstract double Part(ref double seconds);

    public virtual void Play() { }

    public virtual void Pause() { }

    /// <summary>It has been left: next time it begins anew.</summary>
    public virtual void Rewind() { }
}

public sealed partial class ImageStory(Json item, string backgroundImageUrl, LoadImageUtils pictures) : Story(item)
{
    LentPicture? picture;
    CancellationTokenSource? loading;

    public string backgroundImageUrl { get; } = backgroundImageUrl;

    [ObservableProperty]
    public partial IImage? storyBackgroundTexture2D { get; private set; }
    public override bool IsReady => picture != null || HasFailed;

    public override double Part(ref double seconds) => seconds == 0 ? 0 : seconds / Amount;

    public override async Task Prepare(PixelSize room)
    {
        if (loading != null && !HasFailed)
            return;
        HasFailed = false;
        var mine = loading = new CancellationTokenSource();
        var lent = await pictures.loadImage(backgroundImageUrl, room, mine.Token);
        if (loading != mine)
        {
            lent?.Dispose();
            return;
        }
        picture = lent;
        storyBackgroundTexture2D = lent?.Bitmap;
        HasFailed = lent == null;
    }

    public override void Release()
    {
        loading?.Cancel();
        loading = null;
        storyBackgroundTexture2D = null;
        picture?.Dispose();
        picture = null;
        HasFailed = false;
    }
}

public sealed class VideoStory : Story
{
    public VideoStory(Json item, string videoUrl, Videos videos)
        : base(item)
    {
        this.videoUrl = videoUrl;
        videoPlayerItem = new StoryVideoPlayer(videos);
        videoPlayerItem.Failed += () => HasFailed = true;
    }

    public string videoUrl { get; }
    public override StoryVideoPlayer videoPlayerItem { get; }
    public override bool IsReady => videoPlayerItem.Video is { IsPrepared: true };

    public override Task Prepare(PixelSize room)
    {
        if (videoPlayerItem.Video != null && !HasFailed)
            return Task.CompletedTask;
        HasFailed = false;
        videoPlayerItem.LoadVideo(videoUrl, room);
        return Task.CompletedTask;
    }

    public override void Release()
    {
        videoPlayerItem.Release();
        HasFailed = false;
    }

    public override double Part(ref double seconds) => videoPlayerItem.Part(ref seconds);

    public override void Rewind() => Release();

    public override void Play() => videoPlayerItem.PlayVideo();

    public override void Pause() => videoPlayerItem.PauseVideo();
}
