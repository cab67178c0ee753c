using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>The road of one hero, with a reward at each step.</summary>
public sealed class HeroTrophyRoadScreen : HeroScreen
{
    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.Gems);

    /// <summary>Keys and gamepads begin at the next reward.</summary>
    public override WindowObject? GetNavigationDefault() => Get<HeroTrophyRoadComponent>()!.nextReward;

    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Road", new HeroTrophyRoadComponent(), counters);

    protected override void ArrangeParts()
    {
        counters.active = hasRoomForCounters;
        base.ArrangeParts();
    }

    protected override void SetInfo(ProfileHero hero) => Get<HeroTrophyRoadComponent>()!.SetInfo(hero);
}
