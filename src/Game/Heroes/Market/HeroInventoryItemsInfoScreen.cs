using Stage.Texts;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>All gear that there is: what the player has ever had, and what is still to come.</summary>
public sealed partial class HeroInventoryItemsInfoScreen : Container
{
    private HeroInfo[] owners = [];

    /// <summary>Who wants to know what there is for them; null if nobody special.</summary>
    private ProfileHero? hero;

    /// <summary>Without what heroes have from the beginning.</summary>
    internal static IEnumerable<HeroInventoryItemInfo> all => HeroInventoryManager.gear.all.Where(item => item.weight > 0 || item is ArtifactInfo);

    internal static bool HasHad(HeroInventoryItemInfo item) => SocialUtils.player.heroInventoryOpenedItems.Contains(item.clientId);

    public void OnParametersPass(ProfileHero hero) => this.hero = hero;

    public override void OnInit()
    {
        base.OnInit();
        owners = [.. HeroesManager.GetItems()];
        heroes.SetItems([Localization.Get("Gear|AnyHero"), .. owners.Select(hero => Localization.Get(hero.GetTitle()))],
            1 + Array.FindIndex(owners, owner => owner.clientId == hero?.heroId));
        rarities.SetItems([Localization.Get("Gear|AnyRarity"),
            .. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => Localization.Get($"Rarity|{rarity}"))]);
        heroes.SetCallback(_ => Refresh());
        rarities.SetCallback(_ => Refresh());
        this.Follow(Refresh, CallbackEventType.HeroInventoryChanged);
    }

    private void Refresh()
    {
        var hero = heroes.value <= 0 ? null : SocialUtils.player.GetHeroItem(owners[heroes.value - 1].clientId);
        var fitting = all.Where(item => (heroes.value <= 0 || item.IsFor(owners[heroes.value - 1].clientId))
            && (rarities.value <= 0 || (int)item.rarity == rarities.value - 1)).ToLookup(HasHad);
        Fill(found, foundTitle, "Gear|Found", [.. fitting[true]], hero);
        Fill(missing, missingTitle, "Gear|Missing", [.. fitting[false]], hero);
    }

    private static void Fill(ListComponent list, TextComponent title, KX.Content.LocalizationKey text, HeroInventoryItemInfo[] items,
        ProfileHero? hero)
    {
        (list.active, title.active) = (items.Length > 0, items.Length > 0);
        title.SetText(text, items.Length);
        list.Fill<KnownPieceComponent>(items.Length, (tile, index) => tile.SetInfo(items[index], isPale: !HasHad(items[index]), hero));
    }
}
