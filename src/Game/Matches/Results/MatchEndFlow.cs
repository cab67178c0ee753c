using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Campaign;
using VL2.Films;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using static VL2.Gameplay.Battle.Results;
using Result = VL2.Matches.CompletedMatchScreen.Result;

namespace VL2.Matches;

/// <summary>Leads the player from the end of a match through the end window to their next choice.</summary>
internal sealed class MatchEndFlow(GameplayScreen screen)
{
    /// <summary>The most seconds to wait for the server's answers before the end window opens. Later answers are added to the open window.</summary>
    private const float AnswerTimeout = 1;

    /// <summary>Seconds until the server has finished processing a match.</summary>
    private const float TimeToSettle = 3;

    /// <summary>The first seconds after the end, in which presses don't open the end window early, because they may still be commands.</summary>
    private const float MinEndTime = 2;

    /// <summary>The seconds within which players can leave a battle of the campaign without being counted as defeated.</summary>
    private const float SecondsToLook = 30;

    private readonly Battle battle = screen.gameplay.battle;
    private readonly ArmyHistory armies = new(screen.gameplay.battle);

    /// <summary>The end of a battle of the campaign; null for all other matches.</summary>
    private readonly CampaignEnd? campaign = CampaignEnd.Find(screen.gameplay.battle.setup);

    /// <summary>The server's answers about the end of the match; null until the end is reported, and if there is no server to report it to.</summary>
    private MatchEndResponse? answers;
    private PreMatchProfile? before;
    private PlayedMatch? match;
    private Victory? victory;
    private float? toResults;
    private float sinceEnd;
    private bool isReported;
    private bool hasPlayedEnd;

    /// <summary>Whether the match is over for the player, but they watch the others.</summary>
    private bool isSpectating;

    /// <summary>Whether the end window was shown.</summary>
    public bool hasShownEnd { get; private set; }

    /// <summary>
    /// Ends the match after a defeat, or first lets the player watch the others. Watching is only possible in a battle royale, and not after giving
    /// up.
    /// </summary>
    public void OnDefeat()
    {
        isSpectating = battle.results.defeatStatus != DefeatStatus.Surrender && WindowSystem.Find<HUDScreen>()?.WatchOthers(StopSpectating) == true;
        if (!isSpectating) Begin();
    }

    /// <summary>Ends the match. It runs for another moment, so that the player sees how it has ended. The server answers meanwhile.</summary>
    public void Begin()
    {
        isSpectating = false;
        PlayEnd();
        before = PreMatchProfile.Read(); // the profile can include the match from now on
        ReportEnd();
        if (campaign != null) CampaignManager.PrepareLand(screen.gameplay.pictures, campaign.battle.campaign);
        battle.Quit(forced: false, withTimeout: true);
    }

    /// <summary>
    /// Called when the match has stopped. The end window opens as soon as the server has answered, or after <see cref="AnswerTimeout"/>.
    /// </summary>
    public void Continue()
    {
        ReportEnd();
        toResults = answers == null ? 0 : AnswerTimeout;
    }

    /// <summary>Called in each frame of the match.</summary>
    public void Update(float elapsed)
    {
        armies.Update();
        if (battle.canPause) PlayEnd(); // without remote players the result is final at once
        if (battle.isOver) StopSpectating();
        if (battle.isQuitCalled) sinceEnd += elapsed;
        if (sinceEnd > MinEndTime && IsPressed()) battle.QuitNow();
        if (toResults is not { } seconds) return;
        toResults = seconds - elapsed;
        if (seconds > elapsed && answers is { isComplete: false }) return;
        toResults = null;
        ShowResults();
    }

    /// <summary>Ends the match for a player who watches the others.</summary>
    private void StopSpectating()
    {
        if (isSpectating) Begin();
    }

    /// <summary>
    /// Plays the sound of the outcome, once the match has ended for all players at this machine. Afterwards the map's music continues.
    /// </summary>
    private void PlayEnd()
    {
        if (hasPlayedEnd || Array.Exists(battle.players.localPlayers, player => !player.values.ended)) return;
        var audio = battle.map.audio;
        hasPlayedEnd = true;
        AudioManager.Play(screen.gameplay.viewer.reports.outcome switch
        {
            LocalStatus.Victory => audio.GetWinSound(),
            LocalStatus.Defeat => audio.GetLoseSound(),
            _ => audio.GetDrawSound(),
        });
    }

    private static bool IsPressed() => Pointers.IsMouseDown() || Pointers.touches.Count > 0
        || Keyboard.WentDown(Key.Space) || Keyboard.WentDown(Key.Enter) || Pad.any.WentDown(PadButton.South);

    /// <summary>
    /// Called before the player goes to the menu. Whoever leaves a battle of the campaign that isn't won or drawn counts as defeated, so that the
    /// difficulty doesn't stay too high for players who leave hopeless battles. Those who only have a look at a battle aren't counted.
    /// </summary>
    public void GiveUp()
    {
        if (campaign == null || match != null || screen.gameplay.viewer.reports.outcome is LocalStatus.Victory or LocalStatus.Draw) return;
        if (battle.time.GetBattleTime() < SecondsToLook) return;
        AutomaticDifficulty.Adjust(new PlayedMatch { told = LocalStatus.Defeat }, campaign);
    }

    /// <summary>
    /// Called when the screen of the match closes, during the match or after it. If the server hasn't sent the rewards by then, the profile is
    /// reloaded after <see cref="TimeToSettle"/>.
    /// </summary>
    public void Leave()
    {
        ReportEnd();
        if (answers is { drop: null }) Coroutines.RunWaitSeconds(FinishedMatches.RefreshProfile, TimeToSettle);
        else if (answers != null && match == null) FinishedMatches.RefreshProfile(); // the end window, which does this otherwise, was never open
        if (match == null) FinishMatch();
    }

    /// <summary>Reports the end of the match to the server. Further calls don't send it again.</summary>
    private void ReportEnd()
    {
        if (campaign == null) answers = (battle.host.server as MatchServerLink)?.EndGame();
        else if (!isReported)
        {
            if (campaign.isHelped && battle.players.firstLocalPlayer!.reports.isPlayedToEnd) campaign.battle.MarkHelpUsed();
            answers = CampaignBattleReporter.Send(battle);
        }
        isReported = true;
    }

    private PlayedMatch FinishMatch()
    {
        (match, victory) = FinishedMatches.instance.EndGame(battle, armies);
        foreach (var playerInput in screen.gameplay.playerInputs) BattleAnalytics.SendHotkeys(playerInput.hotkeys);
        if (answers?.match is { } item) match.Follow(item);
        return match;
    }

    private void ShowResults()
    {
        var match = FinishMatch();
        if (match.outcome == LocalStatus.None) match.told = LocalStatus.Draw; // the match was closed before anybody had won
        if (campaign != null) AutomaticDifficulty.Adjust(match, campaign);
        if (answers is { match: null } late) late.Changed += Correct;
        var isLedHere = campaign != null || answers == null; // then a film keeps no remote player waiting
        if (isLedHere && match.outcome == LocalStatus.Victory)
            FilmPlayer.ShowNew(screen.gameplay.pictures, battle.mapHeader.movieOnEnd, ShowWindow);
        else ShowWindow();
    }

    private void ShowWindow()
    {
        hasShownEnd = true;
        screen.CloseWindowsAbove();
        if (battle.mapHeader.isOnlyLesson)
            WindowSystem.Show<LessonEndScreen>(window => window.OnParametersPass(battle.mapHeader, match!.outcome), Navigate);
        else WindowSystem.Show<CompletedMatchScreen>(window =>
        {
            window.OnParametersPass(match!, victory, battle.setup.matchingResult.isAmongFriends ? null : answers, before, campaign,
                screen.gameplay.screenshots?.GetScreenshot());
            window.ReplayWanted += ShowAgain;
            window.HeroWanted += hero => WindowSystem.Show<HeroMainScreen>(page => page.OnParametersPass(screen.gameplay.pictures, hero));
        }, Navigate);
    }

    private void ShowAgain()
    {
        var script = ReplayData.Of(battle);
        WindowSystem.Show<WaitingScreen>(waiting => waiting.OnParametersPass(screen.gameplay.pictures, script));
    }

    /// <summary>Corrects the result if the server has another one. The server decides, even if its answer is late.</summary>
    private void Correct()
    {
        if (answers?.match is not { } item || !screen.isOnScreen) return;
        answers.Changed -= Correct;
        var before = match!.outcome;
        match.Follow(item);
        if (match.outcome != before) ShowWindow();
        else WindowSystem.Find<CompletedMatchScreen>()?.Get<PodiumComponent>()!.Refresh();
    }

    private void Navigate(int choice) => new PostMatchNavigation(screen, match!, campaign, answers).Go((Result)choice);
}

/// <summary>What the end window needs from the player's profile as it was before the match.</summary>
/// <param name="matches">How many matches the player had fought.</param>
/// <param name="nextHero">The hero who was to join the player next; null if there was none.</param>
public sealed record PreMatchProfile(int matches, NextHero? nextHero)
{
    /// <summary>Reads the state from the profile. This has to happen before the profile includes the match.</summary>
    public static PreMatchProfile Read()
        => new(SocialUtils.player.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games), NextHero.Find());
}
