using KX;
using Stage.Input;
using Stage.Windows;

namespace Stage.Testing;

// Simulated input. It is handled like real input, so hidden or covered parts can't be clicked.
public sealed partial class Driver
{
    /// <summary>
    /// Clicks the part with this text or name. If several parts match, <paramref name="number"/> is the index of the part to click.
    /// </summary>
    public void Click(string what, int number = 0) => Click(Find(what, number));

    public void Click(WindowObject part)
    {
        Settle();
        var place = part.placeOnStage.center;
        var hit = WindowInput.FindAt(place);
        if (hit == null || !hit.WithParents().Contains(part))
            throw new InvalidOperationException($"{Name(part)} can't be pressed: {(hit == null ? "nothing" : Name(hit))} is there");
        WindowInput.clickGuard.End(); // a test clicks on purpose, so the protection against hasty clicks doesn't apply
        ClickAt(place);
    }

    /// <summary>Clicks a place of the stage.</summary>
    public void ClickAt(Vector2 place, int button = 0)
    {
        Move(place);
        Press(place, button);
        Release(place, button);
    }

    public void Move(Vector2 place) => Send(new(InputKind.PointerMoved) { position = place });
    public void Press(Vector2 place, int button = 0) => Send(new(InputKind.PointerDown) { position = place, button = button });
    public void Release(Vector2 place, int button = 0) => Send(new(InputKind.PointerUp) { position = place, button = button });

    /// <summary>Drags from one place to another in several steps, as a hand does.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        const int steps = 10;
        Move(from);
        Press(from);
        for (var i = 1; i <= steps; i++) Move(from + (to - from) * i / steps);
        Release(to);
    }

    /// <summary>Puts a finger on the screen. Finger 1 is the first.</summary>
    public void Touch(Vector2 place, int finger = 1) => Send(new(InputKind.PointerDown) { position = place, pointer = finger });
    public void Slide(Vector2 place, int finger = 1) => Send(new(InputKind.PointerMoved) { position = place, pointer = finger });
    public void Lift(Vector2 place, int finger = 1) => Send(new(InputKind.PointerUp) { position = place, pointer = finger });

    /// <summary>Turns the mouse wheel over a part. Positive values turn it away from the user.</summary>
    public void Scroll(string what, float turns)
    {
        Move(Find(what).placeOnStage.center);
        Send(new(InputKind.Wheel) { position = new(0, turns) });
    }

    public void Type(string text)
    {
        foreach (var letter in text) Send(new(InputKind.Text) { text = letter.ToString() });
    }

    public void Key(Key key)
    {
        Send(new(InputKind.KeyDown) { key = key });
        Send(new(InputKind.KeyUp) { key = key });
    }

    /// <summary>Makes a gamepad the current device, without any effect on the game.</summary>
    public void SwitchToPad(PadLabels labels = PadLabels.Unknown)
    {
        Send(new(InputKind.PadStick) { rightStick = true, position = new(1, 0), padLabels = labels });
        Send(new(InputKind.PadStick) { rightStick = true, padLabels = labels });
    }

    /// <summary>Presses a button of a gamepad. Gamepad 0 is the first.</summary>
    public void PressPad(PadButton button, int pad = 0)
    {
        HoldPad(button, pad);
        ReleasePad(button, pad);
    }

    public void HoldPad(PadButton button, int pad = 0) => Send(new(InputKind.PadDown) { padButton = button, pad = pad });
    public void ReleasePad(PadButton button, int pad = 0) => Send(new(InputKind.PadUp) { padButton = button, pad = pad });

    /// <summary>Pushes the left stick fully in a direction, then releases it. A positive y is down.</summary>
    /// <param name="seconds">How long the stick is held. The default is a flick.</param>
    public void PushStick(Vector2 way, float seconds = 0.05f, int pad = 0)
    {
        Send(new(InputKind.PadStick) { position = way.normalized, pad = pad });
        Run(seconds);
        Send(new(InputKind.PadStick) { pad = pad });
    }

    /// <summary>Sends any event in a frame of its own. Positions are in stage units.</summary>
    public void Send(InputEvent inputEvent)
    {
        Post(inputEvent);
        Run();
    }

    /// <summary>Sends several events in one long frame, as on a slow machine.</summary>
    public void SendInSlowFrame(params InputEvent[] happened)
    {
        foreach (var each in happened) Post(each);
        Run(frameTime: SlowFrameTime);
    }

    /// <summary>
    /// Finds the part with this text or name, searching the topmost window first. If a window has several such parts, <paramref name="number"/> is
    /// the index of the wanted part.
    /// </summary>
    public WindowObject Find(string what, int number = 0)
    {
        Settle();
        return WindowSystem.Windows.Reverse().Select(window => Shown(window).Where(part => Shows(part, what)).ElementAtOrDefault(number))
            .FirstOrDefault(part => part != null) ?? throw new InvalidOperationException($"Nothing shows \"{what}\":\n{Dump()}");
    }

    private void Post(InputEvent inputEvent)
        => stage.Post(inputEvent.isPointer ? inputEvent with { position = inputEvent.position * stage.pixelScale } : inputEvent);

    private static bool Shows(WindowObject part, string what)
        => part.name == what || part.description is { } description && description.Contains($"\"{what}\"");

    private static string Name(WindowObject part) => part.description ?? (part.name.Length > 0 ? part.name : part.GetType().Name);
}
