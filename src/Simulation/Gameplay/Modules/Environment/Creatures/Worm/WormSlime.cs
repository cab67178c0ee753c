using KX;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>The trail of slime behind the worm, which slows down units.</summary>
public sealed class WormSlime(Worm worm)
{
    private ref Worm.Values values => ref worm.values;

    /// <summary>Removes pieces of slime that have dried, and slows down the units in the remaining ones for this tick.</summary>
    public void AdvanceTick(float deltaTime)
    {
        if (values.slime.first == 0) return;
        var pieces = worm.battle.currentState.wormSlime;
        var lowest = Vector2.one * float.MaxValue;
        var highest = Vector2.one * float.MinValue;
        foreach (var slot in pieces.In(values.slime))
        {
            ref var piece = ref pieces[slot];
            lowest = Vector2.Min(lowest, piece.position);
            highest = Vector2.Max(highest, piece.position);
            piece.timer -= deltaTime;
            if (piece.timer <= 0) pieces.Remove(ref values.slime, slot);
        }
        SlowDown(lowest, highest);
    }

    /// <summary>
    /// Slows down the units in the slime. The bounding box of all pieces is checked first, because that is faster than checking each piece.
    /// </summary>
    private void SlowDown(Vector2 lowest, Vector2 highest)
    {
        var width = worm.info.traceWidth / 2;
        var height = width * worm.battle.parameters.world.aspectRatio;
        foreach (var group in worm.battle.units.groups)
        {
            if (group.isFake || group.route.isFlying) continue;
            foreach (var unit in group.units)
            {
                var place = unit.position;
                if (place.x < lowest.x - width || place.x > highest.x + width) continue;
                if (place.y < lowest.y - height || place.y > highest.y + height) continue;
                if (IsSlimy(place, width, height)) unit.values.skillSlowdownCoefficient /= worm.info.traceSlowdownCoefficient;
            }
        }
    }

    /// <summary>Leaves another piece of slime when it is due.</summary>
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
