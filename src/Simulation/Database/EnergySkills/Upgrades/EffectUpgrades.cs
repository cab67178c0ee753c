using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills;

// Upgrades of certain effects. Each upgrade changes the effects that implement its interface.

public interface IModifiableUnitsCount { float effectUnitsCount { get; set; } }

public sealed class SkillUnitsCount()
    : SkillDataModificatorSimple<IModifiableUnitsCount>((effect, change) => effect.effectUnitsCount = change(effect.effectUnitsCount));

/// <summary>
/// Changes the same number as <see cref="SkillUnitsCount"/>, for effects where it is a percentage. Cards use different texts for the two.
/// </summary>
public sealed class SkillUnitsPercent()
    : SkillDataModificatorSimple<IModifiableUnitsCount>((effect, change) => effect.effectUnitsCount = change(effect.effectUnitsCount));

/// <summary>An effect with a chance from 0 to 1.</summary>
public interface IModifiableEffectChance { float effectChance { get; set; } }

public sealed class SkillChance()
    : SkillDataModificatorSimple<IModifiableEffectChance>((effect, change) => effect.effectChance = change(effect.effectChance));

/// <summary>An effect with a share or a chance from 0 to 1, such as the share of a garrison that it kills.</summary>
public interface IModifiableEffectProportion { float effectProportion { get; set; } }

public sealed class SkillEffectProportion()
    : SkillDataModificatorSimple<IModifiableEffectProportion>((effect, change) => effect.effectProportion = change(effect.effectProportion));

public interface IModifiableEffectRange
{
    float effectRange { get; set; }

    /// <summary>How many places have this range, for example one for each mine.</summary>
    int placesCount => 1;
}

public sealed class SkillEffectRange()
    : SkillDataModificatorSimple<IModifiableEffectRange>((effect, change) => effect.effectRange = change(effect.effectRange));

/// <summary>The factor for how far the effect throws the units that it kills.</summary>
public interface IModifiableEffectRangeMultiplier { float effectRangeMultiplier { get; set; } }

public sealed class SkillEffectRangeMultiplier()
    : SkillDataModificatorSimple<IModifiableEffectRangeMultiplier>((effect, change)
        => effect.effectRangeMultiplier = change(effect.effectRangeMultiplier))
{
    public override bool isNumber => false; // cards don't show this number, since players see the effect in the match
    public override bool isLook => true;
}

public interface IModifiableItemsCount { float itemsCount { get; set; } }

public sealed class SkillItemsCount()
    : SkillDataModificatorSimple<IModifiableItemsCount>((effect, change) => effect.itemsCount = change(effect.itemsCount));

public interface IModifiableItemLevel { int itemLevel { get; set; } }

public sealed class SkillItemLevel()
    : SkillDataModificatorSimple<IModifiableItemLevel>((effect, change) => effect.itemLevel = (int)change(effect.itemLevel));

public sealed class SkillItemTargetLevel()
    : SkillDataModificatorSimple<IModifiableValue<SkillItemTargetLevel>>((effect, change) => effect.value = change(effect.value));

public interface IModifiableUnitsSpeed { float unitsEffectSpeed { get; set; } }

public sealed class SkillUnitsSpeed()
    : SkillDataModificatorSimple<IModifiableUnitsSpeed>((effect, change) => effect.unitsEffectSpeed = change(effect.unitsEffectSpeed));

public interface IModifiableUnitsSpeedInArea { float unitsEffectSpeed { get; set; } }

public sealed class SkillUnitsSpeedInArea()
    : SkillDataModificatorSimple<IModifiableUnitsSpeedInArea>((effect, change) => effect.unitsEffectSpeed = change(effect.unitsEffectSpeed));

/// <summary>A value that only the upgrade TUpgrade changes.</summary>
public interface IModifiableValue<TUpgrade> { float value { get; set; } }

public sealed class SkillAppearDuration()
    : SkillDataModificatorSimple<IModifiableValue<SkillAppearDuration>>((effect, change) => effect.value = change(effect.value));

public sealed class SkillDamage()
    : SkillDataModificatorSimple<IModifiableValue<SkillDamage>>((effect, change) => effect.value = change(effect.value));

public interface IModifiableDefences { DefenceMod[] defenceMods { set; } }

public sealed class SkillDefences()
    : SkillDataModificatorSetting<IModifiableDefences, DefenceMod[]>((effect, value) => effect.defenceMods = value);

public interface IModifiableUnitsAmounts { PointsAverageUnits.UnitsAmountMod[] unitsAmountsMods { set; } }

public sealed class SkillUnitsAmounts()
    : SkillDataModificatorSetting<IModifiableUnitsAmounts, PointsAverageUnits.UnitsAmountMod[]>((effect, value) => effect.unitsAmountsMods = value);

public interface IModifiableGroupGiveMorale { bool groupGivesMorale { set; } }

public sealed class SkillGroupGiveMorale()
    : SkillDataModificatorSetting<IModifiableGroupGiveMorale, bool>((effect, value) => effect.groupGivesMorale = value);

public interface IModifiableUnitSpawnScale { float unitScale { get; set; } }

public sealed class SkillUnitSpawnScale()
    : SkillDataModificatorSetting<IModifiableUnitSpawnScale, float>((effect, value) => effect.unitScale = value)
{
    public override bool isLook => true;
}

public interface IModifiableSoulsSpeed { UnitsGoHome.SoulsSpeedMod[] speedMods { set; } }

public sealed class SkillSoulsSpeed()
    : SkillDataModificatorSetting<IModifiableSoulsSpeed, UnitsGoHome.SoulsSpeedMod[]>((effect, value) => effect.speedMods = value);

/// <summary>A list of shares from 0 to 1: the first one is for the effect's first target, the second one for the next target, and so on.</summary>
public interface IModifiableEffectProportionList { float[] proportions { set; } }

public sealed class SkillEffectProportionList()
    : SkillDataModificatorSetting<IModifiableEffectProportionList, float[]>((effect, value) => effect.proportions = value);

public interface IModifiableEffectPositions { Vector2[] modifiablePositions { set; } }

public sealed class SkillEffectPositions()
    : SkillDataModificatorSetting<IModifiableEffectPositions, Vector2[]>((effect, value) => effect.modifiablePositions = value);

/// <summary>The owners of the targets that the effect chooses by itself.</summary>
public interface IModifiableOwnerFilter { PlayersModule.PlayersFilter ownerFilter { set; } }

public sealed class SkillModOwnerFilter()
    : SkillDataModificatorSetting<IModifiableOwnerFilter, PlayersModule.PlayersFilter>((effect, value) => effect.ownerFilter = value);

/// <summary>The units that the effect's wave kills.</summary>
public interface IModifiableWaveFilter { SkillUnitsFilter? waveFilter { get; } }

public sealed class SkillWaveFilter()
    : SkillDataModificatorSetting<IModifiableWaveFilter, PlayersModule.PlayersFilter>((effect, value) => effect.waveFilter?.ownerFilter = value);

/// <summary>A switch that has a different meaning for each effect.</summary>
public interface IModifiableCustomFlag { bool useCustom { set; } }

public sealed class SkillCustomFlag()
    : SkillDataModificatorSetting<IModifiableCustomFlag, bool>((effect, value) => effect.useCustom = value);

public interface IModifiableRageMod { UnitsRage.RageMod[] rageMods { set; } }

public sealed class SkillRageMods()
    : SkillDataModificatorSetting<IModifiableRageMod, UnitsRage.RageMod[]>((effect, value) => effect.rageMods = value);

public interface IModifiableIgnoreBattleCoefficients
{
    bool ignoreBattleCoefficients { set; }
    SkillEffectInfo.EffectType auraType { set; }
}

public sealed class SkillIgnoreBattleCoefficients : SkillPartModificator<IModifiableIgnoreBattleCoefficients>
{
    public bool ignoreBattleCoefficients;
    public SkillEffectInfo.EffectType auraType;

    protected override void Change(IModifiableIgnoreBattleCoefficients part)
        => (part.ignoreBattleCoefficients, part.auraType) = (ignoreBattleCoefficients, auraType);
}

public interface IModifiableHypnoseUnits
{
    bool isIllegible { set; }
    SkillEffectInfo.EffectType auraType { set; }
    bool captureUnit { set; }
}

public sealed class SkillHypnoseUnits : SkillPartModificator<IModifiableHypnoseUnits>
{
    public bool isIllegible;
    public SkillEffectInfo.EffectType auraType;
    public bool captureUnit;

    protected override void Change(IModifiableHypnoseUnits part)
        => (part.isIllegible, part.auraType, part.captureUnit) = (isIllegible, auraType, captureUnit);
}

public interface IModifiableSkillSuddenlyShortWay { bool suddenlyOpenTeleport { set; } }

public sealed class SkillSuddenlyShortWay()
    : SkillDataModificatorSetting<IModifiableSkillSuddenlyShortWay, bool>((effect, value) => effect.suddenlyOpenTeleport = value);

// Upgrades of all effects.

public sealed class SkillActivationDelay()
    : SkillDataModificatorSimple<SkillModificatorInfoBase>((effect, change)
        => effect.additionalActivationDelay = change(effect.additionalActivationDelay));

public sealed class SkillGrassBurn()
    : SkillDataModificatorSetting<SkillModificatorInfoBase, float>((effect, value) => effect.grassBurnRadiusOnUse = value);

public sealed class SkillModificatorChance()
    : SkillDataModificatorSetting<SkillModificatorInfoBase, float>((effect, value) => (effect.chance, effect.chanceValue) = (true, value));
