using Game.Tests.Online;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.ServerApi;

namespace Game.Tests.Matches;

/// <summary>Tests with a hero who has won much but has a low level, on the real game server.</summary>
public sealed class StrongerOpponentsWarningTests : NewcomerTest
{
    public StrongerOpponentsWarningTests()
    {
        server.Change(player.serverUserId, person => (person.heroes[0].rating, person.heroes[0].level) = (400, 10));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    [Fact]
    public void BorrowedLevelsApplyInBattle()
    {
        Search();
        Assert.Contains("Level 10", driver.Dump());
        driver.Click("Borrow for free");
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        var level = WindowSystem.Find<GameplayScreen>()!.gameplay.battle.players.firstLocalPlayer!.userInfo!.hero.level;
        Assert.Equal(server.economy.matches.opponents.GetHeroLevel(rating: 400), level);
    }

    [Fact]
    public void DeclinedWarningIsNotRepeatedSameDay()
    {
        Search();
        driver.Click("Fight as I am");
        driver.Run(0.3f);
        WindowSystem.HideAll(atOnce: true); // closes whatever has opened by now
        driver.Settle();
        Search();
        Assert.False(WindowSystem.IsOpen<OpponentLevelScreen>());
    }

    private void Search()
    {
        OnlinePlay.Search(pictures, MatchRequests.PrepareMatching(BattleType.FFA1x1));
        driver.Run(1);
    }
}
