/*
 * Offers the characters of the stairs game for sale and for choice. OnOpen reads the catalogue,
 * initialiseProducts pairs its products with the game's characters by position, and LineUp puts
 * the stored choice in the middle. A change of currentCharacter announces the values that depend
 * on it through ShowOffer. Unlocking goes from UnlockBtn through a question to redeemProduct, and
 * only an order that succeeds reaches unlockItemVisualy. SelectBtn stores an unlocked character as
 * the choice and leaves the shop.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;
using Ovra.Games.Stairs.Look;
using Ovra.Games.Stairs.Rules;
using Ovra.Values;

namespace Ovra.Games.Stairs.Shop;

/// <summary>The character shop: characters are unlocked with collected megabytes, and one of them is chosen to play.</summary>
public sealed partial class CharacterScroller(Scene scene, StairsServices services) : Screen(scene, services.Requests)
{
    public PageTexts Texts => services.GameTexts;

    [ObservableProperty]
    public partial IReadOnlyList<CharacterInfo> listCharacter { get; private set; } = [];

    /// <summary>The one in the middle.</summary>
    [ObservableProperty]
    public partial CharacterInfo? currentCharacter { get; private set; }

    /// <summary>The backend has answered, and sells none.</summary>
    [ObservableProperty]
    public partial bool IsEmpty { get; private set; }

    public Prompt UnlockQuestion { get; } = new();

    /// <summary>
    /// Read afresh from the counter and without a notification of its own, so ShowOffer has to
    /// announce it.
    /// </summary>
    public int totalCoinsTxt => services.Counter.Coins;
    public bool characterPriceUI => currentCharacter is { IsUnlocked: false, characterPrice: not null };
    public bool CanSelect => currentCharacter is { IsUnlocked: true };
    /// <summary>
    /// A price equal to the coins is enough. A character without a price compares as false and
    /// cannot be unlocked.
    /// </summary>
    public bool CanUnlock => currentCharacter is { IsUnlocked: false } locked && locked.characterPrice <= totalCoinsTxt;

    /// <summary>How many megabytes are still missing; "" when none are.</summary>
    public string Missing =>
        currentCharacter is { IsUnlocked: false, characterPrice: { } price } && price > totalCoinsTxt
            ? Texts.Fill("game_character_missing", price - totalCoinsTxt)
            : "";

    protected override void OnOpen() => _ = getGameProducts();

    /// <summary>
    /// The frames are still null if the shop closes before a catalogue with products has come.
    /// </summary>
    protected override void OnClose() => frames?.Dispose();

    protected override bool OnBack()
    {
        BackBtn();
        return true;
    }

    /// <summary>
    /// Without an answer the method ends early and IsEmpty stays false, so a failed reading does
    /// not pass for a shop that sells nothing. A product that lacks num_of_coins gets the price 0,
    /// and one whose status is "active" counts as unlocked.
    /// </summary>
    Task getGameProducts() =>
        Run(async () =>
        {
            if (await Read(Http.prepareGetGameProducts(), StairsServices.Asking) is not { } catalogue)
                return;
            initialiseProducts(
                OfferRecord
                    .List(catalogue)
                    .Select(product => new BallInfo(
                        product.Id,
                        product.Name,
                        product.Characteristic("num_of_coins") is { Kind: not JsonKind.Missing } price ? Figures.ReadWhole(price) : 0,
                        product.Status == "active"
                    ))
            );
        });

    /// <summary>
    /// Products beyond the number of known characters are dropped, as each needs a character at its
    /// own index. The stored choice is limited to the list as well, since the catalogue may be the
    /// shorter one: with 5 products, a stored 7 puts index 4 in the middle.
    /// </summary>
    void initialiseProducts(IEnumerable<BallInfo> ballsInfos)
    {
        listCharacter =
        [
            .. ballsInfos
                .Take(Character.All.Count)
                .Select(
                    (product, index) =>
                    {
                        var character = new CharacterInfo(index, product, services.Store, services.Counter);
                        if (product.unlocked)
                            character.Grant();
                        else
                            character.LockItem();
                        return character;
                    }
                ),
        ];
        IsEmpty = listCharacter.Count == 0;
        if (!IsEmpty)
            LineUp(listCharacter[Math.Min(services.SelectedCharacter, listCharacter.Count - 1)]);
    }

    /// <summary>
    /// The toolkit's generated setter calls this after the value has changed, whether by LineUp or
    /// by a snap.
    /// </summary>
    partial void OncurrentCharacterChanged(CharacterInfo? value) => ShowOffer();

    void ShowOffer()
    {
        foreach (
            var name in (string[])[nameof(totalCoinsTxt), nameof(characterPriceUI), nameof(CanSelect), nameof(CanUnlock), nameof(Missing)]
        )
            OnPropertyChanged(name);
    }

    [RelayCommand]
    void UnlockBtn()
    {
        if (currentCharacter is not { characterPrice: { } price } character)
            return;
        var target = GameManager.TargetIn(services.Config);
        // True only when this purchase takes the total from the target or above to below it. With
        // a target of 500 and a price of 50, 520 coins fall to 470 and the question warns of it;
        // 560 fall to 510 and 480 were short already, so neither does.
        var costsPrize = totalCoinsTxt >= target && totalCoinsTxt - price < target;
        UnlockQuestion.Ask(
            Texts.Fill("game_unlock_title", character.characterName),
            Texts.Fill(costsPrize ? "game_unlock_costs_prize" : "game_unlock_text", price, totalCoinsTxt),
            Texts.Fill("game_unlock_button", price),
            () => _ = redeemProduct(character.ProductId, character),
            Texts["500MB_button_no"]
        );
    }

    /// <summary>
    /// When Place gives null, the character stays as it was and no sound is played.
    /// </summary>
    Task redeemProduct(string productId, CharacterInfo character) =>
        Run(async () =>
        {
            var order = new Order("stairs character " + productId) { IsRefusalUsual = true };
            if (await Place(Http.prepareGameProductRedeem(productId), order) != null)
                unlockItemVisualy(character);
        });

    /// <summary>
    /// ShowOffer is called by hand because the character changes inside while currentCharacter
    /// stays the same object, so its change hook does not run.
    /// </summary>
    void unlockItemVisualy(CharacterInfo character)
    {
        // The backend has taken the price, whatever this phone had counted.
        if (!character.Unlock())
            character.Grant();
        services.Sounds.Play(Effect.Unlock);
        ShowOffer();
    }

    /// <summary>
    /// A locked character leaves the stored choice untouched, but the shop is left either way.
    /// </summary>
    [RelayCommand]
    void SelectBtn()
    {
        if (CanSelect)
            services.SelectedCharacter = currentCharacter!.characterSequenceNumber;
        BackBtn();
    }

    void BackBtn()
    {
        services.Sounds.Play(Effect.Button);
        services.Navigation.openZelvo();
    }
}
