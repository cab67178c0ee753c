using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>The reward road of a hero.</summary>
public sealed class HeroTrophyRoadScreen : HeroScreen
{
    private readonly ResourcesPanelModule counters = new(ResourceType.Gold, ResourceType.Gems);

    public override WindowObject? GetNavigationDefault() => Get<HeroTrophyRoadComponent>()!.nextReward;

    protected override void BuildLayout(UiBuilder ui) => BuildPage(ui, "Hero|Road", new HeroTrophyRoadComponent(), counters);

    protected override void ArrangeParts()
    {
        counters.active = hasRoomForCounters;
        base.ArrangeParts();
    }

    protected override void SetInfo(ProfileHero hero) => Get<HeroTrophyRoadComponent>()!.SetInfo(hero);
}
