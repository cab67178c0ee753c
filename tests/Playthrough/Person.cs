using System.Diagnostics;
using Desktop;
using KX;
using KX.Engine;
using Stage.Windows;

namespace Playthrough;

/// <summary>Sits before the game's window, and does everything with the real mouse. Time runs as fast as the machine can.</summary>
internal sealed class Person(GameLoop game)
{
    private const float FrameTime = 0.033f;
    private const int FramesPerPicture = 10;

    /// <summary>Seconds of real time: whatever takes longer will never come.</summary>
    private const int Patience = 30;

    public void WaitUntil(string what, Func<bool> isSo)
    {
        var start = Stopwatch.GetTimestamp();
        while (!isSo())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > Patience)
                throw new TimeoutException($"Waited in vain until {what}. The screen shows {DescribeScreen()}");
            game.RunFrame(FrameTime, isShown: Frame.Number % FramesPerPicture == 0);
        }
    }

    /// <param name="seconds">Of the game's time.</param>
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

    /// <summary>
    /// Presses at one place of the stage and lets go at another. The game's time waits for the hand, or the person would be
    /// slow where the machine is.
    /// </summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        var isHeard = false;
        WindowSystem.PointerUp += Hear;
        using (var hand = Process.Start("xdotool", $"search --name ^Velmora$ {Move(from)} mousedown 1 {Move(to)} mouseup 1")) hand.WaitForExit();
        WaitUntil("the window heard of the mouse", () => isHeard);
        WindowSystem.PointerUp -= Hear;

        void Hear(PointerEvent release) => isHeard = true;
    }

    private static T? FindPressable<T>(Func<T, bool> isMeant) where T : WindowObject
        => WindowSystem.Current is { state: WindowState.Shown } window
            && window.FindAllDown<T>().FirstOrDefault(part => part.isActiveInTree && isMeant(part)) is { motion.isResting: true } part
            && WindowSystem.FindAt(part.placeOnStage.center)?.FindUp<T>() == part ? part : null;

    private static string DescribeScreen()
        => string.Join(", ", WindowSystem.Windows.Select(window
            => $"{window.GetType().Name} ({string.Join(", ", window.FindAllDown<WindowObject>().Select(part => part.description).OfType<string>())})"));

    private string Move(Vector2 place)
    {
        var pixel = place * game.pixelScale;
        return $"mousemove --window %1 {pixel.x:0} {pixel.y:0}";
    }
}
