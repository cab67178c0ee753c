using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Campaign;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Library;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Popups;
using VL2.User;
using QuitEffect = VL2.Matches.PopupMenuSourceInfo.QuitEffect;
using Item = VL2.Matches.PopupMenuSourceInfo.Item;
using MenuAction = VL2.Matches.PopupMenuSourceInfo.Action;

namespace VL2.Matches;

/// <summary>The menu of a match, which can pause the match. Its items are defined in <see cref="PopupMenuSourceInfo"/>.</summary>
public sealed partial class PopupMenuScreen : Container
{
    private GameplayComponent gameplay = null!;
    private Item[] items = [];
    private Variant variant;
    private bool pauseBattle;
    private PlayerInput? playerInput;

    /// <summary>The kinds of match in which the menu can be opened. The kind decides which items the menu has.</summary>
    public enum Variant : byte
    {
        None,
        InMenu,
        InCampaign,
        InLocalMatch,

        /// <summary>An online match.</summary>
        InRealMatch,
        InReplay,

        /// <summary>A short match that teaches something and brings no rewards.</summary>
        InLesson,

        /// <summary>A trial match on a map that the player is editing.</summary>
        InTrial,
    }

    /// <summary>Whether the menu was opened by a guest whose gamepad is still connected.</summary>
    private bool isOpenedByGuest => playerInput is { isGuest: true, pad.isConnected: true };

    private bool isAmongFriends => gameplay.battle.setup.matchingResult.isAmongFriends;

    private bool doOthersContinue => gameplay.battle.players.HasTwoSides(without: playerInput?.player);

    /// <summary>Whether this machine is connected and an ally at another machine is still fighting.</summary>
    private bool hasPartner => gameplay.battle.session is not { isOffline: true } && Array.Exists(gameplay.battle.players.players,
        other => other is { values.dead: false, userInfo.id: > 0 } && gameplay.IsAlly(other));

    private QuitEffect quitEffect => !isAmongFriends ? QuitEffect.Defeat
        : ChosenServer.address == null ? QuitEffect.EndsMatch
        : QuitEffect.KeepsPlace;

    /// <param name="playerInput">The player who opened the menu; null for the first player at this machine, if there is one.</param>
    public void OnParametersPass(GameplayComponent gameplay, Variant variant, bool pauseBattle, PlayerInput? playerInput = null)
    {
        this.gameplay = gameplay;
        this.variant = variant;
        this.pauseBattle = pauseBattle;
        this.playerInput = playerInput ?? gameplay.playerInput;
        items = DatabaseManager.GetFilteredFirst<PopupMenuSourceInfo>(menu => menu.variant == variant)?.menuItems ?? [];
    }

    /// <summary>Null, so that no notifications cover the menu.</summary>
    public override Vector2? FindPlaceForNotice(Vector2 size) => null;

    /// <summary>Whether this gamepad controls the menu. A menu opened by a guest belongs to the guest's gamepad while it is connected.</summary>
    public override bool IsControlledBy(Pad pad) => isOpenedByGuest ? pad == playerInput!.pad : base.IsControlledBy(pad);

    public override void OnInit()
    {
        base.OnInit();
        continueButton.SetCallback(() => Hide());
        if (isOpenedByGuest) LastInputDevice.SwitchTo(playerInput!.pad); // so that a button is selected at once
        pauseBattle &= gameplay.battle.status != Battle.Status.Paused; // a replay that was already paused stays paused after the menu closes
        if (variant == Variant.InRealMatch && !isAmongFriends && gameplay.actor is { } player)
            quests.UpdateInfo(new(player), FindCards(player));
        if (pauseBattle) Pause(); // before the menu's opening sound, which would otherwise be paused, too
        continuesText.active = gameplay.battle.status is Battle.Status.Started or Battle.Status.WaitingForGameStart;
    }

    /// <summary>Returns the ids of the player's cards, or those of the hero's default cards if the player hasn't chosen any.</summary>
    private static int[] FindCards(Player player) => player.userInfo?.hero.skills is { } chosen
        ? Array.ConvertAll(chosen, card => card.clientId)
        : Array.ConvertAll(player.heroInfo?.startSkills ?? [], card => card.clientId);

    /// <summary>Closes the menu with the key that opens it.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (repeated || key != KeyBindings.config.GetKeyboardButton(InputAction.Menu)) return base.OnKey(key, repeated);
        Hide();
        return true;
    }

    /// <summary>Asks for confirmation of an action, as its button in the menu does. Does nothing if the action needs no confirmation.</summary>
    /// <param name="isAllThereIs">Whether the menu was opened only for this question, so that it closes when the player cancels.</param>
    public void Ask(MenuAction action, bool isAllThereIs)
    {
        if (Array.Find(items, item => item.action == action && item.confirmationPopup != null && FitsBattle(item)) is { } item)
            DoAction(item, isAllThereIs ? () => Hide() : null);
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (!pauseBattle) return;
        AudioManager.ResumeSFX();
        gameplay.battle.Resume();
    }

    private bool IsOffered(Item item)
    {
        var fighting = gameplay.playerInputs.Count(playerInput => !playerInput.player.values.dead);
        if (!FitsBattle(item) || (item.action == MenuAction.Defeat && playerInput?.player.values.dead == true)) return false;
        if (variant == Variant.InLocalMatch) return item.action != MenuAction.Defeat || fighting > 0;
        if (variant != Variant.InRealMatch) return item.action != MenuAction.Defeat || fighting > 1;
        var isFighting = fighting > 0;
        return item.action switch
        {
            MenuAction.Defeat => isFighting && !hasPartner,
            MenuAction.Menu => !isFighting,
            _ => true,
        };
    }

    private bool FitsBattle(Item item)
    {
        return Fits(item.closing, quitEffect) && Fits(item.counts, !isAmongFriends) && Fits(item.othersGoOn, doOthersContinue)
            && Fits(item.againstNeighbour, BotFriendMatch.Is(gameplay.battle.setup.matchingParameters))
            && Fits(item.withFriends, gameplay.playerInputs.Count > 1);

        static bool Fits<T>(T? wanted, T actual) where T : struct => wanted == null || wanted.Equals(actual);
    }

    /// <summary>Pauses the match or the countdown before it. Online matches with several people continue.</summary>
    private void Pause()
    {
        var battle = gameplay.battle;
        battle.Pause(forced: battle.status == Battle.Status.WaitingForGameStart && battle.canPause);
        pauseBattle = battle.status == Battle.Status.Paused;
        if (pauseBattle) AudioManager.PauseSFX();
    }

    private void DoAction(Item item, Action? onCancel = null)
    {
        if (item.action == MenuAction.Quit)
            OwnServerPlayersManager.ConfirmAndRun(QuitGame, item.confirmationPopup, onCancel, BuildWarning());
        else if (item.confirmationPopup is not { } question) Do(item.action);
        else WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.OnParametersPass(question, () => Do(item.action), onCancel, (WindowComponent?)BuildWarning() ?? OfferHelp(item));
            popup.asked = NameOwner().FirstOrDefault();
        });
    }

    /// <summary>In the campaign, offers to restart the battle with the help of friends.</summary>
    private CheckboxComponent? OfferHelp(Item item)
    {
        if (item.action != MenuAction.Restart || CampaignBattle.Find(gameplay.battle.setup) is not { } battle) return null;
        var help = new AskFriendsForHelpComponent();
        help.SetInfo(battle, isHelped: battle.IsHelped(gameplay.battle.setup));
        return help;
    }

    private TextComponent? BuildWarning()
    {
        if (FindLoss() is not { } reason) return null;
        var warning = new TextComponent { role = TextRole.Strong };
        warning.SetText(reason);
        return warning;
    }

    /// <summary>
    /// Returns the text key of a warning that giving up now brings no reward; null if no warning is needed. Players who give up get their reward at
    /// once, so it doesn't matter how long the others continue.
    /// </summary>
    private string? FindLoss()
    {
        var secondsForReward = SocialUtils.player.minSecondsForReward;
        if (variant != Variant.InRealMatch || isAmongFriends || secondsForReward == 0) return null;
        if (gameplay.battle.time.GetBattleTime() < secondsForReward) return "Menu|TooEarly";
        return playerInput?.player.stats.Get(PlayerStatistic.Key.AttackCount) == 0 ? "Menu|NoAttack" : null;
    }

    private void Do(MenuAction action)
    {
        if (action is MenuAction.Settings or MenuAction.Keys)
        {
            var tab = action == MenuAction.Keys ? SettingsScreen.KeysTab : 0;
            WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(tab, hideOtherSettings: true, gameplay.actor));
            return;
        }
        if (action == MenuAction.Library)
        {
            WindowSystem.Show<LibraryScreen>();
            return;
        }
        var match = (GameplayScreen)gameplay.window!;
        Hide();
        if (action == MenuAction.Restart) match.Restart();
        else if (action == MenuAction.OtherMap) match.Restart(RandomNextMap.Draw);
        else if (action != MenuAction.Defeat) match.QuitToMenu();
        else if (gameplay.battle.session is { isOffline: true } session) session.QuitDisconnected(MultiplayerSession.AbortReason.Unreachable);
        else playerInput?.player.Surrender();
    }

    private void QuitGame()
    {
        // give up at once, so that the others don't have to wait for this player
        if (variant == Variant.InRealMatch && quitEffect == QuitEffect.Defeat) gameplay.battle.LocalForcedDefeat();
        Application.Quit();
    }
}
