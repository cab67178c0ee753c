/*
 * Plays matches through the windows, as a player would: the constructor shows the list of maps,
 * OpenMap clicks a card, and the driver clicks, presses keys and lets time pass. The tests then
 * compare the open windows, the dumped texts and the state of the battle. Conquer and ConquerAll
 * bring a match to its end without a fight, by handing over units and points. They and the
 * properties battle and me need an open GameplayScreen, so a test has to press Play and let the
 * loading finish first.
 */
using System.Runtime.CompilerServices;
using Game.Tests;
using KX;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace Gameplay.Tests;

/// <summary>Tests for the way of a player from the list of maps through a match and back.</summary>
public class MatchFlowTests
{
    /// <summary>
    /// Amounts of time for driver.Run. If one is too short, the asserts look at a window that
    /// hasn't opened or a match that hasn't started yet.
    /// </summary>
    private const float LongestLoading = 4, Countdown = 5, LongestEnd = 4;

    private readonly Driver driver = new();

    public MatchFlowTests() => WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(GameContent.Load()));

    /// <summary>
    /// Looked up again at each use, so after a restart it gives the new match. Whatever is needed
    /// from the old one must be copied before. Without a GameplayScreen it throws.
    /// </summary>
    private static Battle battle => WindowSystem.Find<GameplayScreen>()!.gameplay.battle;

    private static Player me => battle.players.firstLocalPlayerNotBot!;

    [Fact]
    public void APlayerChoosesPlaysLosesPlaysAgainWinsAndReturnsToTheMaps()
    {
        OpenMap();
        driver.Click("icon/arrow"); // a little more difficult
        driver.Click("Play");
        driver.Run(LongestLoading);
        Assert.False(WindowSystem.IsOpen<WaitingScreen>());
        // One click on the arrow leads from Easy, which the next test plays without touching the
        // choice, to Normal.
        Assert.Equal(AIComplexity.Normal, battle.setup.matchingParameters.aiComplexity);
        Assert.Equal(Battle.Status.Started, battle.status);
        Assert.True(AnalyticsManager.instance.isInBattle);

        me.Surrender();
        driver.Run(LongestEnd);
        Assert.Contains("Defeat", driver.Dump());
        Assert.False(AnalyticsManager.instance.isInBattle);
        // Copied before the restart, because battle will then mean the new match and the
        // comparison below would be between a seed and itself.
        var seed = battle.setup.seed;
        driver.Click("Play again");
        driver.Run(Countdown + 1);
        Assert.Equal(Battle.Status.Started, battle.status);
        // The new match must replace the window of the old one, not lie on top of it.
        Assert.Single(WindowSystem.Windows.OfType<GameplayScreen>());
        Assert.NotEqual(seed, battle.setup.seed);
        Assert.Equal(battle.map.audio.mainMusicEvent, Sound.music); // the old match was removed after the new one had begun

        // FinishedMatches is shared, so it can already hold victories of other tests. Only the
        // difference counts.
        var victories = FinishedMatches.instance.victories;
        ConquerAll();
        driver.Run(LongestEnd);
        Assert.Contains("Victory", driver.Dump());
        Assert.Equal(victories + 1, FinishedMatches.instance.victories);
        driver.Click("To the maps");
        driver.Settle();
        // Single also proves that no match or result window is left under the list.
        Assert.IsType<MapListScreen>(Assert.Single(WindowSystem.Windows));

        OpenMap();
        Assert.Contains("selector \"Normal\"", driver.Dump()); // the last choice is remembered
    }

    [Fact]
    public void AVictoryMarksTheMapAndLeadsToTheNext()
    {
        Assert.Contains("Start here", driver.Dump());
        OpenMap();
        driver.Click("Play");
        driver.Run(LongestLoading + Countdown);
        ConquerAll();
        driver.Run(LongestEnd + 1); // the result has been counted up
        Assert.Contains("Medal: Easy", driver.Dump());
        driver.Click("Next: Crown Hill");
        driver.Settle();
        Assert.Contains("\"Crown Hill\"", driver.Dump());
        // The button for the next map has opened its window over the list, and Escape closes it
        // again.
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.IsType<MapListScreen>(Assert.Single(WindowSystem.Windows));
        Assert.DoesNotContain("Start here", driver.Dump());
        Assert.NotNull(FinishedMatches.instance.mapVictories.GetStrongest(1));
    }

    /// <summary>A player who has lost everything watches their ally, and wins together with them.</summary>
    [Fact]
    public void ATeamWinsTogether()
    {
        OpenMap(2);
        driver.Settle();
        // The choice is found by the text it shows at first. One step to the right switches from
        // everyone for themselves to teams.
        WindowSystem.root.FindAllInChildren<VariantsComponent>().Single(choice => choice.text.text == "Everyone for themselves").MoveRight();
        driver.Click("Play");
        driver.Run(LongestLoading + Countdown);
        // This option is static and would carry over into later tests. It is put back only now,
        // when the match has already been made with teams.
        MatchOptions.inTeams = false;
        var ally = battle.players.GetAlly(me);
        var home = battle.gameplay.points.Find(point => point.owner == me)!;
        // Sends units to the ally's building. This is also the command that the check below
        // expects from the local player, while the other players have to give theirs on their own.
        driver.Drag(PlaceOf(home), PlaceOf(battle.gameplay.points.Find(point => point.owner == ally)!));
        driver.Run(60);
        Assert.All(battle.players.players,
            player => Assert.Contains(battle.network.playedCommands, command => command.header.playerIndex == player.index));

        // Only the local player loses everything here. The ally keeps their units and points, so
        // the match goes on and the waiting text can appear.
        Conquer(me, by: Array.Find(battle.players.players, player => !battle.players.InAlliance(player, me))!);
        driver.Run(LongestEnd);
        Assert.Contains("your ally fights on", driver.Dump());

        // The ally has to be named, since without an argument everything would go to the local
        // player.
        ConquerAll(ally);
        driver.Run(LongestEnd);
        Assert.Contains("Victory", driver.Dump());
        Assert.Contains("text \"Ally\"", driver.Dump());
        // False sorts before true, so the local player comes last whatever the order in the array,
        // and the comparison with ally, me is stable.
        Assert.Equal([ally, me], battle.players.players.Where(player => player.values.winner).OrderBy(player => player == me));

        // Points have positions in the world, but the driver drags on the screen.
        static Vector2 PlaceOf(PointInfo point)
            => WindowSystem.Find<GameplayScreen>()!.gameplay.camera.WorldToScreen(point.position + new Vector2(0, 30));
    }

    /// <summary>Otherwise, players who play for a whole evening would run out of memory.</summary>
    [Fact]
    public void AMatchThatIsOverLeavesTheMemoryWhenTheNextBegins()
    {
        OpenMap();
        driver.Click("Play");
        driver.Run(LongestLoading);
        // Restart returns a weak reference to the match that it ends, so this one follows the
        // match begun with Play without holding it. After one more restart and a collection it has
        // to be gone.
        var first = Restart();
        Restart();
        GC.Collect();
        Assert.False(first.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)] // otherwise a register could still hold the old one
        WeakReference Restart()
        {
            var old = new WeakReference(battle);
            WindowSystem.Find<GameplayScreen>()!.Restart();
            driver.Run(2);
            return old;
        }
    }

    /// <summary>Background work can keep a match in memory for a moment.</summary>
    [Fact]
    public void AClosedMatchLeavesTheMemory()
    {
        var match = PlayAndLeave();
        // Stops as soon as the match is collected. In the worst case, 50 tries with 100 ms each
        // wait about five seconds.
        for (var tries = 0; tries < 50 && match.IsAlive; tries++)
        {
            driver.Run(1);
            MemoryManager.Cleanup();
            if (match.IsAlive) Thread.Sleep(100);
        }
        Assert.False(match.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)] // otherwise a register could still hold it
        WeakReference PlayAndLeave()
        {
            OpenMap();
            driver.Click("Play");
            driver.Run(LongestLoading);
            var old = new WeakReference(battle);
            WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
            driver.Settle();
            return old;
        }
    }

    [Fact]
    public void FailedMatchStartShowsErrorAndReturnsToMap()
    {
        OpenMap();
        driver.Settle();
        // Must be the map that OpenMap clicks, the first of the list, because only its data is
        // made to fail.
        var map = DatabaseManager.GetFiltered<MapHeader>().MinBy(map => map.mapId)!;
        var data = map.mapData;
        // The header belongs to the shared database. The real data is put back before the asserts,
        // so that a failing assert doesn't leave a map that can't be played to other tests.
        map.mapData = () => null;
        driver.Click("Play");
        driver.Run(LongestLoading);
        map.mapData = data;
        Assert.Contains("No battle can begin on this map", driver.Dump());
        driver.Key(Key.Enter);
        driver.Settle();
        Assert.IsType<MapScreen>(WindowSystem.Current);
        Assert.False(WindowSystem.IsOpen<WaitingScreen>());
    }

    [Fact]
    public void SyncFailureShowsErrorAndReturnsToMaps()
    {
        OpenMap();
        driver.Click("Play");
        driver.Run(LongestLoading + Countdown);
        battle.session.OnSyncFail(new(SyncFail.RestoreStateAction.CloseGame, 0));
        driver.Run(1);
        Assert.Contains("remember different battles", driver.Dump());
        // No key is pressed here. The message is still there after 1, and by 12 the match has
        // closed by itself.
        driver.Run(11);
        Assert.IsType<MapListScreen>(Assert.Single(WindowSystem.Windows));
    }

    [Fact]
    public void EnterKeyStartsMatchWithoutLeavingIt()
    {
        OpenMap();
        for (var press = 0; press < 3; press++)
        {
            driver.Settle();
            driver.Key(Key.Enter); // selects the button, presses it, and could skip something
        }
        Assert.True(WindowSystem.IsOpen<GameplayScreen>());
    }

    [Fact]
    public void MatchStartsPausedIfWindowHasNoFocus()
    {
        OpenMap();
        driver.Click("Play");
        // The focus is lost while the match is still loading, so the pause can't come from a match
        // that was already running.
        Application.ChangeFocus(false);
        driver.Run(LongestLoading);
        // The focus belongs to the whole application, so it is given back for later tests. Its
        // return must not close the menu or resume the match, which the asserts check afterwards.
        Application.ChangeFocus(true);
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        Assert.Equal(Battle.Status.Paused, battle.status);
    }

    [Fact]
    public void FirstDefeatedPlayerReadsThatNobodyHasWonYet()
    {
        OpenMap(2); // a map for four players
        driver.Click("Play");
        driver.Run(LongestLoading + Countdown);
        // The other players are still fighting, so the result has to be shown without a winner.
        me.Surrender();
        driver.Run(LongestEnd);
        Assert.Contains("nobody has won yet", driver.Dump());
    }

    [Fact]
    public void LoserReadsThatSeveralPlayersShareVictory()
    {
        OpenMap(2);
        driver.Click("Play");
        driver.Run(LongestLoading + Countdown);
        // Leaves out the local player, who then sees the result as a loser beside two winners.
        battle.gameMod.ForceDraw(winners: [.. battle.players.players.Where(player => player != me).Take(2)]);
        driver.Run(LongestEnd);
        Assert.Contains("Others share Frozen Ring", driver.Dump());
    }

    [Fact]
    public void ResultScreenIgnoresPressesRightAfterMatch()
    {
        OpenMap();
        driver.Click("Play");
        driver.Run(LongestLoading + Countdown);
        me.Surrender();
        while (WindowSystem.Current is not CompletedMatchScreen) driver.Run();
        // Still within the short time in which the new window ignores input. Both the click and
        // Escape below have to be without effect.
        driver.Run(0.5f);
        var again = WindowSystem.Current.FindInChildren<ButtonComponent>(button => button.label.text == "Play again")!.placeOnStage.center;
        driver.ClickAt(again);
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
        // The same click at the same place works after Settle, which proves that the first was
        // ignored for its time and not because it missed the button.
        driver.ClickAt(again);
        Assert.IsNotType<CompletedMatchScreen>(WindowSystem.Current);
    }

    /// <summary>The menu pauses the match, but not its end, even if the match has hardly begun.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(Countdown)]
    public void TheEndWindowTakesThePlaceOfAnOpenMenu(float played)
    {
        OpenMap();
        driver.Click("Play");
        driver.Settle();
        driver.Run(played);
        me.Surrender();
        // Long enough after the surrender for the end to have begun, but too short for the result
        // window, so the menu can still open in between.
        driver.Run(0.5f);
        WindowSystem.Find<HUDScreen>()!.OnBackAction();
        driver.Settle();
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        // The menu stays open during this time. If it paused the end as well, the result would
        // never take its place.
        driver.Run(LongestEnd);
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.IsType<MapListScreen>(Assert.Single(WindowSystem.Windows));
    }

    /// <summary>
    /// Gives everything to one player, by default the local one, so that nobody is left to fight.
    /// </summary>
    private static void ConquerAll(Player? by = null)
    {
        foreach (var player in battle.players.allPlayers) Conquer(player, by ?? me);
    }

    /// <summary>
    /// Units and points are kept apart in the battle, so both have to change hands. Points of other
    /// owners stay as they are.
    /// </summary>
    private static void Conquer(Player player, Player by)
    {
        battle.units.ChangeOwner(player, by);
        foreach (var point in battle.gameplay.points)
            if (point.owner == player) point.SetOwner(by);
    }

    /// <summary>Opens a map of the list. The two cards before those of the maps are for new maps.</summary>
    private void OpenMap(int index = 0) => driver.Click(WindowSystem.Find<MapListScreen>()!.FindAllInChildren<MapCard>().ElementAt(2 + index));
}
