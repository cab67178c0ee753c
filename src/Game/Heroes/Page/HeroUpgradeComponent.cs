using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>
/// The button that raises a hero's level, with the price. If the hero needs a higher rank first, the button leads to the hero's road instead.
/// </summary>
internal sealed class HeroUpgradeComponent : WindowComponent
{
    private const float Height = 96, CrownSize = 64, GiftSize = 56;

    private readonly CostButtonComponent grow = new() { layout = LineLayout.Column(0, Align.Center) };
    private readonly RewardItemComponent gift = new(GiftSize);
    private readonly ButtonComponent rank = new();
    private readonly Group complete = new() { layout = LineLayout.Column(0, Align.Center) };
    private readonly Action onUpgrade;
    private ProfileHero? hero;

    /// <param name="openRoad">Opens the road on which the hero earns ranks.</param>
    /// <param name="onUpgrade">Called after the player has bought a level for the hero.</param>
    public HeroUpgradeComponent(Action openRoad, Action onUpgrade)
    {
        this.onUpgrade = onUpgrade;
        layout = LineLayout.Row(Theme.smallGap);
        Add(grow.Grow().MinHeight(Height)).SetCallback(LevelUp);
        Add(gift.Align(Align.Center));
        Add(rank.Grow().MinHeight(Height)).SetCallback(openRoad);
        Add(complete.Grow().MinHeight(Height));
        complete.Add(new ImageComponent { picture = "icon/crown" }.Size(CrownSize, CrownSize).Align(Align.Center));
        complete.Add(new TextComponent { role = TextRole.Heading, textAlign = TextAlign.Center }).SetText("Hero|Complete");
        (grow.label.role, grow.label.maxLines, grow.label.bestFit) = (TextRole.Title, 1, true);
        grow.tutorialTag = "Grow";
        rank.SetIcon("icon/cup");
        this.Follow(Refresh, CallbackEventType.ResourcesChanged, CallbackEventType.HeroesChanged);
    }

    /// <summary>Always true, so that the page keeps its scale when the next level becomes unaffordable.</summary>
    public override bool staysInView => true;

    private HeroResponseTO.Hero.HeroLevelUpgrade? upgrade => hero!.level < hero.maxLevel ? hero.item.GetUpgradeInfo(hero.level) : null;

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh();
    }

    private void Refresh()
    {
        if (hero == null) return;
        var next = upgrade;
        rank.active = hero.needsRank;
        grow.active = next != null && !rank.active;
        gift.active = grow.active && next!.rewards is { Length: > 0 };
        if (gift.active) gift.SetInfo(next!.rewards!);
        complete.active = next == null && hero.maxLevel > 0; // the maximum is 0 until the server has sent the levels
        if (rank.active) rank.SetText("Hero|NeedsRank", next!.requiredRank);
        if (!grow.active) return;
        grow.SetText("Hero|Grow", hero.level + 1);
        grow.SetInfo(next!.upgradeCosts ?? []);
        grow.kind = hero.IsUpgradeAvailable(SocialUtils.player) ? ButtonKind.Next : ButtonKind.Quiet;
    }

    private void LevelUp() => new Purchase<DropItemResponseTO>(grow)
    {
        request = callback => NetworkManager.Craft(hero!.heroId, callback),
        drops = drop => [drop],
    }.Start(hasWorked =>
    {
        if (hasWorked) onUpgrade();
    });
}
