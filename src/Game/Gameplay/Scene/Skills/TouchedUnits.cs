using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// Remembers whom an effect has hit. Most act on units in a single moment, of which the state keeps nothing but what has become of the
/// units; right after it those who were hit are still where the skill has found them.
/// </summary>
internal sealed class TouchedUnits
{
    /// <summary>By effect. When late commands take a match back, another can get the number of one that never was.</summary>
    private Dictionary<(int effect, int tick), List<UnitId>> now = [], before = [];

    /// <summary>Forgets the effects for which nobody has asked in the last frame.</summary>
    public void BeginFrame()
    {
        (now, before) = (before, now);
        now.Clear();
    }

    public List<UnitId> Get(ModificatorBase effect)
    {
        var key = (effect.values.uniqueId, effect.skillElement.values.creationTick);
        return now[key] = before.TryGetValue(key, out var known) ? known : [.. Find(effect)];
    }

    private static IEnumerable<UnitId> Find(ModificatorBase effect)
        => (effect.infoBase.GetObjects(effect.skillElement.element, effect.skillElement.cast) ?? []).OfType<Unit>().Select(unit => unit.id);
}
