using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Matches;

/// <summary>A small game for the waiting time. The player steers a balloon over a landscape and throws apples at other balloons.</summary>
internal sealed class FlightComponent : WindowComponent
{
    private readonly FlightLandscapeView landscape;
    private readonly Balloon balloon;
    private readonly BalloonTargets balloonTargets;
    private readonly FlightInput flightInput = new();

    public FlightComponent()
    {
        landscape = Add(new FlightLandscapeView());
        balloonTargets = Add(new BalloonTargets());
        balloon = Add(new Balloon());
    }

    /// <summary>Whether the flight is over. The balloon then rises out of sight.</summary>
    public bool isOver { get; set; }

    /// <summary>A panel that the balloon avoids, so that the hero in the basket remains visible; null if there is none.</summary>
    public WindowObject? board { get; set; }

    protected override void ArrangeParts() => landscape.size = balloonTargets.size = size;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var target = flightInput.FindTarget(size, elapsed) ?? size * new Vector2(0.3f, 0.53f);
        balloon.Fly(isOver ? null : target, size, FindFloor(target.x), elapsed);
        if (flightInput.Throws(elapsed) && !isOver) balloonTargets.Throw(balloon.position);
    }

    private float FindFloor(float x)
        => board is { isActiveInTree: true, placeOnStage: var bounds } && x > bounds.xMin - Balloon.Beside && x < bounds.xMax + Balloon.Beside
            ? bounds.yMin : size.y;
}

/// <summary>Reads the input for the flight from mouse, touch, keyboard or gamepad: the target position, and whether the player throws.</summary>
internal sealed class FlightInput
{
    private const float ThrowTime = 0.3f, KeySpeed = 520;

    private Vector2? goal;
    private Vector2 lastMouse = Pointers.mouse;
    private float rest;

    /// <summary>Returns the target position; null until the player steers for the first time.</summary>
    public Vector2? FindTarget(Vector2 sky, float elapsed)
    {
        var push = Keyboard.arrows + Pad.any.left;
        if (push != Vector2.zero) goal = (goal ?? sky / 2) + push * (KeySpeed * elapsed);
        else if (Pointers.touches is [var finger, ..]) goal = finger.position;
        else if (Pointers.mouse != lastMouse) goal = lastMouse = Pointers.mouse;
        if (goal is { } position) goal = new(float.Clamp(position.x, 0, sky.x), float.Clamp(position.y, 0, sky.y));
        return goal;
    }

    private static bool isHolding
        => Pointers.IsMouseDown() || Pointers.touches.Count > 0 || Keyboard.IsDown(Key.Space) || Pad.any.IsDown(PadButton.South);

    /// <summary>Whether the player throws an apple in this frame. While a button or finger is held down, the throws repeat.</summary>
    public bool Throws(float elapsed)
    {
        rest -= elapsed;
        if (rest > 0 || !isHolding) return false;
        rest = ThrowTime;
        return true;
    }
}
