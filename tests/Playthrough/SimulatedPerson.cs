using System.Diagnostics;
using Desktop;
using KX;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace Playthrough;

/// <summary>Simulates a player in front of the game's window, who does everything with the real mouse, or only with a touchscreen.</summary>
/// <param name="calledOff">Cancelled when the result no longer matters.</param>
internal sealed class SimulatedPerson(GameLoop game, CancellationToken calledOff = default)
{
    private const float FrameTime = 0.033f;
    private const int FramesPerPicture = 10;

    /// <summary>How many seconds of real time the player waits for anything before it counts as an error.</summary>
    private const int Timeout = 180;

    /// <summary>The maximum length of a battle, in minutes of game time. A battle that takes longer has got stuck.</summary>
    private const int LongestBattle = 15;

    private readonly CampaignPace pace = new();

    /// <summary>
    /// Whether the game runs in real time, as it must when others play along. Otherwise it runs as fast as possible, except for campaign battles.
    /// </summary>
    public bool followsClock { get; set; }

    /// <summary>The finger of a player without a mouse; otherwise null.</summary>
    public SimulatedFinger? finger { get; set; }

    public void WaitUntil(string what, Func<bool> isSo)
    {
        var start = Stopwatch.GetTimestamp();
        while (!isSo())
        {
            if (game.isClosing) throw new OperationCanceledException($"The game was closed before {what}");
            if (calledOff.IsCancellationRequested || Stopwatch.GetElapsedTime(start).TotalSeconds > Timeout)
                throw new TimeoutException($"Timed out before {what}. The screen shows {DescribeScreen()}");
            if (followsClock) game.RunFrame();
            else RunFast();
        }
    }

    /// <param name="seconds">Seconds of game time.</param>
    public void Wait(float seconds)
    {
        var end = Frame.RealTime + seconds;
        WaitUntil("time had passed", () => Frame.RealTime >= end);
    }

    /// <summary>Clicks a part of the interface as soon as it's there and no longer moves.</summary>
    public void Click<T>(string what, Func<T, bool> matches) where T : WindowObject
    {
        T? part = null;
        WaitUntil($"{what} could be pressed", () => (part = FindPressable(matches)) != null);
        Drag(part!.placeOnStage.center, part.placeOnStage.center);
    }

    public void Press(string caption) => Click<ButtonComponent>($"\"{caption}\"", button => button.label.text == caption);

    /// <summary>
    /// Waits for something. Meanwhile, it closes all windows that open by themselves, such as the one for a new level. Films end by themselves.
    /// </summary>
    public void ContinueUntil(string what, Func<bool> isSo) => WaitUntil(what, () =>
    {
        if (isSo()) return true;
        if (FindNextButton() is not { } button) return false;
        Drag(button.placeOnStage.center, button.placeOnStage.center);
        Wait(1);
        return isSo();
    });

    /// <summary>Does the same until a part of the interface can be clicked, and clicks it.</summary>
    public void ContinueTo<T>(string what, Func<T, bool> matches) where T : WindowObject
    {
        ContinueUntil($"{what} could be pressed", () => FindPressable(matches) != null);
        Click(what, matches);
    }

    /// <summary>
    /// Presses the mouse button at one place of the stage and releases it at another. Game time stops meanwhile; otherwise the player would act
    /// slowly on a slow computer.
    /// </summary>
    /// <param name="button">The number of the mouse button in X11: 3 is the right one.</param>
    public void Drag(Vector2 from, Vector2 to, int button = 1)
    {
        var isHandled = false;
        WindowInput.PointerUp += OnPointerUp;
        if (finger != null) finger.Drag(from, to);
        else Use($"search --name ^Velmora$ {Move(from)} mousedown {button} {Move(to)} mouseup {button}");
        WaitUntil("the window received the input", () => isHandled);
        WindowInput.PointerUp -= OnPointerUp;

        void OnPointerUp(PointerEvent release) => isHandled = true;
    }

    public void ClickTwice(Vector2 place)
    {
        Drag(place, place);
        Drag(place, place);
    }

    /// <summary>Moves the mouse to a place and leaves it there.</summary>
    public void Point(Vector2 place) => Use($"search --name ^Velmora$ {Move(place)}");

    /// <summary>
    /// Enters the game. On a busy computer, the server may need longer to start than the game waits. In this case, the player tries again.
    /// </summary>
    public void EnterGame()
    {
        var before = followsClock;
        followsClock = true; // the server runs in real time, too
        WaitUntil("the game had loaded",
            () => WindowSystem.IsOpen<MainScreen>() || WindowSystem.Current is InternalErrorScreen { state: WindowState.Shown });
        followsClock = before;
        if (WindowSystem.IsOpen<MainScreen>()) return;
        Press(Localization.Get("Problem|TryAgain"));
        EnterGame();
    }

    /// <param name="last">The previous battle, which may still be open.</param>
    public GameplayComponent WaitForBattle(GameplayComponent? last = null)
    {
        GameplayComponent? match = null;
        WaitUntil("a battle began",
            () =>
            (match = WindowSystem.Find<GameplayScreen>()?.gameplay) is
            {
                battle:
                {
                    status: Battle.Status.Started or Battle.Status.Paused,
                    isOver: false
                }
            }
            && match != last && WindowSystem.Current is (HUDScreen or HintsScreen or PopupMenuScreen) and { state: WindowState.Shown });
        EndRest();
        return match!;
    }

    /// <summary>Prepares to play a match: leaves its lesson if there is one, and chooses to send half of the units each time.</summary>
    public WinningStrategy Lead(GameplayComponent match)
    {
        if (match.battle.tutorials.isRunning) Press(Localization.Get("Lesson|Leave"));
        Press("50%");
        return new(match.actor!, (from, to) => Send(match, from, to));
    }

    /// <summary>Fights until the window at the end of the battle appears.</summary>
    /// <param name="act">What the player does each second.</param>
    /// <param name="isEnough">Tells when the player stops, even though the battle continues.</param>
    public void Fight(Action act, Func<bool>? isEnough = null)
    {
        var end = Frame.RealTime + 60 * LongestBattle;
        while (!WindowSystem.IsOpen<CompletedMatchScreen>() && isEnough?.Invoke() != true)
        {
            if (Frame.RealTime > end)
                throw new TimeoutException($"The battle isn't over after {LongestBattle} minutes. The screen shows {DescribeScreen()}");
            EndRest();
            act();
            Wait(1);
        }
    }

    /// <summary>Sends units from one building to another.</summary>
    public void Send(GameplayComponent match, PointInfo from, PointInfo to)
    {
        Drag(PlaceOf(from), PlaceOf(to));

        Vector2 PlaceOf(PointInfo point) => match.camera.WorldToScreen(point.position + new Vector2(0, 30));
    }

    /// <summary>
    /// Lets the server choose the kind of match. The large button can't be used for that, because it leads to the next map until the first campaign
    /// is won. New players don't have a button for it yet, so this opens the page in the way the game introduces new kinds of matches.
    /// </summary>
    public void ChooseSurprise()
    {
        ContinueUntil("the player was at home", () => FindPressable<MpRatingBattleButtonComponent>(_ => true) != null);
        HomeScreen.current!.Open(FeatureId.Domination);
        Click<ButtonComponent>("a surprise", button => button.description == $"button \"{Localization.Get("Regime|Any")}\"");
    }

    /// <summary>Leaves a battle by its menu, and confirms that.</summary>
    /// <param name="way">The text of the menu's button. The button that confirms it has the same text.</param>
    public void Leave(string way)
    {
        if (finger == null) PressKey("Escape");
        else Click<ButtonComponent>("the way to the menu", button => button.icon.picture == "icon/pause");
        Press(Localization.Get(way));
        WaitUntil("the question was there", () => WindowSystem.Current is ConfirmationPopupScreen);
        Press(Localization.Get(way));
    }

    /// <summary>Types a text into the selected field.</summary>
    public static void Write(string text) => Use($"type {text}");

    /// <param name="key">The name of the key in X11.</param>
    public static void PressKey(string key) => Use($"key {key}");

    /// <summary>
    /// Continues a paused battle. In these tests, battles pause while a player reads a hint, and they open their menu when another window gets the
    /// keyboard.
    /// </summary>
    private void EndRest()
    {
        if (WindowSystem.Current is HintsScreen) Press(Localization.Get("Hint|Read"));
        if (WindowSystem.Current is PopupMenuScreen) Press(Localization.Get("Menu|Continue"));
    }

    private void RunFast()
    {
        pace.Keep();
        game.RunFrame(FrameTime, isShown: Frame.Number % FramesPerPicture == 0);
    }

    private static void Use(string hands)
    {
        using var hand = Process.Start("xdotool", hands);
        hand.WaitForExit();
    }

    /// <summary>Finds a part that can be clicked, in the uppermost window or in an overlay.</summary>
    private static T? FindPressable<T>(Func<T, bool> matches) where T : WindowObject
        => WindowSystem.Windows.Where(window => window.state == WindowState.Shown && (window == WindowSystem.Current || window.isOverlay))
            .SelectMany(window => window.FindAllInChildren<T>())
            .FirstOrDefault(part => part.isActiveInTree && matches(part)) is { motion.isResting: true } part
            && WindowInput.FindAt(part.placeOnStage.center)?.FindInParents<T>() == part ? part : null;

    /// <summary>
    /// Finds the button that leads on from a window: "Later" if the window suggests going elsewhere, otherwise the large button. In the main menu and
    /// on a campaign's land, that one would begin a battle.
    /// </summary>
    private static ButtonComponent? FindNextButton()
        => FindPressable<ButtonComponent>(button => button.label.text == Localization.Get("Common|Later"))
            ?? FindPressable<ButtonComponent>(button => button is { kind: ButtonKind.Next, window: not (MainScreen or CampaignScreen) });

    private static string DescribeScreen()
        => string.Join(", ", WindowSystem.Windows.Select(window
            => $"{window.GetType().Name} ({string.Join(", ", window.FindAllInChildren<WindowObject>().Select(part => part.description)
                .OfType<string>())})"));

    private string Move(Vector2 place)
    {
        var pixel = place * game.pixelScale;
        return $"mousemove --window %1 {pixel.x:0} {pixel.y:0}";
    }
}
