using System.Diagnostics;
using Desktop;
using KX;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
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

/// <summary>Sits before the game's window, and does everything with the real mouse, or with fingers alone.</summary>
/// <param name="calledOff">Says that nobody wants to know any more how it goes on.</param>
internal sealed class Person(GameLoop game, CancellationToken calledOff = default)
{
    private const float FrameTime = 0.033f;
    private const int FramesPerPicture = 10;

    /// <summary>How many seconds of real time the person waits: whatever takes longer will never come.</summary>
    private const int Patience = 180;

    /// <summary>How many minutes of the game's time a battle may take. Whoever isn't through by then has got stuck in it.</summary>
    private const int LongestBattle = 15;

    private readonly CampaignPace pace = new();

    /// <summary>Whether others play along. Otherwise time runs as fast as the machine can, but for battles of the campaign.</summary>
    public bool followsClock { get; set; }

    /// <summary>The finger of somebody who has no mouse.</summary>
    public Finger? finger { get; set; }

    public void WaitUntil(string what, Func<bool> isSo)
    {
        var start = Stopwatch.GetTimestamp();
        while (!isSo())
        {
            if (game.isClosing) throw new OperationCanceledException($"The game was closed before {what}");
            if (calledOff.IsCancellationRequested || Stopwatch.GetElapsedTime(start).TotalSeconds > Patience)
                throw new TimeoutException($"Waited in vain until {what}. The screen shows {DescribeScreen()}");
            if (followsClock) game.RunFrame();
            else RunFast();
        }
    }

    /// <param name="seconds">Seconds of the game's time.</param>
    public void Wait(float seconds)
    {
        var end = Frame.RealTime + seconds;
        WaitUntil("time had passed", () => Frame.RealTime >= end);
    }

    /// <summary>Clicks a part of the interface, as soon as it is there and at rest.</summary>
    public void Click<T>(string what, Func<T, bool> isMeant) where T : WindowObject
    {
        T? part = null;
        WaitUntil($"{what} could be pressed", () => (part = FindPressable(isMeant)) != null);
        Drag(part!.placeOnStage.center, part.placeOnStage.center);
    }

    public void Press(string caption) => Click<ButtonComponent>($"\"{caption}\"", button => button.label.text == caption);

    /// <summary>Goes on through films, which end by themselves, and through all that opens by itself, such as a new level.</summary>
    public void GoOnUntil(string what, Func<bool> isSo) => WaitUntil(what, () =>
    {
        if (isSo()) return true;
        if (FindWayOn() is not { } button) return false;
        Drag(button.placeOnStage.center, button.placeOnStage.center);
        Wait(1);
        return isSo();
    });

    /// <summary>Goes on until a part of the interface can be clicked, and does that.</summary>
    public void GoOnTo<T>(string what, Func<T, bool> isMeant) where T : WindowObject
    {
        GoOnUntil($"{what} could be pressed", () => FindPressable(isMeant) != null);
        Click(what, isMeant);
    }

    /// <summary>
    /// Presses at one place of the stage and lets go at another. The game's time waits for the hand, or the person would be
    /// slow where the machine is.
    /// </summary>
    /// <param name="button">The button of the mouse, as the system counts them: 3 is the right one.</param>
    public void Drag(Vector2 from, Vector2 to, int button = 1)
    {
        var isHeard = false;
        WindowInput.PointerUp += Hear;
        if (finger != null) finger.Drag(from, to);
        else Use($"search --name ^Velmora$ {Move(from)} mousedown {button} {Move(to)} mouseup {button}");
        WaitUntil("the window heard of the hand", () => isHeard);
        WindowInput.PointerUp -= Hear;

        void Hear(PointerEvent release) => isHeard = true;
    }

    public void ClickTwice(Vector2 place)
    {
        Drag(place, place);
        Drag(place, place);
    }

    /// <summary>Lets the mouse rest on something.</summary>
    public void Point(Vector2 place) => Use($"search --name ^Velmora$ {Move(place)}");

    /// <summary>Enters the game. On a busy machine the server may need longer to wake up than the game waits. Then people try again.</summary>
    public void EnterGame()
    {
        var before = followsClock;
        followsClock = true; // as the server does
        WaitUntil("the game had loaded",
            () => WindowSystem.IsOpen<MainScreen>() || WindowSystem.Current is InternalErrorScreen { state: WindowState.Shown });
        followsClock = before;
        if (WindowSystem.IsOpen<MainScreen>()) return;
        Press(Localization.Get("Problem|TryAgain"));
        EnterGame();
    }

    /// <param name="last">The last battle, which may still be there.</param>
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

    /// <summary>Begins to play a match, always with half of those who are at home.</summary>
    public Conqueror Lead(GameplayComponent match)
    {
        if (match.battle.tutorials.isRunning) Press(Localization.Get("Lesson|Leave"));
        Press("50%");
        return new(match.actor!, (from, to) => Send(match, from, to));
    }

    /// <summary>Fights until the window at the end of the battle is there.</summary>
    /// <param name="act">What the person does each second.</param>
    /// <param name="isEnough">Whether the person does something else now, though the battle goes on.</param>
    public void Fight(Action act, Func<bool>? isEnough = null)
    {
        var end = Frame.RealTime + 60 * LongestBattle;
        while (!WindowSystem.IsOpen<CompletedMatchScreen>() && isEnough?.Invoke() != true)
        {
            if (Frame.RealTime > end)
                throw new TimeoutException($"The battle has no end after {LongestBattle} minutes. The screen shows {DescribeScreen()}");
            EndRest();
            act();
            Wait(1);
        }
    }

    /// <summary>Sends those who live in one building to another.</summary>
    public void Send(GameplayComponent match, PointInfo from, PointInfo to)
    {
        Drag(PlaceOf(from), PlaceOf(to));

        Vector2 PlaceOf(PointInfo point) => match.camera.WorldToScreen(point.position + new Vector2(0, 30));
    }

    /// <summary>
    /// Lets the server choose the kind of match, since the large button leads to the next map until the first land is won. Newcomers have no button
    /// for it, and go the way by which the game leads to a new kind.
    /// </summary>
    public void ChooseSurprise()
    {
        GoOnUntil("the player was at home", () => FindPressable<MpRatingBattleButtonComponent>(_ => true) != null);
        HomeScreen.current!.Open(FeatureId.Domination);
        Click<ButtonComponent>("a surprise", button => button.description == $"button \"{Localization.Get("Regime|Any")}\"");
    }

    /// <summary>Leaves a battle by its menu, which asks once more.</summary>
    /// <param name="way">The text of the button, and of that below the question.</param>
    public void Leave(string way)
    {
        if (finger == null) PressKey("Escape");
        else Click<ButtonComponent>("the way to the menu", button => button.icon.picture == "icon/pause");
        Press(Localization.Get(way));
        WaitUntil("the question was there", () => WindowSystem.Current is ConfirmationPopupScreen);
        Press(Localization.Get(way));
    }

    /// <summary>Writes where the keyboard leads.</summary>
    public static void Write(string text) => Use($"type {text}");

    /// <param name="key">The name that the system has for the key.</param>
    public static void PressKey(string key) => Use($"key {key}");

    /// <summary>
    /// Ends what lets a battle rest: on this machine it does while somebody reads a hint, and behind its menu while another window has the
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

    /// <summary>Finds something to press in the uppermost window, or in what lies over it.</summary>
    private static T? FindPressable<T>(Func<T, bool> isMeant) where T : WindowObject
        => WindowSystem.Windows.Where(window => window.state == WindowState.Shown && (window == WindowSystem.Current || window.isOverlay))
            .SelectMany(window => window.FindAllDown<T>())
            .FirstOrDefault(part => part.isActiveInTree && isMeant(part)) is { motion.isResting: true } part
            && WindowInput.FindAt(part.placeOnStage.center)?.FindUp<T>() == part ? part : null;

    /// <summary>Finds what leads on from a window: "Later" if it would lead elsewhere, or else the large button. At home that begins a battle.</summary>
    private static ButtonComponent? FindWayOn()
        => FindPressable<ButtonComponent>(button => button.label.text == Localization.Get("Common|Later"))
            ?? FindPressable<ButtonComponent>(button => button is { kind: ButtonKind.Next, window: not MainScreen });

    private static string DescribeScreen()
        => string.Join(", ", WindowSystem.Windows.Select(window
            => $"{window.GetType().Name} ({string.Join(", ", window.FindAllDown<WindowObject>().Select(part => part.description).OfType<string>())})"));

    private string Move(Vector2 place)
    {
        var pixel = place * game.pixelScale;
        return $"mousemove --window %1 {pixel.x:0} {pixel.y:0}";
    }
}
