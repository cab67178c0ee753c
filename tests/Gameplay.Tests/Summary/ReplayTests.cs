/*
 * Checks how a recorded match is watched: jumps, pauses, speed, the choice of viewed players,
 * shared moments and the results at the end. The constructor opens the common recording anew for
 * each test, shows it and waits for its result. Tests steer it through GoTo, keys, clicks or pad
 * buttons, and let the driver run before they read the battle. PlayTo plays the same commands in a
 * separate battle to get a state for comparison.
 */
using Game.Tests;
using Stage.Input;
using Stage.Particles;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Map;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Matches;
using VL2.ServerApi;

namespace Gameplay.Tests.Summary;

public class ReplayTests
{
    /// <summary>
    /// Recorded on first use and then shared by the tests of this class. Tests that change the
    /// matching result record a replay of their own, so that the others don't notice.
    /// </summary>
    private static readonly Lazy<ReplayData> recorded = new(() => ReplayScenes.Record("two-fords", seconds: 40));

    private readonly Driver driver = new();
    private readonly GameplayComponent gameplay;

    public ReplayTests()
    {
        var pictures = GameContent.Load();
        gameplay = Replay.Open(pictures, recorded.Value);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        driver.Settle();
        // Blocks without a time limit until the result is there, so no test begins without it.
        SpinWait.SpinUntil(() => replay.result != null);
    }

    private Battle battle => gameplay.battle;

    private Replay replay => gameplay.replay!;

    [Fact]
    public void ReplayRestoresExactStateAtAnyTick()
    {
        driver.Key(Key.Space);
        // The order covers a jump forward, one back, a single tick, a return to the start and a
        // jump to the very end.
        foreach (var tick in new[] { 900, 300, 301, 0, replay.length })
        {
            replay.GoTo(tick);
            driver.Run();
            Assert.Equal((Battle.Status.Paused, tick), (battle.status, battle.tick));
            // No difference is reported as null.
            Assert.Null(battle.currentState.FindDifference(PlayTo(tick)));
        }
    }

    [Fact]
    public void JumpingInReplayRemovesOldParticles()
    {
        replay.GoTo(900);
        driver.Run(2);
        // Pausing keeps the match from raising new dust after the jump. The check that follows
        // makes sure that there was dust to remove.
        driver.Key(Key.Space);
        Assert.NotEqual(0, CountDust());
        replay.GoTo(0);
        driver.Run();
        Assert.Equal(0, CountDust());

        int CountDust() => gameplay.layers.flat.FindAllInChildren<Emitter>().Where(emitter => emitter.spray.picture == "effect/dust")
            .Sum(emitter => emitter.Count);
    }

    /// <summary>On a custom map, a few ticks can take seconds.</summary>
    [Fact]
    public void JumpingInAReplayDoesntBlockFrames()
    {
        driver.Key(Key.Space);
        // Allows only five ticks at a time. From the saved tick 300 the first run gets to 305,
        // while the replay already names 309 as its tick. The second run plays the remaining four.
        battle.host.canSimulateMore = played => played < 5;
        replay.GoTo(309); // every tenth tick is saved
        driver.Run(0);
        Assert.Equal((305, 309), (battle.tick, replay.tick));
        driver.Run();
        Assert.Equal((Battle.Status.Paused, 309), (battle.status, battle.tick));
        Assert.Null(battle.currentState.FindDifference(PlayTo(309)));
    }

    [Fact]
    public void SharedReplayStartsAtSharedMoment()
    {
        var text = ChatCommand.Show(ChatCommand.Replay, 12, moment: 600);
        var (match, moment) = ChatCommand.ReadReplay(text)!.Value;
        Assert.Equal(("/replay-12-600", 12), (text, match));
        var shown = Replay.Open(gameplay.pictures, recorded.Value, moment);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(shown));
        SpinWait.SpinUntil(() => shown.replay!.result != null);
        driver.Settle();
        // The replay goes on while the window settles, so the tick may lie somewhat after the
        // shared moment.
        Assert.InRange(shown.battle.tick, 600, 700);
    }

    [Fact]
    public void ResultsAreShownOnlyAtEndOfReplay()
    {
        driver.Key(Key.Right);
        driver.Run();
        // One press skips a tenth of the replay, and the upper limit leaves room for ticks played
        // since. With a length of 1200, the tick would have to be between 120 and 133.
        Assert.InRange(battle.tick, replay.length / 10, replay.length / 9);
        Assert.DoesNotContain("Soldiers lost", driver.Dump());
        // Together with the first press, these nine make ten tenths and reach the end.
        for (var i = 0; i < 9; i++) driver.Key(Key.Right);
        driver.Settle();
        Assert.Equal((Battle.Status.Stopped, replay.length), (battle.status, battle.tick));
        Assert.Contains("Soldiers lost", driver.Dump());
        driver.Key(Key.Left);
        driver.Settle();
        Assert.Equal(Battle.Status.Started, battle.status);
        Assert.DoesNotContain("Soldiers lost", driver.Dump());
        replay.GoTo(replay.length);
        driver.Settle();
        // At the end, this key starts the replay again from the beginning, where it otherwise
        // pauses.
        driver.Key(Key.Space);
        driver.Run();
        Assert.InRange(battle.tick, 0, 10);
    }

    [Fact]
    public void ReplaySpeedAndViewedPlayersCanBeChosen()
    {
        var before = battle.tick;
        driver.Click("×4");
        driver.Run(1);
        // At about 30 ticks a second, fourfold speed gives roughly 120 ticks.
        Assert.InRange(battle.tick - before, 110, 130);
        var all = battle.players.players;
        // The effect of a click depends on the current view. With player 1 alone, viewer 0 leads
        // to all players, from there to player 0 alone, and then back to all.
        foreach (var (face, shown) in new (int, Player[])[] { (1, [all[1]]), (0, all), (0, [all[0]]), (0, all) })
        {
            driver.Click(WindowSystem.root.FindAllInChildren<ButtonComponent>()
                .First(button => button.description?.StartsWith($"viewer {face}") == true));
            Assert.Equal(shown.ToHashSet(), battle.players.localPlayers.ToHashSet());
        }
    }

    [Fact]
    public void ReplayCanBeControlledByKeysAndGamepad()
    {
        var (before, all) = (battle.tick, battle.players.players);
        // Two presses of Up lead to about the same speed as the button for ×4, Digit2 shows the
        // second player alone, and O turns the arrows off.
        foreach (var key in new[] { Key.Up, Key.Up, Key.Digit2, Key.O }) driver.Key(key);
        driver.Run(1);
        Assert.InRange(battle.tick - before, 100, 140);
        Assert.Equal([all[1]], battle.players.localPlayers);
        Assert.False(battle.HasMode(Battle.Mode.ShowArrows));
        driver.SwitchToPad();
        driver.PressPad(PadButton.RightShoulder); // after the last player, all players are shown
        Assert.Equal(all, battle.players.localPlayers);
        driver.PressPad(PadButton.West);
        Assert.True(battle.HasMode(Battle.Mode.ShowArrows));
        driver.PressPad(PadButton.Back);
        driver.Settle();
        Assert.Empty(WindowSystem.Windows);
    }

    /// <summary>Allies are shown together.</summary>
    [Fact]
    public void GamepadSwitchesReplayViewBetweenTeams()
    {
        var replay = ReplayScenes.Record("tower-isles", seconds: 1);
        // The mode must be set before the replay is opened, so that the battle is created with it.
        replay.matchingResult.mode = Mode.COOP;
        WindowSystem.HideAll(atOnce: true);
        var watched = Replay.Open(gameplay.pictures, replay);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(watched));
        driver.Settle();
        driver.SwitchToPad();
        var players = watched.battle.players;
        // Starts with nobody in view, so the first press leads to the first team. After the second
        // team, the next press shows all four players.
        players.SetSpectatorView([]);
        int[][] sides = [.. players.players.GroupBy(player => player.team).Select(side => side.Select(player => player.index).ToArray())];
        foreach (var expected in new[] { sides[0], sides[1], [0, 1, 2, 3] })
        {
            driver.PressPad(PadButton.RightShoulder);
            Assert.Equal(expected, players.localPlayers.Select(player => player.index));
        }
    }

    /// <summary>In the fog, beaten players see nothing. At moments before their defeat, they are shown as usual.</summary>
    [Fact]
    public void ReplayViewSwitchesAwayFromDefeatedPlayer()
    {
        driver.Key(Key.Space);
        var players = battle.players;
        players.SetSpectatorView([players.players[1]]);
        foreach (var isBeaten in new[] { false, true, false })
        {
            // Sets the defeat directly while the replay is paused. When it is taken back, the view
            // must return to player 1, so the earlier choice may not be lost.
            players.players[1].values.dead = isBeaten;
            driver.Run(0.1f);
            Assert.Equal([players.players[isBeaten ? 0 : 1]], players.localPlayers);
        }
    }

    /// <summary>On a large map, not all players can be seen at once.</summary>
    [Fact]
    public void WatchingAFriendsMatchStartsAtTheirView()
    {
        var replay = ReplayScenes.Record("eight-lanterns", seconds: 1);
        // The friend is found by user id, so one seat gets the id that is passed to Replay.Open
        // below.
        replay.matchingResult.connectedPlayers[5].user.id = 4711;
        WindowSystem.HideAll(atOnce: true);
        var watched = Replay.Open(gameplay.pictures, replay, friend: 4711);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(watched));
        driver.Settle();
        Assert.Equal(4711, watched.perception.frame.owner!.userInfo!.id);
    }

    [Fact]
    public void ReplayOfOtherPlayersShowsTheirNames()
    {
        var replay = ReplayScenes.Record("two-fords", seconds: 1);
        foreach (var (i, player) in replay.matchingResult.connectedPlayers.Index())
            (player.isBot, player.user.id, player.user.name) = (false, 4711 + i, i == 0 ? "Ann" : "Bob");
        var players = Replay.Open(gameplay.pictures, replay).battle.players.players;
        // Sorting the names makes the order of the seats irrelevant.
        Assert.Equal(["Ann", "Bob"], players.Select(player => player.GetName()).Order());
    }

    [Fact]
    public void PausedReplayStaysPausedAfterMenu()
    {
        driver.Key(Key.Space);
        driver.Key(Key.Escape);
        driver.Settle();
        driver.Click("Continue");
        driver.Settle();
        Assert.Equal(Battle.Status.Paused, battle.status);
    }

    /// <summary>
    /// Plays from the start, tick by tick, without jumps or saved states, so its result doesn't
    /// depend on what the replay does. For tick 0 it returns the state right after the start.
    /// </summary>
    private static BattleState PlayTo(long tick)
    {
        var battle = new Battle(MatchFactory.Create(recorded.Value));
        battle.Load();
        battle.Start();
        battle.network.LoadHistoryPackages(recorded.Value.ticks, recorded.Value.commands);
        while (battle.tick < tick) battle.AdvanceTick();
        return battle.currentState;
    }
}
