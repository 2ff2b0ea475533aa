namespace Ovra.Home;

/// <summary>What a home screen builds from the remote menu.</summary>
public interface IHomeMenu
{
    /// <summary>The document is as fresh as it gets: shows what it describes.</summary>
    void Initiate();

    /// <summary>Closes what the menu has opened. False when there was nothing.</summary>
    bool GoBack();
}
