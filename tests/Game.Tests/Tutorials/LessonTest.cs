using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Menu;
using VL2.ServerApi;
using VL2.Tutorials;

namespace Game.Tests.Tutorials;

/// <summary>For tests of the lessons that somebody new meets at home.</summary>
public abstract class LessonTest : NewcomerTest
{
    protected LessonTest()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        MenuLessons.instance.InitializeAfterAuth(null);
    }

    /// <summary>Lets the player have fought so many battles, and won none.</summary>
    protected void Fight(int games)
    {
        server.Change(player.serverUserId, person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = games };
            person.balance[Currency.Gold] += 1;
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
    }

    protected void GoHome()
    {
        while (WindowSystem.Current is not MainScreen)
        {
            WindowSystem.Current!.Hide();
            driver.Run(1);
        }
    }
}
