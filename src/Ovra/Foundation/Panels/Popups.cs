using Avalonia.Media;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Foundation.Panels;

// Popups as their screens see them: open or closed. How they come and go is the business of the Layer that binds IsOpen.

public sealed partial class PopUpOpenCloseWithAnim : ObservableObject
{
    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [RelayCommand]
    public void openPopUp() => IsOpen = true;

    [RelayCommand]
    public void closePopUp() => IsOpen = false;
}

public sealed partial class showHideSearchPopUp : ObservableObject
{
    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [RelayCommand]
    public void openSearch() => IsOpen = true;

    [RelayCommand]
    public void closeSearch() => IsOpen = false;
}

/// <summary>A panel that opens together with one that lies on it.</summary>
public sealed partial class statusPanelController : ObservableObject
{
    [ObservableProperty]
    public partial bool parentPanel { get; set; }

    [ObservableProperty]
    public partial bool childPanel { get; set; }

    [RelayCommand]
    public void openStatusPanel()
    {
        parentPanel = true;
        childPanel = true;
    }

    [RelayCommand]
    public void closeStatusPanel()
    {
        childPanel = false;
        parentPanel = false;
    }
}

/// <summary>A popup with a QR code. Closed, it forgets the code, so that the next one never shows up under an old picture.</summary>
public sealed partial class QrCodePopUpResetor : ObservableObject
{
    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty]
    public partial IImage? qrImage { get; set; }

    [ObservableProperty]
    public partial string qrCode { get; set; } = "";

    partial void OnIsOpenChanged(bool value)
    {
        if (!value)
        {
            qrImage = null;
            qrCode = "";
        }
    }
}
