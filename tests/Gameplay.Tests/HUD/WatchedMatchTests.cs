using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scene.Orders;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

/// <summary>Tests for matches that the player only watches.</summary>
public class WatchedMatchTests
{
    private readonly PlayedMatch match = new();

    private Driver driver => match.driver;

    [Theory]
    [InlineData(Battle.Mode.Replay, BattleFlags.None, "Stop watching")]
    [InlineData(Battle.Mode.Spectator, BattleFlags.None, "Stop watching")]
    [InlineData(Battle.Mode.Default, BattleFlags.NoInput, "To the maps")]
    public void WatchedMatchAllowsNoActionExceptLeaving(Battle.Mode mode, BattleFlags flags, string way)
    {
        var gameplay = Show(mode, flags);
        driver.Run(8);
        Assert.Equal(Battle.Status.Started, gameplay.battle.status);
        var seen = driver.Dump();
        Assert.Contains("player \"", seen);
        Assert.DoesNotContain("100%", seen);
        Assert.DoesNotContain("mana \"", seen);

        var place = gameplay.camera.WorldToScreen(gameplay.battle.gameplay.points[0].position);
        driver.ClickAt(place);
        driver.ClickAt(place, button: 1);
        foreach (var key in new[] { Key.Digit1, Key.Q, Key.Enter, Key.Escape }) driver.Key(key);
        driver.Settle();
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        Assert.Contains($"\"{way}\"", driver.Dump());
    }

    [Fact]
    public void AReplayStaysAtItsEndUntilItIsLeft()
    {
        var gameplay = Show(Battle.Mode.Replay);
        driver.Run(20);
        Assert.Equal(Battle.Status.Stopped, gameplay.battle.status);
        driver.Key(Key.Escape);
        driver.Settle();
        driver.Click("Stop watching");
        driver.Settle();
        Assert.Empty(WindowSystem.Windows);
    }

    /// <summary>For a spectator who joins later, the first frame plays everything that has happened so far.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(80, 0)] // more than a second passes in one frame
    public void SpectatorsWhoJoinLateSeeOnlyNewCommands(float pace, int arrows)
    {
        var gameplay = Show(Battle.Mode.Spectator | Battle.Mode.ShowArrows);
        driver.Run(8);
        var points = gameplay.battle.gameplay.points;
        points[0].garrison.Go(points[1], 5);
        gameplay.battle.clock.timeScale = pace;
        driver.Run();
        Assert.Equal(arrows, gameplay.FindAllInChildren<DirectionVisualizerComponent>().Count());
    }

    /// <summary>Players who watch a replay of their first battle needn't learn anything there.</summary>
    [Fact]
    public void AReplayShowsWhatALessonHasHidden()
    {
        var lesson = PlayedMatch.On("maps/valley/goose-green").battle;
        Assert.DoesNotContain("player \"", driver.Dump());
        var gameplay = Show(Battle.Mode.Replay, setup: lesson.setup);
        gameplay.battle.tutorials.values.hiddenCounts = BuildingSet.Of([0]);
        driver.Run(1);
        Assert.Contains("player \"", driver.Dump());
        Assert.True(gameplay.points[0].hud.FindInChildren<Label>()!.active);
    }

    /// <param name="setup">The match to show; null for the one that has just been played.</param>
    private GameplayComponent Show(Battle.Mode mode, BattleFlags flags = BattleFlags.None, BattleSetup? setup = null)
    {
        WindowSystem.HideAll(atOnce: true);
        setup ??= match.battle.setup;
        var map = DataAsset.Instantiate(setup.mapHeader);
        map.easyBattleFlags = map.normalBattleFlags = map.hardBattleFlags = flags;
        var gameplay = new GameplayComponent(match.gameplay.pictures, MatchFactory.Repeat(setup) with { mapHeader = map, mode = mode });
        if (mode == Battle.Mode.Replay) gameplay.battle.network.LoadHistoryPackages(ticks: 300, []);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        return gameplay;
    }
}
