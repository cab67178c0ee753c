using KX;
using KX.Engine;
using KX.Taptic;

namespace Stage.Input;

/// <summary>The state of a gamepad's left stick and buttons, for code that polls it in each frame instead of handling events.</summary>
public sealed class Pad
{
    private static readonly List<Pad> pads = [];

    /// <summary>The gamepad whose labels and motors <see cref="any"/> uses.</summary>
    private static Pad? latest;

    private readonly HashSet<PadButton> held = [];
    private readonly HashSet<PadButton> pressed = [];

    /// <summary>Whether the left stick was moved from its rest position in this frame.</summary>
    private bool isPushed;

    private TapticEngine? motors;

    private Pad() { }

    /// <summary>All gamepads that aren't assigned to a player, as if they were one. A single player can use any of them.</summary>
    public static Pad any { get; } = new();

    /// <summary>A gamepad that is never pressed, for a player who has none at the moment.</summary>
    public static Pad none { get; } = new();

    /// <summary>Adds a placeholder for a gamepad that a player used in an earlier run of the program. Any other gamepad can take its place.</summary>
    public static Pad AddPlaceholder()
    {
        var missed = new Pad { isGone = true };
        pads.Add(missed);
        return missed;
    }

    /// <summary>All gamepads that are connected or were connected before.</summary>
    public static IReadOnlyList<Pad> all => pads;

    public bool isConnected { get; private set; }

    /// <summary>Whether the gamepad was connected before, but was unplugged or went to sleep.</summary>
    public bool isGone { get; private set; }

    /// <summary>Whether the connected device is certainly the one that was connected before.</summary>
    public bool isSameDevice { get; private set; }

    /// <summary>Whether a button goes down in this frame, or the left stick is pushed more than halfway.</summary>
    public bool isUsed => hasNewPress || left.magnitude > 0.5f;

    /// <summary>Whether any button went down in this frame.</summary>
    public bool hasNewPress => pressed.Count > 0;

    /// <summary>Whether a button was pressed or the left stick was moved from its rest position in this frame.</summary>
    internal bool hasNewInput => hasNewPress || isPushed;

    /// <summary>Whether the gamepad is assigned to one of several players.</summary>
    public bool isTaken
    {
        get;
        set
        {
            field = value;
            any.ReleaseAll(); // the combined gamepad would miss the release of this gamepad's buttons
            if (!value) return;
            FollowLatest();
            LastInputDevice.Forget(this);
        }
    }

    /// <summary>Whether the player has turned off vibration.</summary>
    public static bool isMuted { get; set; }

    public bool canRumble => motors?.isSupported == true;

    /// <summary>The left stick's direction, with y down and a length of about 1 at full tilt.</summary>
    public Vector2 left { get; private set; }

    /// <summary>The labels on the buttons.</summary>
    public PadLabels labels { get; private set; }

    /// <param name="number">As in <see cref="InputEvent.pad"/>.</param>
    public static Pad Get(int number)
    {
        while (pads.Count <= number) pads.Add(new());
        return pads[number];
    }

    public bool IsDown(PadButton button) => held.Contains(button);

    /// <summary>Whether the button went down in this frame.</summary>
    public bool WentDown(PadButton button) => pressed.Contains(button);

    public void Rumble(TapticType effect)
    {
        if (!isMuted) motors?.Play(effect);
    }

    /// <summary>Vibrates with a strength from 0 to 1 that changes over time, unless vibration is off or another effect is already playing.</summary>
    public void Rumble(Curve strength)
    {
        if (!isMuted) motors?.PlayCurve(strength);
    }

    /// <summary>
    /// Swaps the devices behind two gamepads, so that a player who has lost a gamepad can go on with another one. Buttons that are held during the
    /// swap don't count until they are pressed again.
    /// </summary>
    public void Exchange(Pad other)
    {
        var (own, others) = (pads.IndexOf(this), pads.IndexOf(other));
        (pads[own], pads[others]) = (other, this);
        (labels, other.labels) = (other.labels, labels);
        (motors, other.motors) = (other.motors, motors);
        (isConnected, other.isConnected) = (other.isConnected, isConnected);
        (isGone, other.isGone) = (other.isGone, isGone);
        (isSameDevice, other.isSameDevice) = (false, false);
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

    internal static void Handle(in InputEvent inputEvent)
    {
        if (!inputEvent.isPad) return;
        var pad = Get(inputEvent.pad);
        pad.isGone = inputEvent.kind == InputKind.PadGone;
        pad.isConnected = !pad.isGone;
        pad.Take(inputEvent);
        if (pad.isTaken) return;
        any.Take(inputEvent);
        if (inputEvent.kind is not (InputKind.PadFound or InputKind.PadGone)) latest = pad;
        FollowLatest();
    }

    internal static void Reset()
    {
        latest = null;
        foreach (var pad in pads.Append(any))
        {
            pad.ReleaseAll();
            (pad.labels, pad.isConnected, pad.isGone, pad.isSameDevice, pad.isTaken, pad.motors)
                = (PadLabels.Unknown, false, false, false, false, null);
        }
    }

    /// <summary>
    /// Makes <see cref="any"/> show the labels and use the motors of the last gamepad used. If that gamepad is disconnected or assigned to a player,
    /// another one is used.
    /// </summary>
    private static void FollowLatest()
    {
        if (latest is not { isConnected: true, isTaken: false })
            latest = pads.Find(pad => pad is { isConnected: true, isTaken: false }) ?? latest;
        if (latest != null) (any.labels, any.motors) = (latest.labels, latest.motors);
    }

    /// <summary>Discards everything held or pressed in this frame.</summary>
    private void Forget()
    {
        ReleaseAll();
        pressed.Clear();
    }

    private void ReleaseAll()
    {
        held.Clear();
        left = Vector2.zero;
    }

    private void Take(in InputEvent inputEvent)
    {
        if (inputEvent.kind != InputKind.PadGone) labels = inputEvent.padLabels;
        switch (inputEvent.kind)
        {
            case InputKind.PadFound:
                isSameDevice = inputEvent.isSamePad;
                if (inputEvent.motors != null) motors = new TapticEngine(inputEvent.motors);
                break;
            case InputKind.PadGone:
                motors = null;
                pressed.Clear(); // otherwise, a press that was combined with a held button would now count alone
                break;
            case InputKind.PadStick when !inputEvent.rightStick:
                isPushed |= left == Vector2.zero;
                left = inputEvent.position;
                break;
            case InputKind.PadUp:
                held.Remove(inputEvent.padButton);
                break;
            case InputKind.PadDown:
                held.Add(inputEvent.padButton);
                pressed.Add(inputEvent.padButton);
                break;
        }
    }
}
