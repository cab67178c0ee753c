using VL2.Database.Skills;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect on units, as the data describes it.</summary>
public abstract class SkillUnitsModificatorInfoBase : SkillModificatorInfoBase
{
    /// <summary>Changes how large the units look.</summary>
    public bool useScale;
    public FloatValue scale = new();

    /// <summary>The glow of units on which the effect acts.</summary>
    public SkillEffectInfo.EffectType auraType;
}

/// <summary>
/// An effect on the units that the skill finds. What it does to them stands in their own records, so most have only one of the two
/// methods below: one for what is done once, the other for what lasts as long as a unit stays in the area. The glow lasts as long.
/// </summary>
public abstract class UnitsModificatorBase(SkillUnitsModificatorInfoBase info) : ModificatorBase(info)
{
    /// <summary>Those who were found last. The list is used again for each search.</summary>
    private readonly List<IModifiable> found = [];

    /// <summary>Whether <see cref="Apply(Unit, float)"/> has something to do.</summary>
    protected virtual bool actsOnArea => false;

    /// <summary>The most units of which the effect takes hold at once.</summary>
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

    /// <summary>The buildings that the effect helps beside the units, at this moment.</summary>
    public virtual IReadOnlyList<IModifiable> FindPoints() => [];

    /// <summary>Whether the effect does anything to such a unit when it takes hold.</summary>
    protected virtual bool CanApply(Unit unit) => true;

    /// <summary>Once, when the effect takes hold.</summary>
    protected virtual void Apply(Unit unit) { }

    /// <summary>Acts on a unit in every tick in which it is in the area.</summary>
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

    /// <summary>Lets computer players see whether skills have helped the unit or harmed it. Skills that pass need not be counted.</summary>
    protected void ApplySkillCounter(Unit unit) => unit.values.positiveSkillsCount += skillElement.skillItem.skillData.affectType switch
    {
        AffectType.Positive => 1,
        AffectType.Negative => -1,
        _ => 0,
    };
}
