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

namespace Playthrough;

/// <summary>Finds an opponent on a server, and fights against them.</summary>
internal sealed class DuelPlayer
{
    /// <summary>
    /// Times in a match, in seconds. A match that a player leaves earlier than the first one brings no rewards. A player whose game was killed is
    /// back before the second one.
    /// </summary>
    private const float ShortestMatch = 62, LongMatch = 120;

    /// <summary>
    /// The second of the match from which on the player reports their next command, and how many seconds the command needs to be sent.
    /// </summary>
    private const float TimeToReport = 15, TimeToLeave = 0.2f;

    private readonly ParentProcess parentProcess = new();
    private readonly SimulatedPerson person;

    private DuelPlayer(GameLoop game) => person = new(game, parentProcess.end) { followsClock = true };

    public enum Role
    {
        FightsOn,

        /// <summary>Fights on, and reports a command that they have just given. After that, their connection is interrupted.</summary>
        FallsSilent,
        GivesUp,
        GivesUpLate,

        /// <summary>Returns to the match in which their game was killed.</summary>
        ComesBack,

        /// <summary>Continues offline when the server has gone.</summary>
        GoesHome,
    }

    public enum Step
    {
        Ready,
        Fighting,
    }

    private static int gold => SocialUtils.player.resources.gold;

    public static void Play(string name, Uri server, Role role)
    {
        (ChosenServer.address, DefaultName.preferredName, Onboarding.isWanted) = (server, name, false);
        using var game = new GameLoop(new());
        new DuelPlayer(game).Play(role);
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
        var start = Stopwatch.GetTimestamp();
        var away = Fight(gameplay, role);
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        person.WaitUntil("the end window was there", () => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        var hasWon = AskServer(gameplay.battle);
        person.WaitUntil("the match had brought some gold", () => gold > goldBefore);
        Report(MatchReport.Write(gameplay.battle, hasWon, seconds, away));
    }

    private void Begin()
    {
        Report(Step.Ready);
        person.Click<MpRatingBattleButtonComponent>("\"Play\"", _ => true);
        person.WaitUntil("the match began", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.status == Battle.Status.Started);
        Report(Step.Fighting);
    }

    /// <summary>Reports how many seconds pass between the button press and the moment when the match has caught up.</summary>
    private void ComeBack()
    {
        person.Press(Localization.Get("Return|GoBack"));
        var start = Stopwatch.GetTimestamp();
        person.WaitUntil("the match was there",
            () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        Report(Stopwatch.GetElapsedTime(start).TotalSeconds);
    }

    /// <summary>
    /// Reports how many seconds pass until the player is told that the match is lost, and then until they are back in the main menu after pressing
    /// the button.
    /// </summary>
    private void GoHome()
    {
        person.WaitUntil("the server was lost", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.session.isReconnecting == true);
        var start = Stopwatch.GetTimestamp();
        person.WaitUntil("the player was told", () => WindowSystem.Current is ConfirmationPopupScreen { state: WindowState.Shown });
        Report(Stopwatch.GetElapsedTime(start).TotalSeconds);
        person.Press(Localization.Get("Server|PlayHere"));
        start = Stopwatch.GetTimestamp();
        person.WaitUntil("the game had left the server", () => !WindowSystem.IsOpen<MainScreen>());
        person.WaitUntil("the player was at home", () => WindowSystem.Current is MainScreen { state: WindowState.Shown });
        Report(Stopwatch.GetElapsedTime(start).TotalSeconds);
    }

    /// <returns>For how many seconds the connection was lost during the fight.</returns>
    private int Fight(GameplayComponent gameplay, Role role)
    {
        var (winningStrategy, battle, away) = (person.Lead(gameplay), gameplay.battle, 0);
        var end = role switch { Role.GivesUp => ShortestMatch, Role.GivesUpLate => LongMatch, _ => float.PositiveInfinity };
        var mustReport = role == Role.FallsSilent;
        while (!battle.isQuitCalled)
        {
            var tick = battle.tick;
            if (battle.session.isReconnecting) away++;
            else winningStrategy.Play();
            if (mustReport && battle.time.GetBattleTime() > TimeToReport) mustReport = !ReportOrder(battle, tick);
            if (battle.time.GetBattleTime() > end) GiveUp(battle);
            person.Wait(1);
        }
        return away;
    }

    /// <summary>Reports this player's last command, if they have given one since the given tick.</summary>
    /// <returns>Whether there was such a command.</returns>
    private bool ReportOrder(Battle battle, long start)
    {
        person.Wait(TimeToLeave);
        var command = battle.network.playedCommands.LastOrDefault(command => command.header.playerIndex == battle.players.firstLocalPlayer!.index);
        if (!(command?.header.tick > start)) return false;
        Report(command.header);
        return true;
    }

    private void GiveUp(Battle battle)
    {
        person.Leave("Menu|GiveUp");
        person.WaitUntil("giving up had ended the match", () => battle.isQuitCalled);
    }

    private bool AskServer(Battle battle)
    {
        var end = ((MatchServerLink)battle.host.server).EndGame();
        person.WaitUntil("the server had sent the result of the match", () => end.isComplete);
        var isVictory = battle.results.localPlayerStatus == LocalStatus.Victory;
        var own = end.match!.players!.First(player => player.userInfo!.userId == battle.players.firstLocalPlayer!.userInfo!.id);
        return own.win == isVictory ? isVictory
            : throw new InvalidOperationException($"The server reports {(own.win ? "a" : "no")} victory, but the game shows the opposite");
    }

    private void Report<T>(T news) => parentProcess.Tell(person, news);
}
