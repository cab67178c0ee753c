using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>The slime that the worm leaves behind it. Who steps into it comes on slowly.</summary>
public sealed class WormSlime(Worm worm)
{
    private ref Worm.Values values => ref worm.values;

    /// <summary>Lets the slime dry, and slows down all who are in it for this tick.</summary>
    public void AdvanceTick(float deltaTime)
    {
        if (values.slime.first == 0) return;
        var pieces = worm.battle.currentState.wormSlime;
        var (corner, end) = (Vector2.one * float.MaxValue, Vector2.one * float.MinValue);
        foreach (var slot in pieces.In(values.slime))
        {
            (corner, end) = (Vector2.Min(corner, pieces[slot].position), Vector2.Max(end, pieces[slot].position));
            if ((pieces[slot].timer -= deltaTime) <= 0) pieces.Remove(ref values.slime, slot);
        }
        var (width, height) = (worm.info.traceWidth / 2, worm.info.traceWidth / 2 * worm.battle.parameters.world.aspectRatio);
        foreach (var group in worm.battle.units.groups)
            if (group is { isFake: false, route.isFlying: false })
                foreach (var unit in group.units)
                {
                    var place = unit.position;
                    if (place.x < corner.x - width || place.x > end.x + width || place.y < corner.y - height || place.y > end.y + height) continue;
                    if (IsSlimy(place, width, height)) unit.values.skillSlowdownCoefficient /= worm.info.traceSlowdownCoefficient;
                }
    }

    /// <summary>Leaves another piece, if it is time for one.</summary>
    public void Leave(float deltaTime)
    {
        values.slimeTimer -= deltaTime;
        if (values.slimeTimer > 0) return;
        values.slimeTimer += worm.info.traceEmitPeriod;
        var pieces = worm.battle.currentState.wormSlime;
        pieces[pieces.Add(ref values.slime)] = new() { position = worm.body.head, timer = worm.info.traceDecayDuration };
    }

    private bool IsSlimy(Vector2 place, float width, float height)
    {
        var pieces = worm.battle.currentState.wormSlime;
        foreach (var slot in pieces.In(values.slime))
            if (Geometry.IsInEllipse(place, pieces[slot].position, width, height)) return true;
        return false;
    }
}

public struct WormTrace
{
    public Vector2 position;

    /// <summary>Seconds until the piece has dried.</summary>
    public float timer;
}
