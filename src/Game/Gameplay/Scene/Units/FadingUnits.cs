using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Units;

/// <summary>
/// Lets units that a skill hides fade before the eyes of those who have just seen them. All others are hidden at once, or their enemies would learn
/// where they are.
/// </summary>
internal sealed class FadingUnits
{
    /// <summary>The seconds in which a unit fades.</summary>
    private const float Time = 0.5f;

    /// <summary>When units were last seen, by their slots.</summary>
    private Sight[] sights = [];
    private int frame;
    private float step;

    /// <param name="alpha">How much a skill has left to be seen of the unit.</param>
    private readonly record struct Sight(UnitId unit, int frame, float alpha);

    public void BeginFrame(float elapsed) => (frame, step) = (frame + 1, elapsed / Time);

    /// <param name="alpha">What the skill leaves to be seen of the unit in the end.</param>
    /// <returns>What is still to be seen now.</returns>
    public float Follow(Unit unit, float alpha)
    {
        var last = unit.slot < sights.Length ? sights[unit.slot] : default;
        return last.frame == frame - 1 && last.unit == unit.id ? float.Max(alpha, last.alpha - step) : alpha;
    }

    /// <summary>Has to be called for each unit that is seen in this frame.</summary>
    public void Remember(Unit unit, float alpha)
    {
        if (unit.slot >= sights.Length) Array.Resize(ref sights, 2 * unit.slot);
        sights[unit.slot] = new(unit.id, frame, alpha);
    }
}
