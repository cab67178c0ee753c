using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;
using VL2.User;

namespace VL2.Menu;

/// <summary>The menu of a match, which can rest meanwhile. What it offers stands in records.</summary>
public sealed partial class PopupMenuScreen : Container
{
    private GameplayComponent gameplay = null!;
    private Variant variant;
    private bool pauseBattle;
    private PlayerInput? person;

    /// <summary>Where the menu is opened: that decides what it offers.</summary>
    public enum Variant : byte
    {
        None,
        InMenu,
        InCampaign,
        InLocalMatch,
        InRealMatch,
        InReplay,
    }

    /// <param name="person">Who has opened it. The first of those who play here if it isn't given.</param>
    public void OnParametersPass(GameplayComponent gameplay, Variant variant, bool pauseBattle, PlayerInput? person = null)
        => (this.gameplay, this.variant, this.pauseBattle, this.person) = (gameplay, variant, pauseBattle, person ?? gameplay.controls);

    /// <summary>It belongs to who has opened it, as long as they can lead it.</summary>
    public override bool IsLedBy(Pad pad) => person is { isGuest: true, pad.isConnected: true } ? pad == person.pad : !pad.isTaken;

    public override void OnInit()
    {
        base.OnInit();
        Get<ButtonComponent>()!.SetCallback(() => Hide());
        var items = DatabaseManager.GetFilteredFirst<PopupMenuSourceInfo>(menu => menu.variant == variant)?.menuItems ?? [];
        Get<ListComponent>()!.Fill<ButtonComponent>(items.Length, (button, index) => Show(button, items[index]));
        pauseBattle &= gameplay.battle.status != Battle.Status.Paused; // a replay that rests already goes on resting
        if (pauseBattle) Pause(); // before the menu itself is heard
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (!pauseBattle) return;
        AudioManager.ResumeSFX();
        gameplay.battle.Resume();
    }

    private void Show(ButtonComponent button, PopupMenuSourceInfo.Item item)
    {
        button.SetText(item.keyCaption);
        button.SetIcon(item.icon);
        if (item.style == PopupMenuSourceInfo.Style.Red) button.SetColor(Theme.bad);
        button.SetCallback(() => DoAction(item));
    }

    /// <summary>The countdown before a match waits too, as long as nobody else waits for it.</summary>
    private void Pause()
    {
        var battle = gameplay.battle;
        battle.Pause(forced: battle.status == Battle.Status.WaitingForGameStart && battle.canRest);
        AudioManager.PauseSFX();
    }

    private void DoAction(PopupMenuSourceInfo.Item item)
    {
        if (item.confirmationPopup is not { } question) Do(item.action);
        else WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(question, () => Do(item.action)));
    }

    private void Do(PopupMenuSourceInfo.Action action)
    {
        if (action is PopupMenuSourceInfo.Action.Settings or PopupMenuSourceInfo.Action.Keys)
        {
            var tab = action == PopupMenuSourceInfo.Action.Keys ? SettingsScreen.KeysTab : 0;
            WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(tab, hideOtherSettings: true));
            return;
        }
        if (action == PopupMenuSourceInfo.Action.Quit)
        {
            Application.Quit();
            return;
        }
        var match = (GameplayScreen)gameplay.window!;
        Hide();
        if (action == PopupMenuSourceInfo.Action.Restart) match.Restart();
        else if (action == PopupMenuSourceInfo.Action.Defeat) person?.player.Surrender();
        else match.QuitToMenu();
    }
}
