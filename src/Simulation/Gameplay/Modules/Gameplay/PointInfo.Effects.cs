using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What skills do to the building.</summary>
public sealed partial class PointInfo
{
    /// <summary>In the order in which they came. They may come and go while somebody goes through them.</summary>
    public List<PointsModificatorBase> modificators => battle.skills.GetEffectsOn<PointsModificatorBase>(false, index);

    public void AddModificator(ModificatorBase effect) => battle.skills.Attach(effect, false, index);

    public void RemoveModificator(ModificatorBase effect) => battle.skills.Detach(effect, false, index);

    public T? GetFirstOrDefaultModificator<T>(Func<T, bool>? predicate = null) where T : ModificatorBase
    {
        foreach (var effect in battle.skills.GetEffectsOn<T>(false, index))
            if (predicate == null || predicate(effect)) return effect;
        return null;
    }
}
