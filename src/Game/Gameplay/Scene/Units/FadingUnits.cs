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

    /// <summary>How much a skill has left to be seen of each unit, by the unit's number, in the last frame and in this one.</summary>
    private Dictionary<int, float> before = [], now = [];

    private float step;

    public void BeginFrame(float elapsed)
    {
        (before, now) = (now, before);
        now.Clear();
        step = elapsed / Time;
    }

    /// <param name="alpha">What the skill leaves to be seen of the unit in the end.</param>
    /// <returns>What is still to be seen now.</returns>
    public float Follow(Unit unit, float alpha)
        => before.TryGetValue(unit.values.uniqueId, out var last) ? float.Max(alpha, last - step) : alpha;

    /// <summary>Has to be called for each unit that is seen in this frame.</summary>
    public void Remember(Unit unit, float alpha) => now[unit.values.uniqueId] = alpha;
}
