using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Heroes;

/// <summary>The catalogue of gear, which shows what the player has found and what is still to be found.</summary>
public sealed class HeroInventoryItemsInfoScreen : Container
{
    private const float FilterWidth = 270;

    private readonly ListComponent groups = new() { template = () => new GearGroupComponent(), layout = LineLayout.Column(Theme.gap) };
    private HeroInfo[] owners = [];

    /// <summary>The hero whose gear is shown when the catalogue opens; null for the gear of all heroes.</summary>
    private ProfileHero? hero;
    private bool looksAhead;
    private DropDownComponent heroes = null!, rarities = null!;

    /// <summary>All gear, except the heroes' initial equipment.</summary>
    internal static IEnumerable<HeroInventoryItemInfo> all => HeroInventoryManager.gear.all.Where(item => item.weight > 0 || item is ArtifactInfo);

    internal static bool HasHad(HeroInventoryItemInfo item) => SocialUtils.player.heroInventoryOpenedItems.Contains(item.clientId);

    /// <param name="looksAhead">Whether the gear that the hero's next levels unlock is listed first.</param>
    public void OnParametersPass(ProfileHero hero, bool looksAhead = false) => (this.hero, this.looksAhead) = (hero, looksAhead);

    public override void OnInit()
    {
        base.OnInit();
        owners = [.. HeroesManager.GetItems()];
        heroes.SetItems(() => [Localization.Get("Gear|AnyHero"), .. owners.Select(hero => Localization.Get(hero.GetTitle()))],
            1 + Array.FindIndex(owners, owner => owner.clientId == hero?.heroId));
        rarities.SetItems(() => [Localization.Get("Gear|AnyRarity"),
            .. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => Localization.Get($"Rarity|{rarity}"))]);
        heroes.SetCallback(_ => Refresh());
        rarities.SetCallback(_ => Refresh());
        this.Follow(Refresh, CallbackEventType.HeroInventoryChanged);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        heroes = ui.DropDown();
        rarities = ui.DropDown();
        ui.Page("Gear|Title", ui.Panel(groups)).Back(new BackButtonComponent())
            .Corner(heroes.Width(FilterWidth)).Corner(rarities.Width(FilterWidth));
    }

    private void Refresh()
    {
        var owner = heroes.value <= 0 ? null : owners[heroes.value - 1];
        var fitting = all.Where(item => owner == null || item.IsFor(owner.clientId))
            .Where(item => rarities.value <= 0 || (int)item.rarity == rarities.value - 1);
        var hero = owner == null ? null : SocialUtils.player.GetHeroItem(owner.clientId);
        var (now, later) = Group([.. fitting], hero);
        var shown = (looksAhead ? later.Concat(now) : now.Concat(later)).Where(group => group.items.Length > 0).ToArray();
        groups.Fill<GearGroupComponent>(shown.Length, (part, index) => part.SetInfo(shown[index].title, shown[index].items));
    }

    /// <summary>Separates the gear that the hero's level allows from the gear that needs a higher level.</summary>
    private static (GearGroup[] now, GearGroup[] later) Group(HeroInventoryItemInfo[] all, ProfileHero? hero)
    {
        var level = hero == null ? int.MaxValue : int.Max(1, hero.level);
        var now = all.Where(item => HeroInventoryManager.GetLevel(item) <= level).ToLookup(HasHad);
        return (
            [
                new(() => Localization.Get("Gear|Found", now[true].Count()), [.. now[true]]),
                new(() => Localization.Get("Gear|Missing", now[false].Count()), [.. now[false]]),
            ],
            [
                .. from item in all
                   where HeroInventoryManager.GetLevel(item) > level
                   group item by HeroInventoryManager.GetLevel(item) into later
                   orderby later.Key
                   let cells = hero!.heroInventory.grid.locked.Values.Count(opensAt => opensAt == later.Key)
                   select new GearGroup(() => Localization.Get(cells > 0 ? "Gear|LaterWithRoom" : "Gear|Later", later.Key, later.Count(), cells),
                       [.. later.OrderByDescending(HasHad)]),
            ]);
    }

    private sealed record GearGroup(Func<string> title, HeroInventoryItemInfo[] items);
}
