using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The road of one hero, with a reward at each step.</summary>
public sealed partial class HeroTrophyRoadScreen : HeroScreen
{
    /// <summary>Keys and gamepads begin at the next reward.</summary>
    public override WindowObject? GetNavigationDefault() => Get<HeroTrophyRoadComponent>()!.nextReward;

    protected override void SetInfo(ProfileHero hero) => Get<HeroTrophyRoadComponent>()!.SetInfo(hero);
}
