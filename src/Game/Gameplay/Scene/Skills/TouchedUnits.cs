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
    private readonly Dictionary<(int effect, int tick), List<UnitId>> units = [];

    public List<UnitId> Get(ModificatorBase effect)
    {
        var key = (effect.values.uniqueId, effect.skillElement.values.creationTick);
        if (!units.TryGetValue(key, out var found)) units[key] = found = [.. Find(effect)];
        return found;
    }

    private static IEnumerable<UnitId> Find(ModificatorBase effect)
        => (effect.infoBase.GetObjects(effect.skillElement.element, effect.skillElement.cast) ?? []).OfType<Unit>().Select(unit => unit.id);
}
