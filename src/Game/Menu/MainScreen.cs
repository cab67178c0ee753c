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
using VL2.Tutorials;
using VL2.UI;
using VL2.UI.Popups;
using VL2.UI.Prompts;
using VL2.User;
using VL2.Views;

namespace VL2.Menu;

/// <summary>The player's home: who they are, what they can do next, and what they have won.</summary>
public sealed partial class MainScreen : HomeScreen
{
    /// <summary>How far notices lie from the top, below the header.</summary>
    private const float TopOfNotices = 96;

    private static readonly ConfirmationPopupSourceInfo closing = new()
    {
        header = "Menu|CloseTitle", text = "Menu|CloseText", buttonOk = "Menu|Quit", buttonCancel = "Menu|Stay",
    };

    private Action? openGallery;

    /// <summary>The pages of the menu. They are asked for in each frame, so they are looked up once.</summary>
    public MenuComponents menu => field ??= Get<MenuComponents>()!;

    /// <summary>Whether windows can open by themselves. Most are nothing without the server.</summary>
    public override bool letsOthersOpen => !OfflineManager.IsOfflineMode();

    public override bool isFirstPageOpen => menu.selectedIndex == Play;

    public override bool hasCompany => ChatManager.instance.talks.hasCompany;

    /// <summary>
    /// Whether the player has a moment, and no hand shows them a button. On their own page quests tell by themselves how far they are.
    /// </summary>
    public override bool hasTimeForTrifles => menu.selectedIndex != Quests && !WindowSystem.IsOpen<TutorialWaitForClickScreen>();

    internal override Prompt[] ownPrompts
        => [new("Prompt|Page", PadButton.LeftShoulder, PadButton.RightShoulder), new("Settings|Title", PadButton.Start)];

    /// <param name="openGallery">Opens the gallery, for developers; null for players, who have no button for it.</param>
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
        this.Follow(ShowVillage, CallbackEventType.ExperienceChanged, CallbackEventType.HeroChanged, CallbackEventType.BinDataChanged,
            CallbackEventType.ChallengesChanged);
    }

    /// <summary>
    /// Finds a place in the sky, where a notice hides neither name nor gold, and lies beside the ways to other pages and to events. On those pages
    /// it lies on the player's name, since all else there is to be read or pressed.
    /// </summary>
    public override Vector2? FindPlaceForNotice(Vector2 size)
    {
        var sky = new Rect(menu.page!.placeOnStage.x, TopOfNotices, size.x, size.y);
        var name = sky with { x = Theme.smallGap, y = Theme.smallGap };
        if (!isFirstPageOpen && !name.Overlaps(Get<ResourcesPanelModule>()!.placeOnStage)) return name.position;
        return page.boards.FindRoom(sky, new(0, 0, this.size.x, this.size.y / 2)) ?? sky.position;
    }

    public override WindowObject? GetNavigationDefault() => Get<MpRatingBattleButtonComponent>();

    public override bool CanMoveBack() => !isFirstPageOpen;

    public override bool OnKey(Key key, bool repeated) => menu.OnNumber(key);

    public override bool OnPadButton(PadButton button) => button == PadButton.Start ? settings.OnClick() : menu.OnShoulder(button);

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Task.Run(() => RulesMark.Current); // whoever plays needs it, and to count it takes a moment
        PopupQueue.ShowNext();
    }

    public override void OnWindowActive()
    {
        base.OnWindowActive();
        PerformanceTracking.instance.OnMainMenu();
        SideColors.SeeFromHome();
        Coroutines.RunNextFrame(PopupQueue.ShowNext); // whatever was open can have led to another page
    }

    protected override void Select(int page) => menu.Select(page);

    /// <summary>From here players go to pages that lie on the open land. The village hides it.</summary>
    protected override void Draw(Painter painter)
    {
        if (state == WindowState.Shown) OpenLand.Keep(painter, size);
    }

    protected override void OnDestroyed()
    {
        Application.Closing -= OnClosing;
        OfflineManager.onModeChanged -= OnModeChanged;
        CustomGameManager.onRoomChanged -= CustomRoomScreen.ShowCurrent;
        base.OnDestroyed();
    }

    /// <summary>Asks before the game closes, since the button for it lies where another one was a moment ago.</summary>
    private static void AskToClose() => GuestsManager.AskFirst(Application.Quit, closing, warning: UnheardMoves.Warn());

    /// <summary>Asks whoever closes the window only if they would lose something. A match has a question of its own, and one is enough.</summary>
    private static bool OnClosing()
    {
        if (UnheardMoves.Warn() == null || WindowSystem.IsOpen<MatchScreen>() || WindowSystem.IsOpen<ConfirmationPopupScreen>()) return false;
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
        if (page.feature is { } feature) FeaturesManager.NoteUse(feature);
        Coroutines.RunNextFrame(PopupQueue.ShowNext); // some of it waits for the first page
    }

    private void ShowVillage() => village.SetOwner();
}
