using Avalonia;
using Avalonia.Media.Imaging;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Pictures;

/// <summary>A decoded picture and how many places show it. At first the load that made it counts as one.</summary>
sealed class SharedPicture(Bitmap bitmap, PixelSize whole)
{
    int places = 1;

    /// <summary>What happens when no place shows it any more: it is freed, unless somebody keeps it.</summary>
    public Action Unused { get; set; } = bitmap.Dispose;

    public bool IsUsed => places > 0;
    public long Bytes => 4L * bitmap.PixelSize.Width * bitmap.PixelSize.Height;

    /// <summary>Sharp enough for a place: it would hardly be decoded any larger.</summary>
    public bool Suits(PixelSize place) => bitmap.PixelSize.Width * 1.1 >= PictureFiles.Covering(place, whole).Width;

    public LentPicture Lend()
    {
        places++;
        return new(bitmap, GiveBack);
    }

    public void GiveBack()
    {
        if (--places == 0)
            Unused();
    }

    /// <summary>Nobody keeps it any longer.</summary>
    public void LetGo()
    {
        Unused = bitmap.Dispose;
        if (!IsUsed)
            Unused();
    }
}
