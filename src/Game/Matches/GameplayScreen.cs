using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Campaign;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;
using VL2.MapEditor;
using VL2.Online;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Popups;
using MenuAction = VL2.Matches.PopupMenuSourceInfo.Action;
using Variant = VL2.Matches.PopupMenuScreen.Variant;

namespace VL2.Matches;

/// <summary>The screen of a match that is played or watched, from the countdown to the end.</summary>
public sealed partial class GameplayScreen : MatchScreen
{
    /// <summary>Seconds until the window with the reason for the match's end closes by itself.</summary>
    private const float TimeToReadWhy = 10;

    private MatchEndFlow matchEndFlow = null!;

    public GameplayComponent gameplay { get; private set; } = null!;

    public override bool isRunning => !matchEndFlow.hasShownEnd;

    public override bool isCompetitive => isPlayed && battle.isMultiplayer && !battle.setup.matchingResult.isAmongFriends;

    /// <summary>False, because the HUD shows what the gamepad's buttons do.</summary>
    protected override bool showsPrompts => false;

    /// <summary>Null, because the HUD above the match has a place for notifications.</summary>
    public override Vector2? FindPlaceForNotice(Vector2 size) => null;

    private Battle battle => gameplay.battle;

    public override bool isPlayed => gameplay.actor != null && !gameplay.isWatched;

    /// <summary>Whether the player should keep their seat if they close the game now. This applies to online matches among friends.</summary>
    public bool keepsPlace => isRunning && isPlayed && battle.isMultiplayer && battle.setup.matchingResult.isAmongFriends;

    /// <param name="gameplay">The match, ready to be shown.</param>
    public void OnParametersPass(GameplayComponent gameplay) => this.gameplay = gameplay;

    public override void OnInit()
    {
        base.OnInit();
        matchEndFlow = new(this);
        Application.Closing += OnClosing;
        if (gameplay.isWatched) battle.onQuit += OnWatchedQuit;
        if (!isPlayed) return; // the rest only matters to players
        foreach (var card in battle.players.firstLocalPlayer!.userInfo?.hero.skills ?? [])
            SocialUtils.player.skills.See(card.clientId, SocialUtils.player.binDataRaw);
        battle.reports.onVictory += _ => matchEndFlow.Begin();
        battle.reports.onDefeat += _ => matchEndFlow.OnDefeat();
        battle.reports.onDraw += matchEndFlow.Begin;
        battle.onQuit += OnQuit;
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        AudioManager.PlayMusic(battle.map.audio.mainMusicEvent);
        if (battle.status == Battle.Status.Stopped)
            battle.StartAt(battle.clock.GetTimeToMatchStart(useTimeout: isPlayed && !battle.setup.matchingParameters.withoutGameplayTimeout));
        if (isPlayed || gameplay.isWatched) WindowSystem.Show<HUDScreen>(hud =>
        {
            hud.OnParametersPass(gameplay);
            hud.onMenu += ShowMenu;
            hud.onAsked += HandleMenuKey;
            hud.onLeft += QuitToMenu;
        });
        if (!Application.isFocused) gameplay.OnFocusChanged(false); // the window may have lost the focus while the match was loading
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        AnalyticsManager.instance.isInBattle = true;
    }

    /// <summary>Closes the match and starts the next one.</summary>
    /// <param name="repeat">
    /// Creates the setup of the next match from the current one; null for the default, which is usually the same match again.
    /// </param>
    public void Restart(Func<BattleSetup, BattleSetup>? repeat = null)
    {
        CloseWindowsAbove();
        var isWon = battle.players.firstLocalPlayer?.values.winner == true;
        repeat ??= CampaignBattle.Find(battle.setup) is { } campaign ? setup => campaign.Repeat(setup, isWon) : MatchFactory.Repeat;
        var next = repeat(battle.setup);
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(gameplay.pictures, next), _ => HideAtOnce());
    }

    /// <summary>Closes the match, even if it isn't over. If the player has fought a campaign battle, the map of the campaign opens.</summary>
    public void QuitToMenu()
    {
        CloseWindowsAbove();
        if (isPlayed) matchEndFlow.GiveUp();
        Hide();
        if (isPlayed && CampaignBattle.Find(battle.setup) is { } campaign) CampaignManager.ShowLand(gameplay.pictures, campaign.campaign);
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (isPlayed && battle.tick > 0) matchEndFlow.Leave();
        if (WindowSystem.IsOpen<GameplayScreen>()) return; // the next match has begun
        AudioManager.PlayMusic();
        AnalyticsManager.instance.isInBattle = false;
    }

    protected override void OnDestroyed()
    {
        Application.Closing -= OnClosing;
        base.OnDestroyed();
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        matchEndFlow.Update(elapsed);
    }

    /// <param name="playerInput">The player who opened the menu; null in replays and for spectators.</param>
    private void ShowMenu(PlayerInput? playerInput)
    {
        var variant = gameplay.isWatched ? Variant.InReplay
            : battle.isMultiplayer ? Variant.InRealMatch
            : battle.setup.isCampaign ? Variant.InCampaign
            : WindowSystem.IsOpen<EditorHUDScreen>() ? Variant.InTrial
            : battle.mapHeader.isOnlyLesson ? Variant.InLesson
            : Variant.InLocalMatch;
        WindowSystem.Show<PopupMenuScreen>(menu => menu.OnParametersPass(gameplay, variant, pauseBattle: true, playerInput));
    }

    /// <summary>
    /// Opens the menu of the match when a player presses the key for the menu, for a restart or for giving up. A restart and giving up must be
    /// confirmed, since their keys are easily pressed by accident.
    /// </summary>
    private void HandleMenuKey(PlayerInput playerInput, InputAction action)
    {
        if ((action == InputAction.FastRestart && battle.isMultiplayer) || (action == InputAction.Defeat && playerInput.player.values.dead)) return;
        gameplay.hud?.OnBackAction(playerInput);
        if (action == InputAction.Menu) return;
        var wanted = action == InputAction.Defeat ? MenuAction.Defeat : MenuAction.Restart;
        WindowSystem.Find<PopupMenuScreen>()?.Ask(wanted, isAllThereIs: true);
    }

    /// <summary>
    /// Asks for confirmation when the player closes the game during a match. If they try again while the question is shown, the game closes.
    /// </summary>
    /// <returns>Whether the game stays open until the player has answered.</returns>
    private bool OnClosing()
    {
        if (gameplay.playerInput == null || WindowSystem.IsOpen<ConfirmationPopupScreen>()) return false;
        var isMenuOpen = WindowSystem.IsOpen<PopupMenuScreen>();
        if (!isMenuOpen) WindowSystem.Find<HUDScreen>()?.OnBackAction();
        WindowSystem.Find<PopupMenuScreen>()?.Ask(MenuAction.Quit, isAllThereIs: !isMenuOpen);
        return WindowSystem.IsOpen<ConfirmationPopupScreen>(); // no question appears if the match is over
    }

    /// <param name="forced">Whether the match was aborted, for example because the connection was lost.</param>
    private void OnQuit(bool forced)
    {
        if (!isOnScreen) return; // the player has left
        if (!forced)
        {
            AnalyticsManager.instance.isInBattle = false;
            matchEndFlow.Continue();
            return;
        }
        QuitToMenu();
        if (battle.players.firstLocalPlayer?.status.defeatStatus == Battle.Results.DefeatStatus.Disconnect) ShowAbortReason("OnDisconnect|");
    }

    /// <param name="forced">Whether the watched match was aborted, for example because the connection was lost.</param>
    private void OnWatchedQuit(bool forced)
    {
        if (!forced || !isOnScreen) return;
        QuitToMenu();
        ShowAbortReason("Watching|");
    }

    /// <summary>
    /// Shows why a match was aborted. If somebody else's server can't be reached any more, offers to switch to the player's own server.
    /// </summary>
    /// <param name="texts">The prefix of the text keys, which differ for players and spectators.</param>
    private void ShowAbortReason(string texts)
    {
        var abortReason = battle.session.abortReason;
        var isGone = abortReason is MultiplayerSession.AbortReason.ServerGone;
        if (ChosenServer.address != null && (isGone || abortReason is MultiplayerSession.AbortReason.Unreachable))
            EmbeddedServerFallback.Show($"{texts}{abortReason}",
                () => Tell(isGone ? MultiplayerSession.AbortReason.Restarted : MultiplayerSession.AbortReason.Closed))?.opensByItself = true;
        else Tell(abortReason);

        void Tell(MultiplayerSession.AbortReason abortReason)
            => WindowSystem.Show<OnDisconnectScreen>(notice => notice.OnParametersPass($"{texts}{abortReason}"))!.timeout = TimeToReadWhy;
    }
}
