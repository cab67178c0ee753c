using Stage.Windows;
using VL2.Heroes;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Tutorials;

namespace Game.Tests.Tutorials;

/// <summary>A new player who has just earned enough for their hero's second level.</summary>
public sealed class MenuLessonTests : LessonTest
{
    public MenuLessonTests()
    {
        driver.Run(1);
        Assert.False(isShown);
        Earn();
    }

    private static bool isShown => WindowSystem.IsOpen<TutorialWaitForClickScreen>();

    private static int level => player.GetHeroItem(HeroesManager.instance.leader.clientId)!.level;

    [Fact]
    public void LessonGuidesToFirstHeroUpgradeOnce()
    {
        Assert.True(isShown);
        Assert.False(WindowSystem.Find<MainScreen>()!.allowsLowPriority);
        Press(WindowSystem.Current!.FindInChildren<HeroCaptionComponent>(door => door.isActiveInTree)!);
        Assert.IsType<HeroMainScreen>(WindowSystem.Current);
        Assert.True(isShown);
        Press(WindowSystem.Current!.FindInChildren<CostButtonComponent>(button => button.isActiveInTree)!);
        Assert.Equal((2, false), (level, isShown));
    }

    [Fact]
    public void IgnoredLessonDoesntReturn()
    {
        driver.Click("Free play");
        driver.Run(1);
        Assert.IsType<MapListScreen>(WindowSystem.Current);
        Assert.Equal((1, false), (level, isShown));
        GoHome();
        Earn();
        Assert.False(isShown);
    }

    private void Press(WindowObject button)
    {
        driver.ClickAt(button.placeOnStage.center);
        driver.Run(2);
    }

    private void Earn()
    {
        server.Change(player.serverUserId, person =>
        {
            person.balance[Currency.Gold] = 500;
            person.heroes.ForEach(hero => hero.souls += 50);
        });
        player.Refresh(ProfileRequestMask.Heroes | ProfileRequestMask.Resources);
        driver.Run(1.5f);
    }
}
