using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Accounts;
using VL2.Chat;
using VL2.Database;
using VL2.Features;
using VL2.Heroes;
using VL2.Library;
using VL2.Managers;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Tutorials;
using VL2.UI;
using VL2.UI.Popups;
using VL2.UI.Prompts;
using VL2.User;
using VL2.Views;

namespace VL2.Menu;

/// <summary>The main menu: the player's name and possessions, and all pages.</summary>
public sealed partial class MainScreen : HomeScreen
{
    /// <summary>The distance from the upper edge for notifications that appear below the header.</summary>
    private const float TopOfNotices = 96;

    /// <summary>Visits the houses of the village in turn, so that players with a gamepad needn't select them.</summary>
    private const PadButton VisitButton = PadButton.West;

    private static readonly ConfirmationPopupSourceInfo closing = new()
    {
        header = "Menu|CloseTitle", text = "Menu|CloseText", buttonOk = "Menu|Quit", buttonCancel = "Menu|Stay",
    };

    private Action? openGallery;
    private bool isClosedToFriends;

    /// <summary>The pages of the menu. Cached, because they are accessed in each frame.</summary>
    public MenuComponents menu => field ??= Get<MenuComponents>()!;

    /// <summary>Whether popups may open by themselves. They don't open without the server, because most of them need it.</summary>
    public override bool allowsPopups => !OfflineManager.IsOfflineMode();

    public override bool isFirstPageOpen => menu.selectedIndex == Play;

    public override bool hasContacts => ChatManager.instance.talks.hasContacts;

    /// <summary>Whether unimportant notifications, such as the progress of a quest, may appear. The quests page shows this progress itself.</summary>
    public override bool allowsLowPriority => menu.selectedIndex != Quests && !WindowSystem.IsOpen<TutorialWaitForClickScreen>();

    internal override ButtonPrompt[] ownPrompts
        => [.. menu.hasSeveralPages ? new ButtonPrompt[] { new("Prompt|Page", PadButton.LeftShoulder, PadButton.RightShoulder) } : [],
            new("Settings|Title", PadButton.Start),
            .. isFirstPageOpen ? new ButtonPrompt[] { new("Prompt|Visit", VisitButton) } : []];

    /// <param name="openGallery">Opens the gallery, in which developers view single scenes of the game; null hides its button.</param>
    public void OnParametersPass(Pictures pictures, Action? openGallery = null) => (this.pictures, this.openGallery) = (pictures, openGallery);

    public override void OnInit()
    {
        base.OnInit();
        gallery.active = openGallery != null;
        gallery.SetCallback(openGallery);
        library.SetCallback(() => WindowSystem.Show<LibraryScreen>(screen => screen.OnParametersPass(pictures)));
        settings.SetCallback(() => WindowSystem.Show<SettingsScreen>());
        quit.SetCallback(AskToClose);
        menu.onTabChange += _ => OnPageOpened(menu.selected!);
        menu.Select(Play);
        Application.Closing += OnClosing;
        OfflineManager.onModeChanged += OnModeChanged;
        CustomGameManager.onRoomChanged += CustomRoomScreen.ShowCurrent;
        this.Follow(life.Refresh, CallbackEventType.ExperienceChanged, CallbackEventType.HeroChanged, CallbackEventType.BinDataChanged,
            CallbackEventType.ChallengesChanged);
        this.Follow(ShowLibrary, CallbackEventType.FeaturesChanged);
        isClosedToFriends = ChosenServer.isClosedToFriends;
    }

    /// <summary>
    /// Returns the position for a notification. On the first page, this is in the sky above the village. On other pages, the notification covers the
    /// player's name, unless it would also cover the resources beside it.
    /// </summary>
    public override Vector2? FindPlaceForNotice(Vector2 size)
    {
        var sky = new Rect(menu.page!.placeOnStage.x, TopOfNotices, size.x, size.y);
        var name = sky with { x = Theme.smallGap, y = Theme.smallGap };
        if (!isFirstPageOpen && !name.Overlaps(Get<ResourcesPanelModule>()!.placeOnStage)) return name.position;
        return page.coveredAreas.FindFreeArea(sky, new(0, 0, this.size.x, this.size.y / 2)) ?? sky.position;
    }

    public override WindowObject? GetNavigationDefault() => Get<MpRatingBattleButtonComponent>();

    public override bool CanMoveBack() => !isFirstPageOpen;

    public override bool OnKey(Key key, bool repeated) => menu.OnNumber(key);

    public override bool OnPadButton(PadButton button) => button switch
    {
        PadButton.Start => settings.OnClick(),
        VisitButton when isFirstPageOpen => life.VisitNext(),
        _ => menu.OnShoulder(button),
    };

    /// <summary>Presses what stands in the village, if the click is beside all panels and buttons.</summary>
    public override bool OnPointerClicked(PointerEvent click) => life.Press(click.position) || base.OnPointerClicked(click);

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Task.Run(() => RulesHash.Current); // matches need this value, and computing it takes a moment
        PopupQueue.ShowNext();
    }

    public override void OnWindowActive()
    {
        base.OnWindowActive();
        PerformanceTracking.instance.OnMainMenu();
        SideColors.ResetPerspective();
        if (Utilities.Set(ref isClosedToFriends, ChosenServer.isClosedToFriends)) // in another window
            SocialUtils.player.RaiseCallback(CallbackEventType.FeaturesChanged);
        Coroutines.RunNextFrame(PopupQueue.ShowNext); // in the next frame, because another window may open directly after the closed one
    }

    protected override void Select(int page) => menu.Select(page);

    /// <summary>Paints the background of other screens ahead of time. It is invisible here, because the village covers it.</summary>
    protected override void Draw(Painter painter)
    {
        if (state == WindowState.Shown) DefaultPageBackground.Keep(painter, size);
    }

    protected override void OnDestroyed()
    {
        Application.Closing -= OnClosing;
        OfflineManager.onModeChanged -= OnModeChanged;
        CustomGameManager.onRoomChanged -= CustomRoomScreen.ShowCurrent;
        base.OnDestroyed();
    }

    /// <summary>Asks whether to close the game, so that an accidental press doesn't close it.</summary>
    private static void AskToClose() => OwnServerPlayersManager.ConfirmAndRun(Application.Quit, closing, warning: PendingBagChanges.Warn());

    /// <summary>
    /// Asks for confirmation if the player closes the program's window before the server has saved all changes to bags. During a match, the match
    /// screen decides whether to ask.
    /// </summary>
    private static bool OnClosing()
    {
        if (PendingBagChanges.Warn() == null || WindowSystem.IsOpen<MatchScreen>() || WindowSystem.IsOpen<ConfirmationPopupScreen>()) return false;
        AskToClose();
        return true;
    }

    private static void OnModeChanged(bool isOffline)
    {
        if (!isOffline) Coroutines.RunNextFrame(PopupQueue.ShowNext);
    }

    private void OnPageOpened(MenuPage page)
    {
        Get<ResourcesPanelModule>()!.SetInfo(page.resources);
        if (page.feature is { } feature)
        {
            if (feature == FeatureId.Shop && FeaturesManager.IsNew(feature) && !WindowSystem.IsOpen<TutorialWaitForClickScreen>())
                WindowSystem.Show<AfterCampaignShopLockScreen>(); // not during a lesson, which explains the market itself
            FeaturesManager.MarkAsKnown(feature);
        }
        Coroutines.RunNextFrame(PopupQueue.ShowNext); // some popups open only on the first page
    }

    private void ShowLibrary() => library.active = SocialUtils.player.knowsLibrary;
}
