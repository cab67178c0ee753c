/*
 * Opens the map editor in a real window and plays the same pattern of mouse input for about a
 * minute. Draw and DrawLake turn paths on the map into SDL events, and each of their steps goes
 * through Do, which passes one frame and adds its duration to times. Measure repeats this in
 * rounds, then sorts the times and prints them.
 */
using System.Diagnostics;
using KX;
using SDL;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor;
using VL2.UI;
using static SDL.SDL3;

namespace Bench;

/// <summary>Measures how long the frames of the map editor take while buildings are dragged and lakes are drawn.</summary>
internal sealed class EditorBench(WindowedGame game)
{
    private const int Seconds = 60, Aim = 16;

    /// <summary>How many frames each drag takes.</summary>
    private const int Frames = 45;

    private readonly List<double> times = [];

    /// <summary>
    /// Looked up at each use in the screen on top, so the editor has to be open first.
    /// </summary>
    private static EditorCamera camera => WindowedGame.top!.FindInChildren<EditorCamera>(_ => true)!;

    private static EditedMap edited => WindowSystem.Find<EditorHUDScreen>()!.edited;

    public static void Run()
    {
        using var game = new WindowedGame();
        EditorLauncher.Change(HomeScreen.current!.pictures, DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!);
        // The edited map and the camera are found through this screen, so nothing may be measured
        // before it is shown.
        game.PassUntil(() => WindowedGame.top is EditorHUDScreen { state: WindowState.Shown });
        game.Rest(2);
        new EditorBench(game).Measure();
    }

    private void Measure()
    {
        var start = Stopwatch.GetTimestamp();
        // The clock is checked only between rounds, so the last round is always finished.
        for (var i = 0; Stopwatch.GetElapsedTime(start).TotalSeconds < Seconds; i++)
        {
            var home = edited.state.map.points.list[i % edited.state.map.pointsOnMap.Count].position;
            // The building swings out 150 to the side and back, and ends 100 further along y,
            // because the sine is 0 at both ends.
            Draw(home, part => new Vector2(MathF.Sin(part * MathF.PI) * 150, part * 100));
            // Each third round puts a lake elsewhere: round 0 at (-600, -300), round 3 at (-489,
            // -141).
            if (i % 3 == 0) DrawLake(new(-600 + i * 37 % 500, -300 + i * 53 % 600));
            if (i % 6 == 5)
                for (var step = 0; step < 4; step++) Do(edited.Undo);
        }
        times.Sort();
        ResultTable.PrintHead();
        ResultTable.Print("a frame", double.Round(times[times.Count / 2], 1), Aim, "ms");
        ResultTable.Print("  99 % of them take less than", double.Round(times[times.Count * 99 / 100], 1), Aim, "ms");
        Console.WriteLine($"  {times.Count} frames, the longest took {times[^1]:0} ms");
    }

    private void DrawLake(Vector2 middle)
    {
        // Found by its translated label; First throws if no button has it. The click gets a frame
        // of its own before the drawing starts.
        Do(() => WindowedGame.top!.FindAllInChildren<ButtonComponent>()
            .First(button => button.label.text == Localization.Get("Editor|Water")).OnClick());
        // A closed ellipse, 240 wide and 160 high, that starts and ends at its right edge.
        Draw(middle, part => new Vector2(MathF.Cos(part * 2 * MathF.PI) * 120, MathF.Sin(part * 2 * MathF.PI) * 80));
    }

    /// <summary>Drags the mouse with the button pressed.</summary>
    private void Draw(Vector2 from, Func<float, Vector2> way)
    {
        Do(() => Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, from + way(0)));
        for (var i = 1; i <= Frames; i++) Do(() => Push(SDL_EventType.SDL_EVENT_MOUSE_MOTION, from + way((float)i / Frames)));
        Do(() => Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, from + way(1)));
        // Fifteen frames without input, so that work which follows the release is measured too.
        // One drag takes 1 + 45 + 1 + 15 = 62 frames.
        for (var i = 0; i < Frames / 3; i++) Do(() => { });
    }

    /// <summary>Runs an action and the next frame, and measures both together.</summary>
    private void Do(Action act)
    {
        var start = Stopwatch.GetTimestamp();
        act();
        // The left side is evaluated first, so the stopwatch covers only the action, and the
        // frame's time is added once.
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds + game.PassFrame());
    }

    private static unsafe void Push(SDL_EventType kind, Vector2 place)
    {
        var at = camera.WorldToScreen(place); // the window has the size of the stage
        var systemEvent = new SDL_Event { type = (uint)kind };
        // Motion and button data share the same memory in an SDL event, so only the part that
        // belongs to the kind is filled in.
        if (kind == SDL_EventType.SDL_EVENT_MOUSE_MOTION) (systemEvent.motion.x, systemEvent.motion.y) = (at.x, at.y);
        else (systemEvent.button.x, systemEvent.button.y, systemEvent.button.button) = (at.x, at.y, 1);
        // SDL copies the event into its queue, so the local variable may go out of scope before
        // the next frame handles it.
        SDL_PushEvent(&systemEvent);
    }
}
