/*
 * Builds one entry for each numbered room text as the screen opens, and shows or hides the panel
 * of rooms. Choosing an entry logs its id and closes the panel, so nothing is ordered or
 * remembered.
 */
using System.Collections.ObjectModel;
using System.Windows.Input;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;

namespace Ovra.Events.Featured;

public sealed record Room(string Name, ICommand Choose);

/// <summary>The rooms of a live event, as the document lists them. A choice is only noted in the log.</summary>
public sealed partial class RoomController(Scene scene, EventServices services) : EventScreen(scene, services, "Rooms")
{
    public ObservableCollection<Room> roomCloneList { get; } = [];

    [ObservableProperty]
    public partial bool roomPanel { get; set; }

    protected override void OnOpen()
    {
        // Each text gives two parts: "order" becomes the number in the label, "value" the id that
        // is logged.
        foreach (var room in Services.Texts.Numbered("Rooms", "room"))
            InstantiateRoom(room["order"], room["value"]);
    }

    /// <summary>
    /// The command captures roomId, so each entry logs its own id while the customer sees only the
    /// number.
    /// </summary>
    void InstantiateRoom(string roomNumber, string roomId) =>
        roomCloneList.Add(
            new(
                Texts.Fill("rooms_room", roomNumber),
                new RelayCommand(() =>
                {
                    Services.Log.Write(nameof(RoomController), "clicked roomid is " + roomId);
                    hideRoomContainer();
                })
            )
        );

    [RelayCommand]
    void showRoomContainer() => roomPanel = true;

    void hideRoomContainer() => roomPanel = false;

    [RelayCommand]
    void goToEventList() => Services.Navigation.openAgora();
}
