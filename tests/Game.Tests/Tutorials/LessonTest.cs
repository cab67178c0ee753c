using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Features;
using VL2.Menu;
using VL2.ServerApi;
using VL2.Tutorials;

namespace Game.Tests.Tutorials;

/// <summary>Base for tests of the lessons that new players get in the main menu.</summary>
public abstract class LessonTest : NewcomerTest
{
    protected LessonTest()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        MenuLessons.instance.InitializeAfterAuth(null);
    }

    /// <summary>Lets battles unlock nothing but the market, because the news of other features would come first.</summary>
    protected void OpenOnlyMarket()
    {
        foreach (var feature in server.economy.start.features)
            if (feature.name != FeatureId.Shop) feature.matches = 100;
        FeaturesManager.instance.InitializeAfterAuth(null);
    }

    /// <summary>Gives the player this many battles without a victory.</summary>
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
