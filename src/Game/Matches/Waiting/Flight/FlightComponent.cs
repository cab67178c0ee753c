using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Matches;

/// <summary>
/// Shortens the time for those who wait for others: their hero floats over the country in a balloon, follows the pointer, and throws apples at
/// whatever else is in the air.
/// </summary>
internal sealed class FlightComponent : WindowComponent
{
    private readonly PassingLand land;
    private readonly Balloon balloon;
    private readonly Toys toys;
    private readonly Pilot pilot = new();

    public FlightComponent()
    {
        land = Add(new PassingLand());
        toys = Add(new Toys());
        balloon = Add(new Balloon());
    }

    /// <summary>Whether the flight is over, since somebody has come. Then the balloon rises out of sight.</summary>
    public bool isOver { get; set; }

    /// <summary>What lies over the lower part of the land. The balloon flies above it, so that nobody loses their hero behind it.</summary>
    public WindowObject? board { get; set; }

    protected override void ArrangeParts() => land.size = toys.size = size;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var wish = pilot.FindWay(size, elapsed) ?? size * new Vector2(0.3f, 0.53f);
        balloon.Fly(isOver ? null : wish, size, FindFloor(wish.x), elapsed);
        if (pilot.Throws(elapsed) && !isOver) toys.Throw(balloon.position);
    }

    private float FindFloor(float x)
        => board is { isActiveInTree: true, placeOnStage: var place } && x > place.xMin - Balloon.Beside && x < place.xMax + Balloon.Beside
            ? place.yMin : size.y;
}

/// <summary>Reads where somebody who waits wants to fly, and whether they throw something: with a mouse, fingers, keys or a gamepad.</summary>
internal sealed class Pilot
{
    private const float ThrowTime = 0.3f, KeySpeed = 520;

    private Vector2? goal;
    private Vector2 lastMouse = Pointers.mouse;
    private float rest;

    /// <summary>Finds where the player wants to be; null as long as they haven't touched anything.</summary>
    public Vector2? FindWay(Vector2 sky, float elapsed)
    {
        var push = Keyboard.arrows + Pad.any.left;
        if (push != Vector2.zero) goal = (goal ?? sky / 2) + push * (KeySpeed * elapsed);
        else if (Pointers.touches is [var finger, ..]) goal = finger.position;
        else if (Pointers.mouse != lastMouse) goal = lastMouse = Pointers.mouse;
        if (goal is { } place) goal = new(float.Clamp(place.x, 0, sky.x), float.Clamp(place.y, 0, sky.y));
        return goal;
    }

    private static bool isHolding
        => Pointers.IsMouseDown() || Pointers.touches.Count > 0 || Keyboard.IsDown(Key.Space) || Pad.any.IsDown(PadButton.South);

    /// <summary>Whether the player throws something now. As long as the button is held they throw again and again.</summary>
    public bool Throws(float elapsed)
    {
        rest -= elapsed;
        if (rest > 0 || !isHolding) return false;
        rest = ThrowTime;
        return true;
    }
}
