using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Features;
using VL2.Matches;
using VL2.Menu;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace Game.Tests.Matches;

public sealed class SelectBattleRegimeScreenTests : NewcomerTest
{
    /// <summary>The server decides which types are open to a player who has never played.</summary>
    [Fact]
    public void APressSelectsAnOpenTypeOfMatchAndExplainsALockedOne()
    {
        BattleTypeSelection? chosen = null;
        OpenFromStart(FeatureId.HeroLeagues); // what is at stake for the rating is shown only with this feature
        WindowSystem.Show<SelectBattleRegimeScreen>(screen => screen.OnParametersPass(new(clientId: 1), selection => chosen = selection));
        driver.Settle();
        Assert.Contains("Victory: +12, defeat: 0", driver.Dump());

        driver.Click("King of the hill");
        driver.Settle();
        Assert.IsType<InfoPopupScreen>(WindowSystem.Current);
        Assert.Contains($"Battles to go: {CountBattlesUntil(FeatureId.KingOfTheHill)}", driver.Dump());
        Assert.Null(chosen);
        WindowSystem.Current.Hide();
        driver.Settle();

        driver.Click("Duel");
        driver.Settle();
        Assert.Equal(2, chosen?.clientId);
        Assert.Empty(WindowSystem.Windows);
    }

    /// <summary>The points are given for the press that selects the type of battle.</summary>
    [Fact]
    public void FirstSelectionOfBattleTypeGivesSeasonPoints()
    {
        var battles = CountBattlesUntil(FeatureId.Season);
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = battles });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        BattleTypeSelection? chosen = null;
        WindowSystem.Show<SelectBattleRegimeScreen>(screen => screen.OnParametersPass(new(clientId: 1), selection => chosen = selection));
        driver.Settle();
        driver.Click("Duel");
        driver.Run(2);
        Assert.Equal(2, chosen?.clientId);
        var points = 0;
        server.Change(player.serverUserId, person => points = person.season.passPoints);
        Assert.Equal(5, points);
    }

    [Fact]
    public void BattleTypeButtonIsMarkedUntilNewTypesAreSeen()
    {
        FeaturesManager.instance.InitializeAfterAuth(null);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        OpenPart(FeatureId.Domination);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        if (WindowSystem.Current is NewFeatureScreen other) other.Hide();
        driver.Settle();
        Assert.Contains("\"Kind of battle\" (new)", driver.Dump());
        driver.Click("Kind of battle");
        driver.Settle();
        Assert.IsType<SelectBattleRegimeScreen>(WindowSystem.Current);
        WindowSystem.Current.Hide();
        driver.Settle();
        Assert.DoesNotContain("\"Kind of battle\" (new)", driver.Dump());
    }
}
