using KX.Engine;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Leads a player from the end of their match through the end window to what they choose next.</summary>
internal sealed class Aftermath(GameplayScreen screen)
{
    /// <summary>Seconds for which the match server may keep the end window waiting. Whatever it says later comes into the open window.</summary>
    private const float Patience = 1;

    private readonly Battle battle = screen.gameplay.battle;
    private readonly ArmyChronicle armies = new(screen.gameplay.battle);
    private PlayedMatch? match;
    private Victory? victory;
    private float? toResults;

    /// <summary>What the server of the match says of its end; none for a match on this machine.</summary>
    private MatchEnd? server => (battle.host.server as ServerLink)?.EndGame();

    /// <summary>The match goes on for a moment, so that the player sees how it ended. The server answers meanwhile.</summary>
    public void Begin()
    {
        _ = server;
        battle.Quit(forced: false, withTimeout: true);
    }

    /// <summary>The match stands still.</summary>
    public void Continue() => toResults = server == null ? 0 : Patience;

    /// <summary>Once for each frame, from the first on.</summary>
    public void Update(float elapsed)
    {
        armies.Update();
        if (toResults is not { } seconds) return;
        toResults = seconds - elapsed;
        if (seconds > elapsed && server is { isComplete: false }) return;
        toResults = null;
        ShowResults();
    }

    /// <summary>The player leaves: what there was is written down, if it isn't yet.</summary>
    public void TakeDown()
    {
        if (match != null) return;
        (match, victory) = MatchesManager.instance.EndGame(battle, armies);
        if (server?.match is { } item) match.Follow(item);
    }

    private void ShowResults()
    {
        TakeDown();
        var audio = battle.map.audio;
        AudioManager.PlayMusic();
        AudioManager.Play(match!.outcome switch
        {
            LocalStatus.Victory => audio.GetWinSound(),
            LocalStatus.Defeat => audio.GetLoseSound(),
            _ => audio.GetDrawSound(),
        });
        if (server is { match: null } late) late.Changed += Correct;
        ShowWindow();
    }

    private void ShowWindow()
    {
        screen.CloseWindowsAbove();
        WindowSystem.Show<CompletedMatchScreen>(window => window.OnParametersPass(match!, victory, server), GoOn);
    }

    /// <summary>The server has the last word, also when it comes late.</summary>
    private void Correct()
    {
        if (server?.match is not { } item || !screen.isOnScreen) return;
        server.Changed -= Correct;
        var before = match!.outcome;
        match.Follow(item);
        if (match.outcome != before) ShowWindow();
    }

    private void GoOn(int choice)
    {
        if (choice == (int)CompletedMatchScreen.Result.Rematch && server == null)
        {
            screen.Restart();
            return;
        }
        screen.QuitToMenu();
        if (choice == (int)CompletedMatchScreen.Result.Rematch) WaitingScreen.Search(screen.gameplay.pictures);
        if (choice == (int)CompletedMatchScreen.Result.Replay)
        {
            var script = MatchScript.Of(battle);
            WindowSystem.Show<WaitingScreen>(waiting => waiting.OnParametersPass(screen.gameplay.pictures, script));
        }
        else if (choice == (int)CompletedMatchScreen.Result.NextMap && MapOrder.FindNext(battle.setup.matchingParameters.aiComplexity) is { } map)
        {
            // Its page seats the players of another match: until this one is gone, that would change its colours.
            screen.Hide(() => WindowSystem.Show<MapScreen>(page => page.OnParametersPass(screen.gameplay.pictures, map)));
        }
    }
}
