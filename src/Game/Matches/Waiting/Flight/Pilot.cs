using KX;
using Stage.Input;

namespace VL2.Matches;

/// <summary>Where somebody who waits wants to fly, and whether they throw something: with a mouse, fingers, keys or a gamepad.</summary>
internal sealed class Pilot
{
    private const float ThrowTime = 0.3f, KeySpeed = 520;

    private Vector2? goal;
    private Vector2 lastMouse = Pointers.mouse;
    private float rest;

    private static Vector2 keys => new(
        (Keyboard.IsDown(Key.Right) ? 1 : 0) - (Keyboard.IsDown(Key.Left) ? 1 : 0),
        (Keyboard.IsDown(Key.Down) ? 1 : 0) - (Keyboard.IsDown(Key.Up) ? 1 : 0));

    /// <summary>None as long as the player hasn't touched anything.</summary>
    public Vector2? FindWay(Vector2 sky, float elapsed)
    {
        var push = keys + Pad.any.left;
        if (push != Vector2.zero) goal = (goal ?? sky / 2) + push * (KeySpeed * elapsed);
        else if (Pointers.touches is [var finger, ..]) goal = finger.position;
        else if (Pointers.mouse != lastMouse) goal = lastMouse = Pointers.mouse;
        if (goal is { } place) goal = new(float.Clamp(place.x, 0, sky.x), float.Clamp(place.y, 0, sky.y));
        return goal;
    }

    private static bool isHolding
        => Pointers.IsMouseDown() || Pointers.touches.Count > 0 || Keyboard.IsDown(Key.Space) || Pad.any.IsDown(PadButton.South);

    /// <summary>Who holds the button throws again and again.</summary>
    public bool Throws(float elapsed)
    {
        rest -= elapsed;
        if (rest > 0 || !isHolding) return false;
        rest = ThrowTime;
        return true;
    }
}
