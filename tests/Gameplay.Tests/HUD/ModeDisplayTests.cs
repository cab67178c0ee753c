using Game.Tests;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;

namespace Gameplay.Tests.HUD;

/// <summary>Tests for how matches with special rules tell the player when they will end.</summary>
public class ModeDisplayTests
{
    [Fact]
    public void PlayerWithoutBeaconIsWarnedBeforeDefeat()
    {
        var match = new PlayedMatch("battle/modes/domination");
        var (me, enemy) = (match.me, match.battle.players.players[1]);
        var beacons = match.points.FindAll(point => point.isDominationPoint);
        Give(enemy);
        Assert.Contains("Light a beacon, or the battle is lost!", match.driver.Dump());
        beacons[0].SetOwner(me);
        match.driver.Run(1);
        Assert.DoesNotContain("Light a beacon", match.driver.Dump());
        Assert.False(match.battle.isOver);
        Give(enemy);
        match.driver.Run(10);
        Assert.True(me.values.dead);

        void Give(Player owner)
        {
            foreach (var beacon in beacons) beacon.SetOwner(owner);
            match.driver.Run(1);
        }
    }

    [Fact]
    public void PlayerIsWarnedIfAttackWouldTakeLastBeacon()
    {
        var match = new PlayedMatch("battle/modes/domination");
        var enemy = match.battle.players.players[1];
        var beacons = match.points.FindAll(point => point.isDominationPoint);
        foreach (var beacon in beacons) beacon.SetOwner(beacon == beacons[0] ? match.me : enemy);
        beacons[0].garrison.value = 10;
        beacons[1].garrison.value = 50;
        beacons[1].garrison.Go(beacons[0], 9);
        match.driver.Run(0.5f);
        Assert.DoesNotContain("your last beacon", match.driver.Dump());
        beacons[1].garrison.Go(beacons[0], 9);
        match.driver.Run(0.5f);
        Assert.Contains("Enemies are marching to your last beacon!", match.driver.Dump());
    }

    /// <summary>The road goes on in a few seconds.</summary>
    [Theory]
    [InlineData(30, true)]
    [InlineData(3, false)]
    public void PlayerIsToldToSendSoldiersOnlyIfManyWouldStayBehind(int soldiers, bool isTold)
    {
        var match = PlayedMatch.On("maps/valley/long-road");
        match.driver.Run(7); // the goal has disappeared
        foreach (var goal in match.battle.environment.scroller.goals) match.points[goal].SetOwner(match.me);
        foreach (var point in match.points.FindAll(point => point.owner == match.me)) point.garrison.value = soldiers;
        match.driver.Run(1);
        Assert.Equal(isTold, match.driver.Dump().Contains("The road goes on in"));
    }

    [Fact]
    public void ThroneVictoryIsAnnouncedAt100PointsAndNearTheEnd()
    {
        var match = new PlayedMatch("battle/modes/king-of-the-hill");
        var (enemy, throne) = (match.battle.players.players[1], match.points.Single(point => point.isKingOfTheHillPoint));
        foreach (var player in match.battle.players.players) player.kingOfTheHillScore = 140;
        throne.SetOwner(enemy);
        match.driver.Run(4); // the earlier messages have disappeared
        enemy.kingOfTheHillScore = 100.9f;
        match.driver.Run(1);
        Assert.Contains("Trickster: only 100 more on the throne!", match.driver.Dump());
        match.driver.Run(3);
        Assert.DoesNotContain("more on the throne", match.driver.Dump());
        enemy.kingOfTheHillScore = 9.4f;
        match.driver.Run(0.1f);
        Assert.Contains("Trickster: only 9 more on the throne!", match.driver.Dump());
        throne.SetOwner(match.me);
        match.driver.Run(1);
        Assert.DoesNotContain("more on the throne", match.driver.Dump());
    }

    /// <summary>The king can't be beaten before the last part of the map, but he can win at any time.</summary>
    [Fact]
    public void CurrentTaskIsAlwaysShownOnMultiscreenThroneMap()
    {
        var match = PlayedMatch.On("maps/the-king-moves-out");
        var road = match.battle.environment.scroller;
        match.driver.Run(7); // the goal has disappeared
        Assert.Equal(["30", "292"], FindNumbers());
        match.me.kingOfTheHillScore = 270;
        match.driver.Run(1);
        Assert.Equal(["291"], FindNumbers());
        Assert.Contains("Take the buildings with a signpost!", match.driver.Dump());
        while (!road.isAwaitingRetreat) road.values.step++;
        match.me.kingOfTheHillScore = 90;
        match.driver.Run(1);
        Assert.Contains("Drive all enemies out of this land!", match.driver.Dump());
        Assert.DoesNotContain("more on the throne", match.driver.Dump());

        string[] FindNumbers()
        {
            var board = match.gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "BattleRegimePanelComponent");
            var shown = board.FindAllInChildren<TextComponent>().Where(text => text.parent is WindowComponent { isVisible: true });
            return [.. shown.Select(text => text.text)];
        }
    }

    [Fact]
    public void BuildingsToRecaptureAreCountedAfterLastArmy()
    {
        var match = PlayedMatch.On("maps/valley/night-watch");
        match.driver.Run(1);
        Assert.Contains("text \"0 / 12\"", match.driver.Dump());
        var (raids, enemy) = (match.battle.environment.outmapUnits, match.battle.players.players[1]);
        raids.values.timer = 1000;
        while (raids.hasUncompleteMoves) match.driver.Run(1);
        match.gameplay.hud!.HideAtOnce();
        WindowSystem.Show<HUDScreen>(hud => hud.OnParametersPass(match.gameplay)); // as for a player who returns to the match
        match.points[0].SetOwner(enemy);
        match.driver.Run(0.1f);
        Assert.Contains($"text \"Win back: {match.points.Count(point => point.owner == enemy)}\"", match.driver.Dump());
    }

    [Fact]
    public void ThroneVictoryIsNotAnnouncedWhileThroneIsEmpty()
    {
        var match = new PlayedMatch("battle/intro/slippery-ice");
        match.driver.Run(1);
        Assert.DoesNotContain("more on the throne", match.driver.Dump());
        match.points.Single(point => point.isKingOfTheHillPoint).SetOwner(match.battle.players.players[1]);
        match.driver.Run(1);
        Assert.Single(match.driver.Dump().Split('\n'), line => line.Contains("more on the throne"));
    }

    [Fact]
    public void PlayerIsWarnedIfAttackWouldTakeDecidingBuilding()
    {
        var match = new PlayedMatch("battle/modes/take-one");
        var (enemy, castle) = (match.battle.players.players[1], match.points.Single(point => point.endsMatchOnCapture));
        var home = match.points.First(point => point.owner == enemy);
        castle.garrison.value = 10;
        Send(9);
        Assert.DoesNotContain("about to take", match.driver.Dump());
        Send(9);
        Assert.Contains("is about to take the marked building!", match.driver.Dump());

        void Send(int count)
        {
            home.garrison.value = 50;
            home.garrison.Go(castle, count);
            match.driver.Run(0.5f);
        }
    }

    [Fact]
    public void SuddenDeathIsNotAnnouncedAtMatchStart()
    {
        var driver = new Driver(1280, 720);
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, GameContent.Load());
        driver.Run(0.05f);
        Assert.Contains("Take every building!", driver.Dump());
        Assert.DoesNotContain("Sudden death!", driver.Dump());
    }

    /// <summary>Where sudden death comes late, the panel that counts buildings would only distract until the last minutes.</summary>
    [Theory]
    [InlineData("battle/modes/sudden-death", true)]
    [InlineData("battle/countdown", false)]
    public void BuildingsAreCountedFromTheStartOnlyWhereSuddenDeathComesEarly(string scene, bool isCounted)
    {
        var match = new PlayedMatch(scene);
        var board = match.gameplay.hud!.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "SuddenDeathPanelComponent");
        Assert.Equal(isCounted, board.isVisible);
    }

    [Fact]
    public void TimedMatchAnnouncesSpeedUpAndMostBuildingsWin()
    {
        var match = new PlayedMatch("battle/modes/timed");
        match.driver.Run(4); // the first announcement has disappeared
        match.battle.gameMod.values.cooldown = 30.1f;
        Assert.DoesNotContain("Everything goes faster now: x1.5!", match.driver.Dump());
        match.driver.Run(0.5f);
        Assert.Contains("Everything goes faster now: x1.5!", match.driver.Dump());
        Assert.Contains("clock \"30\"", match.driver.Dump());
        match.battle.gameMod.values.cooldown = 1;
        match.driver.Run(1);
        Assert.True(match.battle.players.players[1].values.dead); // the player has two buildings more than the opponent
    }

    [Fact]
    public void ClockTooltipListsRemainingSpeedUps()
    {
        var match = new PlayedMatch("battle/modes/timed");
        match.battle.gameMod.values.cooldown = 50;
        match.driver.Run(4);
        match.driver.Move(match.gameplay.hud!.FindInChildren<WindowObject>(part => part.description == "clock \"46\"")!.placeOnStage.center);
        match.driver.Run(1);
        var seen = match.driver.Dump().Replace('\u00a0', ' ');
        Assert.Contains("30 s before the end: x1.5", seen);
        Assert.DoesNotContain("60 s before the end", seen);
    }

    /// <summary>In a tournament, being one building ahead isn't enough to win.</summary>
    [Fact]
    public void TournamentAnnouncesThatTwiceTheBuildingsAreNeeded()
    {
        var match = new PlayedMatch("battle/modes/tournament");
        match.battle.gameMod.values.cooldown = 61;
        match.driver.Run(0.2f);
        Assert.DoesNotContain("To win, hold 2x as many buildings", match.driver.Dump());
        match.driver.Run(1);
        Assert.Contains("To win, hold 2x as many buildings", match.driver.Dump());
        match.battle.gameMod.values.cooldown = 1;
        match.driver.Run(1);
        Assert.All(match.battle.players.players, player => Assert.Equal((true, false), (player.values.ended, player.values.winner)));
    }
}
