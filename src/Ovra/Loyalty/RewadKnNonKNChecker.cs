using Ovra.Foundation;
using Ovra.Platform;

namespace Ovra.Loyalty;

/// <summary>Which side of the rewards a customer gets. The other one is never made, so it asks for nothing.</summary>
public sealed class RewadKnNonKNChecker(
    GeneralFunctions general,
    PreferenceStore store,
    Func<RewardHeader> KNHeaderMenu,
    Func<RewardHeader> NonKNHeaderMenu
)
{
    public RewardHeader Header { get; } = general.isNumberKorvanet() ? KNHeaderMenu() : NonKNHeaderMenu();

    /// <summary>Null for somebody who is no subscriber.</summary>
    public RewardHeaderMenuManager? Subscriber => Header as RewardHeaderMenuManager;

    public string userImage { get; } = store.Text(Cons.localProfilePicUrl);
    public string FirstName { get; } = store.Text(Cons.localProfileFirstName);
    public string Initial => GeneralFunctions.Initial(FirstName);
}
