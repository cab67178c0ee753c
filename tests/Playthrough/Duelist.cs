using System.Diagnostics;
using Desktop;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.UI.Popups;
using static VL2.Gameplay.Battle.Results;
using Network = VL2.Gameplay.Modules.Network.Module;

namespace Playthrough;

/// <summary>Looks for somebody at a server, and fights against them.</summary>
internal sealed class Duelist
{
    /// <summary>
    /// Seconds of a match. When somebody leaves a younger one, it brings nobody anything. Whoever's game was killed is back before the later time.
    /// </summary>
    private const float ShortestMatch = 62, LongMatch = 120;

    /// <summary>How many of the latest states are compared.</summary>
    private const int States = 30;

    private readonly Herald herald = new();
    private readonly Person person;

    private Duelist(GameLoop game) => person = new(game, herald.end) { followsClock = true };

    public enum Role
    {
        FightsOn,
        GivesUp,
        GivesUpLate,

        /// <summary>Comes back into the match in which their game was killed.</summary>
        ComesBack,

        /// <summary>Goes on at home when the server is gone.</summary>
        GoesHome,
    }

    public enum Step
    {
        Ready,
        Fighting,
    }

    /// <param name="hasWon">Whether this player has won, as both the end window and the server say.</param>
    /// <param name="wasAway">Whether the line was lost during the match.</param>
    /// <param name="orders">How many orders both players have given, as this one knows them.</param>
    /// <param name="states">How the match stood at some of its last ticks.</param>
    public sealed record Report(bool hasWon, bool wasAway, int orders, Dictionary<long, ulong> states);

    private static int gold => SocialUtils.player.resources.gold;

    public static void Play(string name, Uri server, Role role)
    {
        (ChosenServer.address, FirstName.wish, Guidance.isWanted) = (server, name, false);
        using var game = new GameLoop(new());
        new Duelist(game).Play(role);
    }

    private void Play(Role role)
    {
        person.EnterGame();
        var goldBefore = gold;
        if (role == Role.ComesBack) ComeBack();
        else Begin();
        if (role == Role.GoesHome)
        {
            GoHome();
            return;
        }
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        var wasAway = Fight(gameplay, role switch { Role.GivesUp => ShortestMatch, Role.GivesUpLate => LongMatch, _ => float.PositiveInfinity });
        person.WaitUntil("the end window was there", () => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        var hasWon = AskServer(gameplay.battle);
        person.WaitUntil("the match had brought some gold", () => gold > goldBefore);
        Tell(new Report(hasWon, wasAway, gameplay.battle.network.playedCommands.Count, ReadStates(gameplay.battle)));
    }

    private void Begin()
    {
        Tell(Step.Ready);
        person.Click<MpRatingBattleButtonComponent>("\"Play\"", _ => true);
        person.WaitUntil("the match began", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.status == Battle.Status.Started);
        Tell(Step.Fighting);
    }

    /// <summary>Tells how many seconds it has taken from the press until the match is where it is for the other.</summary>
    private void ComeBack()
    {
        person.Press(Localization.Get("Return|GoBack"));
        var start = Stopwatch.GetTimestamp();
        person.WaitUntil("the match was there",
            () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        Tell(Stopwatch.GetElapsedTime(start).TotalSeconds);
    }

    /// <summary>Tells how many seconds later the player knows that the match is gone, and how many after the press they are at home.</summary>
    private void GoHome()
    {
        person.WaitUntil("the server was lost", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.session.isReconnecting == true);
        var start = Stopwatch.GetTimestamp();
        person.WaitUntil("the player was told", () => WindowSystem.Current is ConfirmationPopupScreen { state: WindowState.Shown });
        Tell(Stopwatch.GetElapsedTime(start).TotalSeconds);
        person.Press(Localization.Get("Server|PlayHere"));
        start = Stopwatch.GetTimestamp();
        person.WaitUntil("the game had left the server", () => !WindowSystem.IsOpen<MainScreen>());
        person.WaitUntil("the player was at home", () => WindowSystem.Current is MainScreen { state: WindowState.Shown });
        Tell(Stopwatch.GetElapsedTime(start).TotalSeconds);
    }

    /// <param name="end">The second of the match at which this player gives up.</param>
    /// <returns>Whether the line was lost meanwhile.</returns>
    private bool Fight(GameplayComponent gameplay, float end)
    {
        var (conqueror, battle, wasAway) = (person.Lead(gameplay), gameplay.battle, false);
        while (!battle.isQuitCalled)
        {
            wasAway |= battle.session.isReconnecting;
            if (!battle.session.isReconnecting) conqueror.Play();
            if (battle.time.GetBattleTime() > end) GiveUp(battle);
            person.Wait(1);
        }
        return wasAway;
    }

    private void GiveUp(Battle battle)
    {
        person.Leave("Menu|GiveUp");
        person.WaitUntil("the match was over by that", () => battle.isQuitCalled);
    }

    private bool AskServer(Battle battle)
    {
        var end = ((ServerLink)battle.host.server).EndGame();
        person.WaitUntil("the server had told how the match has ended", () => end.isComplete);
        var isVictory = battle.results.localPlayerStatus == LocalStatus.Victory;
        var own = end.match!.players!.First(player => player.userInfo!.userId == battle.players.firstLocalPlayer!.userInfo!.id);
        return own.win == isVictory ? isVictory : throw new InvalidOperationException($"The server says that it is {(own.win ? "a" : "no")} victory");
    }

    private static Dictionary<long, ulong> ReadStates(Battle battle)
    {
        const int period = Network.STATE_HISTORY_UPDATE_PERIOD;
        var states = new Dictionary<long, ulong>();
        for (var tick = battle.tick / period * period; states.Count < States; tick -= period)
        {
            battle.network.RewindTo(tick);
            states.Add(battle.tick, battle.currentState.GetFullHash());
        }
        return states;
    }

    private void Tell<T>(T news) => herald.Tell(person, news);
}
