using VL2.Database;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.Units;

/// <summary>What skills leave on a unit. It stays when the effect ends.</summary>
public sealed partial class Unit
{
    public void AddModificator(ModificatorBase effect)
    {
        if (effect.infoBase is not SkillUnitsModificatorInfoBase info) return;
        ref var values = ref this.values;
        values.halos.Add(info.auraType);
        if (info.useScale) values.scaleFactor = info.scale.Eval(values.scaleFactor, battle.random);
    }

    public void RemoveModificator(ModificatorBase effect) { }

    /// <summary>The unit stands still, and everybody sees it.</summary>
    internal void Freeze(float duration, SkillEffectInfo.EffectType halo)
    {
        ref var values = ref this.values;
        values.invisibleTimer = 0;
        values.freezeTimer = duration;
        values.freezeHaloType = halo;
        values.halos.Add(halo);
    }
}
