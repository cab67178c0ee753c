using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.UI;
using VL2.UI.Popups;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>Holds one match from its countdown to its end, and leads on from there.</summary>
public sealed partial class GameplayScreen : Container
{
    /// <summary>Seconds for which the match server may keep the end window waiting. Whatever it says later comes into the open window.</summary>
    private const float PatienceWithServer = 1;

    private ArmyChronicle armies = null!;
    private bool isTakenDown;

    /// <summary>Until the end window comes, once the match has been quit.</summary>
    private float? toResults;

    public GameplayComponent gameplay { get; private set; } = null!;

    /// <summary>What lies over the match says it.</summary>
    protected override bool showsPrompts => false;

    private Battle battle => gameplay.battle;

    private bool isPlayed => gameplay.actor != null && !gameplay.isWatched;

    /// <param name="gameplay">The match, ready to be shown.</param>
    public void OnParametersPass(GameplayComponent gameplay) => this.gameplay = gameplay;

    public override void OnInit()
    {
        base.OnInit();
        armies = new(battle);
        if (!isPlayed) return; // where nobody plays, nobody waits for the end
        battle.reports.onVictory += _ => End();
        battle.reports.onDefeat += _ => End();
        battle.reports.onDraw += End;
        battle.onQuit += OnQuit;
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        AudioManager.PlayMusic(battle.map.audio.mainMusicEvent);
        if (battle.status == Battle.Status.Stopped)
            battle.StartAt(battle.clock.GetTimeToMatchStart(useTimeout: isPlayed && !battle.setup.matchingParameters.withoutGameplayTimeout));
        if (isPlayed || gameplay.isWatched) WindowSystem.Show<HUDScreen>(hud => hud.OnParametersPass(gameplay));
        if (!Application.isFocused) gameplay.OnFocusChanged(false); // the player has turned away while it was loaded
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        MeasuredPlace.Change(isBattle: true);
    }

    /// <summary>Begins the same match anew.</summary>
    public void Restart()
    {
        CloseWindowsAbove();
        var next = new GameplayComponent(gameplay.pictures, MatchMaker.Repeat(battle.setup));
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(next));
        Coroutines.RunWaitSeconds(() => HideAtOnce(), Theme.showTime); // the new match emerges from the old one
    }

    /// <summary>Leaves the match, however it stands.</summary>
    public void QuitToMenu()
    {
        CloseWindowsAbove();
        Hide();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (isPlayed && !isTakenDown && battle.tick > 0) TakeDown();
        if (WindowSystem.IsOpen<GameplayScreen>()) return; // the next match has begun
        AudioManager.PlayMusic();
        MeasuredPlace.Change(isBattle: false);
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        armies.Update();
        if (toResults is not { } seconds) return;
        toResults = seconds - elapsed;
        if (seconds > elapsed && HearServer() is { isComplete: false }) return;
        toResults = null;
        ShowResults();
    }

    /// <summary>The match goes on for a moment, so that the player sees how it ended. The server answers meanwhile.</summary>
    private void End()
    {
        HearServer();
        battle.Quit(forced: false, withTimeout: true);
    }

    /// <summary>What the server of the match says of its end; none for a match on this machine.</summary>
    private MatchEnd? HearServer() => (battle.host.server as ServerLink)?.EndGame();

    /// <param name="forced">There is no way back into a match with others.</param>
    private void OnQuit(bool forced)
    {
        if (!isOnScreen) return; // the player has left
        if (!forced)
        {
            if (HearServer() == null) ShowResults();
            else toResults = PatienceWithServer;
            return;
        }
        QuitToMenu();
        WindowSystem.Show<OnDisconnectScreen>();
    }

    private void ShowResults()
    {
        MeasuredPlace.Change(isBattle: false);
        CloseWindowsAbove();
        AudioManager.PlayMusic();
        var audio = battle.map.audio;
        AudioManager.Play(battle.results.localPlayerStatus switch
        {
            LocalStatus.Victory => audio.GetWinSound(),
            LocalStatus.Defeat => audio.GetLoseSound(),
            _ => audio.GetDrawSound(),
        });
        var (match, victory) = TakeDown();
        WindowSystem.Show<CompletedMatchScreen>(screen => screen.OnParametersPass(battle.results.localPlayerStatus, match, victory), GoOn);
    }

    private (PlayedMatch match, Victory? victory) TakeDown()
    {
        isTakenDown = true;
        return MatchesManager.instance.EndGame(battle, armies);
    }

    private void GoOn(int choice)
    {
        if (choice == (int)CompletedMatchScreen.Result.Rematch)
        {
            Restart();
            return;
        }
        QuitToMenu();
        if (choice == (int)CompletedMatchScreen.Result.Replay)
        {
            var script = MatchScript.Of(battle);
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(gameplay.pictures, script));
        }
        else if (choice == (int)CompletedMatchScreen.Result.NextMap && MapOrder.FindNext(battle.setup.matchingParameters.aiComplexity) is { } map)
        {
            // Its page seats the players of another match: until this one is gone, that would change its colours.
            Hide(() => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(gameplay.pictures, map)));
        }
    }

    /// <summary>The match's own: its HUD, its menu with a question that may be open, and the window at its end.</summary>
    private void CloseWindowsAbove()
    {
        foreach (var window in WindowSystem.Windows.SkipWhile(window => window != this).Skip(1).Where(window => !window.isOverlay).ToArray())
            window.Hide();
    }
}
