using KX;
using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A storm swallows units. When it is over they stand somewhere on the ways that it has covered, and go on from there. Some enemies
/// forget for whom they were fighting.
/// </summary>
public sealed partial class UnitsSandStorm : SkillUnitsModificatorInfoBase, IUnitHolder, IModifiableEffectChance
{
    /// <summary>Seconds in which a unit vanishes, and in which it comes to sight again just before the end.</summary>
    [Divisor] public float fadeDuration = 0.3f;

    // Where they come out, on the part of a way that lies in the storm: 0 is its beginning, 1 its end.
    public float minFromDistance = 0.1f;
    public float maxFromDistance = 0.9f;

    /// <summary>Many units run on.</summary>
    public SoundId runninUnitsSFX;

    /// <summary>Of an enemy to belong to nobody from then on, from 0 to 1.</summary>
    public float effectChance;

    float IModifiableEffectChance.effectChance { get => effectChance; set => effectChance = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public float HandleUnit(Unit unit, float speed, float deltaTime)
    {
        ref var hold = ref unit.values.hold;
        if (hold.timer > 0) hold.timer -= deltaTime;
        else if (hold.stage == (byte)Stage.Released) hold = default;
        return 0;
    }

    public float CalculateAlpha(in Unit.Values unit)
    {
        var hidden = 1 - Arithmetic.Clamp01(unit.hold.timer / fadeDuration);
        return unit.hold.stage == (byte)Stage.Released ? hidden : 1 - hidden;
    }

    private enum Stage : byte
    {
        Swallowed,
        Released,
    }
}
