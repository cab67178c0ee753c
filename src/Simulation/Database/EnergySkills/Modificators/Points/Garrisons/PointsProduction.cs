using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Villages make units faster, or slower.</summary>
public sealed class PointsProductionSpeedCoefficient : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How much faster villages make units, in percent; at -100 nobody is made at all.</summary>
    public int value;

    float IModifiableEffectForce.effectForce { get => value / 100f; set => this.value = (int)MathF.Floor(value * 100); }

    /// <summary>What all skills on a building add together, in percent.</summary>
    public static int FindFor(PointInfo point) => point.modificators.OfType<Modificator>().Sum(effect => effect.percent);

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsProductionSpeedCoefficient info) : PointsModificatorBase(info)
    {
        public int percent => info.value;

        protected override void Apply(PointInfo point) => point.houseModule.values.productionSpeedCoefficient += percent;

        protected override void Undo(PointInfo point) => point.houseModule.values.productionSpeedCoefficient -= percent;
    }
}

/// <summary>A village makes no more units as soon as so many are inside.</summary>
public sealed class PointsProductionLimit : SkillPointModificatorInfoBase
{
    public int maxUnitProductionLimit = 30;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsProductionLimit info) : PointsModificatorBase(info)
    {
        public override int productionLimit => info.maxUnitProductionLimit;
    }
}

/// <summary>All units that the villages of a player make come to life in a single building.</summary>
public sealed class PointsRedirectProduction : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How many units each of the other villages makes for itself all the same, in a second.</summary>
    public float addUnitsPerSecond;

    float IModifiableEffectForce.effectForce { get => addUnitsPerSecond; set => addUnitsPerSecond = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRedirectProduction info) : PointsModificatorBase(info)
    {
        /// <summary>The effect that collects a player's units; of several the latest.</summary>
        public static Modificator? FindFor(Player player)
            => player.battle.skills.links.GetEffectsOn<Modificator>(isPlayer: true, player.index).LastOrDefault();

        protected override void Apply(PointInfo point) => owner.AddModificator(this);

        /// <returns>How many stay where they were made.</returns>
        internal float Redirect(PointInfo from, float made, float deltaTime)
        {
            if (points.FirstOrDefault() is not { } target || target == from) return made;
            target.houseModule.AddUnits(made);
            return info.addUnitsPerSecond * deltaTime;
        }
    }
}

/// <summary>Changes nothing: it shows its looks on buildings, beside effects that change what is made there.</summary>
public sealed class PointsIncreaseProduction : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    private sealed class Modificator(PointsIncreaseProduction info) : PointsModificatorBase(info);
}
