using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

// What the player points at, and does there with the mouse or the fingers.
public sealed partial class Module
{
    private readonly MouseHandler mouse;
    private float scrollAccumulator;

    public TouchHandler touch { get; }

    /// <summary>Where the held pointer is on the screen.</summary>
    internal Vector2 hand { get; set; }

    /// <summary>None while no button is held.</summary>
    public Gesture? gesture { get; internal set; }

    /// <summary>The place below the held pointer. The land can move there.</summary>
    internal Vector2 pointer => root.ScreenToWorld(hand);

    /// <summary>The building with which a press would do something.</summary>
    public PointInfo? pointedAt { get; private set; }

    /// <summary>Who hears of a press and all that follows from it. The mouse rests while fingers play.</summary>
    public IPointerHandler? FindHandler(PointerEvent at) => at.pointer > 0 ? touch : touch.isTouched ? null : mouse;

    /// <summary>Fine wheels turn by fractions, which add up to whole steps.</summary>
    public void OnScroll(float turns)
    {
        if (root.actor is not { } actor || battle.status == Battle.Status.Stopped) return;
        scrollAccumulator += turns;
        var steps = MathF.Truncate(scrollAccumulator);
        scrollAccumulator -= steps;
        if (steps != 0) root.hud?.SetPercent(actor, float.Clamp(GetPercent(actor) + steps * 0.25f, 0, 1));
    }

    private PointInfo? FindPointedAt(Player actor)
    {
        if (gesture != null || aim != null || !root.isPointedAt) return null;
        var found = FindPoint(root.ScreenToWorld(Pointers.mouse), battle.parameters.input.clickNearestThreshold);
        return found?.owner == actor || GetSelectedPoints(actor).Count > 0 ? found : null;
    }

    /// <summary>
    /// The building that is meant by a place on the map. Houses stand on theirs, so the eye looks for them above. Nobody goes to a
    /// graveyard.
    /// </summary>
    internal PointInfo? FindPoint(Vector2 place, float threshold) => battle.gameplay.GetNearestPoint(
        place + new Vector2(0, battle.parameters.input.pointClickShifting), threshold, point => point.type != PointInfo.Type.Graveyard, root.actor);
}
