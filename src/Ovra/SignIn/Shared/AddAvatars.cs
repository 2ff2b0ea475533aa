using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Texts;

namespace Ovra.SignIn.Shared;

/// <summary>The ready-made profile pictures, of which a customer chooses one.</summary>
public sealed class AddAvatars
{
    /// <param name="chosen">Told of each choice, with the picture's address.</param>
    public AddAvatars(SplashReader reader, Action<string>? chosen = null) =>
        idCardAvatarsToggleGroup = [
            .. reader
                .Numbered("CardId", "card_id_avatar")
                .Select((item, i) => new AvatarToggleManager(item["text"], $"Avatar {i + 1}", chosen)),
        ];

    public IReadOnlyList<AvatarToggleManager> idCardAvatarsToggleGroup { get; }

    /// <summary>Switches the one with this address on, and all others off.</summary>
    public void Choose(string? address)
    {
        foreach (var avatar in idCardAvatarsToggleGroup)
            avatar.toggle = avatar.avatarImgUrl == address;
    }
}

/// <summary>One of the pictures.</summary>
public sealed partial class AvatarToggleManager(string address, string name, Action<string>? chosen) : ObservableObject
{
    public string avatarImgUrl => address;
    public string Name => name;

    [ObservableProperty]
    public partial bool toggle { get; set; }

    partial void OntoggleChanged(bool value)
    {
        if (value)
            chosen?.Invoke(address);
    }
}
