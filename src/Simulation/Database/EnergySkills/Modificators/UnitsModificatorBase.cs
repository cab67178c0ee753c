using VL2.Database.Skills;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The data of an effect on units.</summary>
public abstract class SkillUnitsModificatorInfoBase : SkillModificatorInfoBase
{
    /// <summary>Whether the effect changes the displayed size of the units.</summary>
    public bool useScale;
    public FloatValue scale = new();

    /// <summary>The glow of units on which the effect acts.</summary>
    public SkillEffectInfo.EffectType auraType;
}

/// <summary>
/// An effect on the units that the skill finds. Most subclasses override one of the two Apply methods: one changes each unit once, the other is
/// called in every tick for the units in the area.
/// </summary>
public abstract class UnitsModificatorBase(SkillUnitsModificatorInfoBase info) : ModificatorBase(info)
{
    /// <summary>The result of the last search for targets. The list is reused for each search.</summary>
    private readonly List<IModifiable> found = [];

    /// <summary>Whether <see cref="Apply(Unit, float)"/> is called for the units in the area.</summary>
    protected virtual bool actsOnArea => false;

    /// <summary>The most units for which <see cref="Apply(Unit)"/> is called.</summary>
    protected virtual int maxCount => int.MaxValue;

    public override bool Use()
    {
        if (!base.Use() || !FindUnits()) return false;
        var left = maxCount;
        foreach (var target in found)
        {
            if (target is not Unit unit || !CanApply(unit) || left-- <= 0) continue;
            if (info.useScale) unit.values.scaleFactor = info.scale.Eval(unit.values.scaleFactor, battle.random);
            if (!actsOnArea) unit.values.halos.Add(info.auraType);
            Apply(unit);
        }
        return true;
    }

    /// <summary>The buildings that the effect helps at this moment, in addition to the units.</summary>
    public virtual IReadOnlyList<IModifiable> FindPoints() => [];

    protected virtual bool CanApply(Unit unit) => true;

    /// <summary>Called once for each unit, when the effect is applied.</summary>
    protected virtual void Apply(Unit unit) { }

    /// <summary>Called in every tick for each unit in the area.</summary>
    protected virtual void Apply(Unit unit, float deltaTime) { }

    protected override void OnTick(float deltaTime)
    {
        if (!actsOnArea || !FindUnits()) return;
        foreach (var target in found)
        {
            if (target is not Unit unit) continue;
            unit.values.halos.AddNear(info.auraType);
            Apply(unit, deltaTime);
        }
    }

    private bool FindUnits() => info.Find(found, skillElement.element, skillElement.cast);

    /// <summary>Records for computer players that the skill has helped or harmed the unit. Only lasting effects need to call this.</summary>
    protected void ApplySkillCounter(Unit unit) => unit.values.positiveSkillsCount += skillElement.skillItem.skillData.affectType switch
    {
        AffectType.Positive => 1,
        AffectType.Negative => -1,
        _ => 0,
    };
}
