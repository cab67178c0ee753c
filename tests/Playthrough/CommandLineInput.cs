using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Desktop;
using KX;
using KX.Engine;

namespace Playthrough;

/// <summary>
/// Controls the real game window from a command line, even with devices that this computer doesn't have. Each line of the standard input is one
/// action, and the game ends after the last one.
/// </summary>
internal sealed class CommandLineInput
{
    private const string Help = """
        mouse click X Y        mouse right X Y        mouse rest X Y        mouse drag X Y X Y
        finger tap X Y         finger hold X Y        finger drag X Y X Y
        pad N press BUTTON     pad N hold BUTTON      pad N release BUTTON  pad N stick X Y      pad N plug      pad N unplug
        key NAME               write TEXT             wait SECONDS          picture FILE.png

        Places are pixels of the picture. BUTTON: a b x y start back dpup dpdown dpleft dpright leftshoulder rightshoulder lefttrigger righttrigger
        leftstick rightstick. A stick is pushed up to 1, with y down, and stays there until it is pushed to 0 0.
        """;

    private const float LongHold = 0.8f;

    private readonly GameLoop game;
    private readonly SimulatedPerson person;
    private readonly SimulatedFinger finger;
    private readonly Dictionary<string, VirtualPad> pads = [];

    private CommandLineInput(GameLoop game)
    {
        this.game = game;
        person = new(game) { followsClock = true };
        finger = new(person);
    }

    public static void Play()
    {
        using var game = new GameLoop(new());
        var commandLineInput = new CommandLineInput(game);
        var lines = new ConcurrentQueue<string>();
        var reading = Task.Run(() =>
        {
            while (Console.ReadLine() is { } line) lines.Enqueue(line);
        });
        Console.WriteLine(Help);
        while (!game.isClosing && !(reading.IsCompleted && lines.IsEmpty))
        {
            game.RunFrame();
            if (Frame.Number > 1 && lines.TryDequeue(out var line)) commandLineInput.Try(line);
        }
    }

    private void Try(string line)
    {
        try
        {
            Do(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            Console.WriteLine($"Done: {line}");
        }
        catch (Exception error) when (error is ArgumentException or FormatException or InvalidOperationException)
        {
            Console.WriteLine($"{line}: {error.Message}");
        }
    }

    private void Do(string[] words)
    {
        switch (words)
        {
            case ["mouse", "click", var x, var y]: person.Drag(Place(x, y), Place(x, y)); break;
            case ["mouse", "right", var x, var y]: person.Drag(Place(x, y), Place(x, y), button: 3); break;
            case ["mouse", "rest", var x, var y]: person.Point(Place(x, y)); break;
            case ["mouse", "drag", var x, var y, var toX, var toY]: person.Drag(Place(x, y), Place(toX, toY)); break;
            case ["finger", "tap", var x, var y]: finger.Tap(Place(x, y)); break;
            case ["finger", "hold", var x, var y]: finger.Hold(Place(x, y), LongHold); break;
            case ["finger", "drag", var x, var y, var toX, var toY]: finger.Drag(Place(x, y), Place(toX, toY)); break;
            case ["pad", var number, .. var rest]: Use(number, rest); break;
            case ["key", var name]: SimulatedPerson.PressKey(name); break;
            case ["write", .. var text]: SimulatedPerson.Write(string.Join(' ', text)); break;
            case ["wait", var seconds]: person.Wait(Number(seconds)); break;
            case ["picture", var file]: Process.Start("import", ["-window", "Velmora", file]).WaitForExit(); break;
            default: throw new ArgumentException("Unknown command");
        }
    }

    /// <summary>Uses a gamepad. It is plugged in when it is mentioned for the first time.</summary>
    private void Use(string number, string[] words)
    {
        if (!pads.TryGetValue(number, out var pad))
        {
            pads.Add(number, pad = new(person));
            pad.Plug();
            if (words is ["plug"]) return;
        }
        switch (words)
        {
            case ["press", var button]: pad.Press(button); break;
            case ["hold", var button]: pad.Hold(button); break;
            case ["release", var button]: pad.LetGo(button); break;
            case ["stick", var x, var y]: pad.Push(new(Number(x), Number(y))); break;
            case ["plug"]: pad.Plug(); break;
            case ["unplug"]: pad.Unplug(); break;
            default: throw new ArgumentException("Unknown command for a gamepad");
        }
    }

    private Vector2 Place(string x, string y) => new Vector2(Number(x), Number(y)) / game.pixelScale;

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
