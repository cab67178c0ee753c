/*
 * Builds the general settings in three columns, with most controls bound directly to a field of
 * the settings. The constructor creates the controls and their callbacks, and SetInfo then updates
 * what depends on the situation: the parts hidden during a match, the version text, the download
 * link and the vibration switch. Callbacks of switches run before the setting changes, so they see
 * the old value and must read it the other way round.
 */
using KX;
using KX.Engine;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Accounts;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.UI.Popups;

namespace VL2.User;

/// <summary>The general settings, such as those for sound, graphics and language.</summary>
internal sealed class DeviceSettingsComponent : SettingsComponent
{
    /// <summary>The key that stores whether the window size was reduced automatically.</summary>
    private const string RoomKey = "Settings.LeavesRoom";

    /// <summary>The parts that are hidden during a match.</summary>
    private readonly WindowObject otherSettings, about;
    private readonly CheckboxComponent vibration;
    private readonly ConsentComponent consent = new();
    private readonly TextComponent version;

    /// <summary>A link to the newer version of the game that the server has announced. Hidden if there is none.</summary>
    private readonly Group newest = new();

    public DeviceSettingsComponent(UiBuilder ui)
    {
        // Left empty here, because SetInfo chooses the text.
        version = ui.Text();
        var credits = ui.Button("Settings|Credits");
        credits.SetCallback(() => WindowSystem.Show<CreditsScreen>());
        var parents = ui.Button("Parents|Title");
        parents.SetCallback(() => WindowSystem.Show<AgeRatingsNoticePopupScreen>());
        newest.Add(new WebLinkComponent("Problem|Get", "Links|GAME")).label.role = TextRole.Badge;
        about = ui.Row(version.Grow().Align(Align.Stretch, Align.Center), newest.Grow());
        var links = ui.Row(new WebLinkComponent("GDPR|More", "Links|PRIVACY").Grow(), new WebLinkComponent("GDPR|Terms", "Links|TERMS").Grow());
        otherSettings = ui.Column(ui.Setting("Server|Title", new ServerButtonComponent()), consent,
            credits.Align(Align.Stretch), parents.Align(Align.Stretch), links);
        vibration = Switch("Settings|Vibration", s => ref s.vibration);
        vibration.AddCallback(() =>
        {
            // Records that the player has made a choice, whichever way the switch goes.
            PlayerPrefs.SetBool(UsersManager.VibrationChosenKey, true);
            AnalyticsManager.SendEvent(settings.vibration ? "settings_vibration_off" : "settings_vibration_on"); // the setting changes afterwards
        });
        var fullScreen = Switch("Settings|FullScreen", s => ref s.fullscreen);
        var resolution = Choice(Settings.GetResolutionList, s => ref s.resolutionIndex);
        fullScreen.AddCallback(() => FitResolution(resolution));
        Add(ui.Panel(Columns(
            ui.Column(
                ui.Setting("Settings|Music", Volume(s => ref s.musicVolume)),
                ui.Setting("Settings|Effects", Volume(s => ref s.sfxVolume)),
                vibration,
                ui.Setting("Settings|Language", Choice(() => Localization.GetInAllLanguages("Settings|LanguageName"), s => ref s.languageIndex)),
                ui.Setting("Settings|Size", Choice(Settings.GetUISizes, s => ref s.uiSize))),
            ui.Column(
                ui.Setting("Settings|Voices", Volume(s => ref s.voiceChatVolume)),
                fullScreen,
                Switch("Settings|VerticalSync", s => ref s.vsync),
                ui.Setting("Settings|Resolution", resolution),
                ui.Setting("Settings|FrameRate", Choice(Settings.GetFPSList, s => ref s.fpsLimit, Settings.GetFPSValues())),
                about),
            ui.Column(
                ui.Setting("Settings|Quality", Choice(Settings.GetQualityList, s => ref s.qualityIndex)),
                otherSettings))));
    }

    public override void SetInfo(Settings settings, Action onChange, bool showOtherSettings)
    {
        base.SetInfo(settings, onChange, showOtherSettings);
        // The version and the download link are inside the about row, so they disappear with it,
        // whatever their own state.
        otherSettings.active = about.active = showOtherSettings;
        consent.Refresh();
        // The pattern matches only if a newer version is known, and then the text names both the
        // running release and the newer one.
        if (SocialUtils.player.versionAvailable is { } newer) version.SetText("Settings|OldVersion", ProductInfo.Release, newer);
        else version.SetText("Settings|Version", ProductInfo.Release);
        // Needs both an announced version and an address that can be followed; otherwise the
        // button would lead nowhere.
        newest.active = SocialUtils.player.versionAvailable != null && WebLink.CanFollow(Localization.Get("Links|GAME"));
        // Checked on each call, so the switch is offered only if a device that can rumble is
        // present at that time.
        vibration.active = Pad.any.canRumble;
    }

    /// <summary>
    /// Reduces the resolution when the player switches full screen off, because the window would otherwise be as large as the display. Switching full
    /// screen on restores it.
    /// </summary>
    private void FitResolution(VariantsComponent resolution)
    {
        // The index of the last scale, which is treated as the full size.
        var whole = Settings.scales.Count - 1;
        // The setting still has its old value here, so true means that full screen is being
        // switched off. With 5 scales, whole is 4: leaving full screen at index 4 selects 3 and
        // stores true. Any other index is the player's own choice and stays.
        var leavesRoom = settings.fullscreen && resolution.currentIndex == whole;
        // Restores the full size only if the reduction was automatic and is still selected. In the
        // example, switching on at index 3 goes back to 4, but if the player has picked 2 in the
        // meantime, it stays at 2.
        if (leavesRoom) resolution.Select(whole - 1);
        else if (!settings.fullscreen && PlayerPrefs.GetBool(RoomKey, false) && resolution.currentIndex == whole - 1) resolution.Select(whole);
        // Must come after the check above, which reads the previous value. Switching full screen
        // on thus also clears the mark, so a restore happens at most once for each reduction.
        PlayerPrefs.SetBool(RoomKey, leavesRoom);
    }
}
