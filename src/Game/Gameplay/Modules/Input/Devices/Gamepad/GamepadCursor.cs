using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The cursor that the stick of a gamepad moves on the map. A short flick jumps to the next building in that direction. While the stick is held
/// longer, the cursor moves freely, and on release it snaps to a building nearby.
/// </summary>
internal sealed class GamepadCursor(Battle battle)
{
    /// <summary>The speed of the cursor, in units of the map per second.</summary>
    private const float Speed = 900;

    /// <summary>How far the area of the cursor extends beyond the outermost buildings.</summary>
    private const float Room = 110;

    /// <summary>The maximum duration of a flick, in seconds.</summary>
    private const float HoldTime = 0.1f;

    /// <summary>How far the cursor has to move back before the building where it started can be chosen again.</summary>
    private const float WayBack = 20;

    /// <summary>
    /// The factor for the squared distance between the cursor and the building where it started. It makes other buildings easier to choose.
    /// </summary>
    private const float StartWeight = 1.5f;

    /// <summary>The cosine of the largest angle between a flick and the direction to a building.</summary>
    private const float MaxAngleCosine = 0.173f;

    private PointsZone zone = new(null, 0);
    private Vector2 start, direction;
    private float heldFor, farthest;

    public Vector2 place { get; set; }

    /// <summary>Whether the stick is currently moving the cursor.</summary>
    public bool isMoving { get; private set; }

    /// <param name="stick">The direction of the stick, with y down.</param>
    /// <param name="offered">The buildings to which the cursor can snap.</param>
    /// <returns>The building to which the cursor has snapped in this frame, or null.</returns>
    public PointInfo? Step(Vector2 stick, float elapsed, List<PointInfo> offered)
    {
        if (stick == Vector2.zero) return isMoving ? Release(offered) : null;
        if (!isMoving) Begin(offered);
        var push = new Vector2(stick.x, -stick.y);
        // When the stick springs back, its previous direction is partly kept.
        direction = push.sqrMagnitude < direction.sqrMagnitude ? Vector2.Lerp(direction, push, 0.7f) : push;
        heldFor += elapsed;
        place = zone.FilterPoint(place + push * Speed * elapsed, push);
        farthest = MathF.Max(farthest, Vector2.Distance(start, place));
        return null;
    }

    /// <summary>
    /// The building to which the cursor snaps if the stick is released now, or null. After a short flick, this is the next building in the direction
    /// of the stick.
    /// </summary>
    public PointInfo? FindSnapTarget(List<PointInfo> offered)
    {
        var nearest = FindNearest(offered);
        var isLeaving = nearest == FindFirst(offered) && Vector2.Distance(start, place) > farthest - WayBack;
        return (heldFor <= HoldTime || isLeaving ? FindInDirection(offered) : null) ?? nearest;
    }

    public void Stop() => isMoving = false;

    private void Begin(List<PointInfo> offered)
    {
        var around = offered.Count > 0 ? offered : battle.gameplay.points;
        zone = new([.. around.Select(point => point.position)], Room);
        isMoving = true;
        start = place;
        direction = Vector2.zero;
        heldFor = farthest = 0;
    }

    private PointInfo? Release(List<PointInfo> offered)
    {
        isMoving = false;
        var found = FindSnapTarget(offered);
        if (found != null) place = found.position;
        return found;
    }

    private PointInfo? FindNearest(List<PointInfo> offered)
    {
        var first = FindFirst(offered);
        var delta = place - start;
        return offered.FindAll(point => Vector2.Dot(point.position - start, delta) >= 0)
            .MinBy(point => (point.position - place).sqrMagnitude * (point == first ? StartWeight : 1)) ?? first;
    }

    private PointInfo? FindFirst(List<PointInfo> offered) => offered.MinBy(point => (point.position - start).sqrMagnitude);

    /// <summary>Prefers a building straight ahead to a closer one off to the side.</summary>
    private PointInfo? FindInDirection(List<PointInfo> offered)
    {
        var (best, found) = (0f, (PointInfo?)null);
        var first = FindFirst(offered);
        foreach (var point in offered)
        {
            var delta = point.position - start;
            delta.y /= battle.parameters.world.aspectRatio; // the land is seen at an angle, which shortens vertical distances
            var cosine = Vector2.Dot(delta.normalized, direction.normalized);
            if (point == first || cosine < MaxAngleCosine) continue;
            var angle = MathF.Acos(MathF.Min(1, cosine)) * 180 / MathF.PI;
            var score = MathF.Pow(90 - angle, 3) / delta.sqrMagnitude;
            if (score >= best) (best, found) = (score, point);
        }
        return found;
    }
}
