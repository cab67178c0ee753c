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

    /// <summary>Without what heroes have from the beginning.</summary>
    internal static IEnumerable<HeroInventoryItemInfo> all => HeroInventoryManager.gear.all.Where(item => item.weight > 0 || item is ArtifactInfo);

    internal static bool HasHad(HeroInventoryItemInfo item) => SocialUtils.player.heroInventoryOpenedItems.Contains(item.clientId);

    public override void OnInit()
    {
        base.OnInit();
        owners = [.. HeroesManager.GetItems()];
        heroes.SetItems([Localization.Get("Gear|AnyHero"), .. owners.Select(hero => Localization.Get(hero.GetTitle()))]);
        rarities.SetItems([Localization.Get("Gear|AnyRarity"),
            .. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => Localization.Get($"Rarity|{rarity}"))]);
        heroes.SetCallback(_ => Refresh());
        rarities.SetCallback(_ => Refresh());
        this.Follow(Refresh, CallbackEventType.HeroInventoryChanged);
    }

    private void Refresh()
    {
        var fitting = all.Where(item => (heroes.value <= 0 || item.IsFor(owners[heroes.value - 1].clientId))
            && (rarities.value <= 0 || (int)item.rarity == rarities.value - 1)).ToLookup(HasHad);
        Fill(found, foundTitle, "Gear|Found", [.. fitting[true]]);
        Fill(missing, missingTitle, "Gear|Missing", [.. fitting[false]]);
    }

    private static void Fill(ListComponent list, TextComponent title, KX.Content.LocalizationKey text, HeroInventoryItemInfo[] items)
    {
        (list.active, title.active) = (items.Length > 0, items.Length > 0);
        title.SetText(text, items.Length);
        list.Fill<KnownPieceComponent>(items.Length, (tile, index) => tile.SetInfo(items[index], isPale: !HasHad(items[index])));
    }
}
