using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>
/// Heroes grow on a page that nobody has to visit. So a hand leads there as soon as the hero of a new player can have their second level. Whoever
/// wants something else is led there again after the next battle, until somebody has grown.
/// </summary>
public sealed class FirstGrowth() : FollowingManager<FirstGrowth>(CallbackEventType.ResourcesChanged)
{
    /// <summary>How many battles there were when the hand came last, and one more.</summary>
    private const string ShownKey = "Guide.Growth";

    private bool isWaiting;

    private int battles => profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games);

    private bool isDue => Guidance.isWanted && profile.binDataRaw.Get(ShownKey) <= battles && profile.heroes.TrueForAll(hero => hero.level <= 1)
        && profile.GetHeroItem(HeroesManager.instance.leader.clientId) is { level: 1 } hero && hero.IsUpgradeAvailable(profile);

    protected override void Refresh()
    {
        if (isWaiting || !isDue) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Guidance, () =>
        {
            isWaiting = false;
            if (isDue && Lead()) profile.binDataRaw.Set(ShownKey, battles + 1);
        });
    }

    /// <returns>False for players who are on another page of the menu: they are led another time.</returns>
    internal static bool Lead()
    {
        var door = HomeScreen.current?.FindDown<HeroCaptionComponent>(door => door.isActiveInTree);
        Show(door, 0, () => Show(WindowSystem.Find<HeroMainScreen>()?.GetNavigationDefault() as ButtonComponent, 1));
        return door != null;
    }

    private static void Show(ButtonComponent? button, int step, Action? onPressed = null)
    {
        if (button != null)
            WindowSystem.Show<TutorialWaitForClickScreen>(screen => screen.OnParametersPass(button, step, isInvitation: true, onPressed));
    }
}
