using KX;
using KX.Engine;
using KX.Taptic;

namespace Stage.Input;

/// <summary>
/// Where the sticks of a gamepad point and which of its buttons are held, for whoever asks every frame instead of waiting for events.
/// </summary>
public sealed class Pad
{
    private static readonly List<Pad> pads = [];

    /// <summary>The one of <see cref="any"/> that was used last and is still there.</summary>
    private static Pad? latest;

    private readonly HashSet<PadButton> held = [];
    private readonly HashSet<PadButton> pressed = [];

    /// <summary>Whether the left stick has left its rest in this frame.</summary>
    private bool isPushed;

    private TapticEngine? motors;

    private Pad() { }

    /// <summary>All gamepads that nobody has to themselves, as if they were one. Somebody who plays alone may take any.</summary>
    public static Pad any { get; } = new();

    /// <summary>No gamepad, for somebody who may have one but has none in hand. Nothing is ever pressed on it.</summary>
    public static Pad none { get; } = new();

    /// <summary>A place for a gamepad that somebody had in an earlier run of the program. It is gone until another takes its place.</summary>
    public static Pad Miss()
    {
        var missed = new Pad { isGone = true };
        pads.Add(missed);
        return missed;
    }

    /// <summary>All gamepads that are there, or were there before.</summary>
    public static IReadOnlyList<Pad> all => pads;

    public bool isConnected { get; private set; }

    /// <summary>Whether it was there and isn't any more: somebody has unplugged it, or it sleeps.</summary>
    public bool isGone { get; private set; }

    /// <summary>Whether the device that is there now is surely the one that was there before it was lost.</summary>
    public bool isSame { get; private set; }

    /// <summary>Whether somebody does something with it in this frame.</summary>
    public bool isUsed => isPressed || left.magnitude > 0.5f;

    /// <summary>Whether any button went down in this frame.</summary>
    public bool isPressed => pressed.Count > 0;

    /// <summary>Whether somebody has begun to hold anything in this frame.</summary>
    internal bool hasBegun => isPressed || isPushed;

    /// <summary>Whether one of several people has the gamepad to themselves.</summary>
    public bool isTaken
    {
        get;
        set
        {
            field = value;
            any.LetGo(); // or nobody would hear when its buttons come up
            if (!value) return;
            FollowLatest();
            LastDevice.Forget(this);
        }
    }

    /// <summary>Whether the player doesn't want to feel any gamepad.</summary>
    public static bool isMuted { get; set; }

    public bool canBeFelt => motors?.isSupported == true;

    /// <summary>Where the left stick points, up to 1 long, with y down.</summary>
    public Vector2 left { get; private set; }

    /// <summary>What is printed on the buttons. For all gamepads together it is that of the one used last.</summary>
    public PadFaces faces { get; private set; }

    /// <param name="number">As in <see cref="InputEvent.pad"/>.</param>
    public static Pad Get(int number)
    {
        while (pads.Count <= number) pads.Add(new());
        return pads[number];
    }

    public bool IsDown(PadButton button) => held.Contains(button);

    /// <summary>Whether the button went down in this frame.</summary>
    public bool WentDown(PadButton button) => pressed.Contains(button);

    public void Feel(TapticType effect)
    {
        if (!isMuted) motors?.Play(effect);
    }

    /// <inheritdoc cref="TapticEngine.PlayCurve"/>
    public void Feel(Curve strength)
    {
        if (!isMuted) motors?.PlayCurve(strength);
    }

    /// <summary>
    /// From now on each of the two leads what the other has led: people have taken up each other's gamepad. What is held on them counts only when it
    /// is pressed again, also for somebody who takes up their own.
    /// </summary>
    public void Exchange(Pad other)
    {
        var (own, others) = (pads.IndexOf(this), pads.IndexOf(other));
        (pads[own], pads[others]) = (other, this);
        (faces, other.faces) = (other.faces, faces);
        (motors, other.motors) = (other.motors, motors);
        (isConnected, other.isConnected) = (other.isConnected, isConnected);
        (isGone, other.isGone) = (other.isGone, isGone);
        (isSame, other.isSame) = (false, false);
        foreach (var pad in new[] { this, other, any }) pad.Forget();
        FollowLatest();
    }

    internal static void BeginFrame()
    {
        any.pressed.Clear();
        foreach (var pad in pads)
        {
            pad.pressed.Clear();
            pad.isPushed = false;
        }
    }

    internal static void Hear(in InputEvent happened)
    {
        if (!happened.isPad) return;
        var pad = Get(happened.pad);
        pad.isGone = happened.kind == InputKind.PadGone;
        pad.isConnected = !pad.isGone;
        pad.Take(happened);
        if (pad.isTaken) return;
        any.Take(happened);
        if (happened.kind is not (InputKind.PadFound or InputKind.PadGone)) latest = pad;
        FollowLatest();
    }

    internal static void Reset()
    {
        latest = null;
        foreach (var pad in pads.Append(any))
        {
            pad.LetGo();
            (pad.faces, pad.isConnected, pad.isGone, pad.isSame, pad.isTaken, pad.motors) = (PadFaces.Unknown, false, false, false, false, null);
        }
    }

    /// <summary>Lets <see cref="any"/> look and feel like the gamepad that was used last, or like another if that is gone or taken.</summary>
    private static void FollowLatest()
    {
        if (latest is not { isConnected: true, isTaken: false })
            latest = pads.Find(pad => pad is { isConnected: true, isTaken: false }) ?? latest;
        if (latest != null) (any.faces, any.motors) = (latest.faces, latest.motors);
    }

    /// <summary>Nobody means any more what was pressed in this frame, or is held.</summary>
    private void Forget()
    {
        LetGo();
        pressed.Clear();
    }

    private void LetGo()
    {
        held.Clear();
        left = Vector2.zero;
    }

    private void Take(in InputEvent happened)
    {
        if (happened.kind != InputKind.PadGone) faces = happened.padFaces;
        switch (happened.kind)
        {
            case InputKind.PadFound:
                isSame = happened.isSamePad;
                if (happened.motors != null) motors = new TapticEngine(happened.motors);
                break;
            case InputKind.PadGone:
                motors = null;
                pressed.Clear(); // without those that were held with it, a button would mean something else
                break;
            case InputKind.PadStick when !happened.rightStick:
                isPushed |= left == Vector2.zero;
                left = happened.position;
                break;
            case InputKind.PadUp:
                held.Remove(happened.padButton);
                break;
            case InputKind.PadDown:
                held.Add(happened.padButton);
                pressed.Add(happened.padButton);
                break;
        }
    }
}
