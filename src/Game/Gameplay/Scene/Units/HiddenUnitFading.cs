using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Units;

/// <summary>
/// Lets units fade out when a skill hides them. Units that weren't visible before stay invisible, because fading would reveal their position for a
/// moment.
/// </summary>
internal sealed class HiddenUnitFading
{
    /// <summary>The duration of the fading, in seconds.</summary>
    private const float Time = 0.5f;

    /// <summary>The last time that each unit was visible, by its slot.</summary>
    private LastVisibility[] lastSeen = [];
    private int frame;
    private float step;

    /// <param name="alpha">The visibility of the unit in that frame, from 0 to 1.</param>
    private readonly record struct LastVisibility(UnitId unit, int frame, float alpha);

    public void BeginFrame(float elapsed) => (frame, step) = (frame + 1, elapsed / Time);

    /// <param name="alpha">The visibility at which the fading ends, from 0 to 1.</param>
    /// <returns>The current visibility.</returns>
    public float Follow(Unit unit, float alpha)
    {
        var last = unit.slot < lastSeen.Length ? lastSeen[unit.slot] : default;
        return last.frame == frame - 1 && last.unit == unit.id ? float.Max(alpha, last.alpha - step) : alpha;
    }

    /// <summary>Has to be called for each unit that is visible in this frame.</summary>
    public void Remember(Unit unit, float alpha)
    {
        if (unit.slot >= lastSeen.Length) Array.Resize(ref lastSeen, 2 * unit.slot);
        lastSeen[unit.slot] = new(unit.id, frame, alpha);
    }
}
