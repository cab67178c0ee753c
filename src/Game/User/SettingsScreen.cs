using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Online;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.User;

/// <summary>The settings of the game. Each change takes effect immediately and is saved.</summary>
public sealed class SettingsScreen : Container
{
    public const int KeysTab = 2, AccountTab = 3, PasswordTab = 4;

    private Settings tempSettings = new();
    private bool hideOtherSettings;
    private int tabIndex;
    private Player? player;

    private static Settings settings => UsersManager.instance.settings;

    /// <param name="hideOtherSettings">Whether to hide settings that don't concern matches, such as the account.</param>
    /// <param name="player">The player whose cards are shown on the keys; null outside matches.</param>
    public void OnParametersPass(int tabIndex, bool hideOtherSettings = false, Player? player = null)
        => (this.tabIndex, this.hideOtherSettings, this.player) = (tabIndex, hideOtherSettings, player);

    public override WindowObject? GetNavigationDefault()
        => Get<SliderComponent>() is { isActiveInTree: true } volume ? volume : Get<TabsComponent>()!.selectedHandle;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        Get<TabsComponent>()!.Select(tabIndex);
        KX.Engine.Screen.FullScreenChanged += OnFullScreenChanged;
        Fill();
    }

    protected override void OnDestroyed()
    {
        KX.Engine.Screen.FullScreenChanged -= OnFullScreenChanged;
        base.OnDestroyed();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var tabs = ui.Tabs().Tab("Settings|Device", new DeviceSettingsComponent(ui)).Tab("Settings|Battle", new BattleSettingsComponent(ui))
            .Tab("Keys|Title", new KeyBindingsComponent(ui, player));
        if (!hideOtherSettings) tabs.Tab("Account|Title", () => new AccountComponent(ui));
        if (ChosenServer.access != null && !hideOtherSettings) tabs.Tab("Password|Title", new ChangePasswordComponent(ui));
        ui.Page("Settings|Title", tabs).Back(new BackButtonComponent());
    }

    /// <summary>Shows the current settings in the controls. Values that a control can't show are replaced.</summary>
    private void Fill()
    {
        tempSettings = new(settings);
        foreach (var page in FindAllInChildren<SettingsComponent>()) page.SetInfo(tempSettings, DoChange, !hideOtherSettings);
        if (Apply()) UsersManager.instance.Store(); // stored without being treated as a change by the player
    }

    private void DoChange()
    {
        if (Apply()) UsersManager.instance.Save();
    }

    /// <returns>Whether anything has changed.</returns>
    private bool Apply()
    {
        if (tempSettings.IsEqualsTo(settings)) return false;
        settings.CopyFrom(tempSettings);
        settings.Apply();
        return true;
    }

    /// <summary>Updates the page, because full screen can also be switched with a key.</summary>
    private void OnFullScreenChanged(bool isFullScreen)
    {
        if (tempSettings.fullscreen != isFullScreen) Fill();
    }
}
