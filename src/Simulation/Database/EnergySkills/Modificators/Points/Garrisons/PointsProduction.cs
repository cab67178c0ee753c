using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes how fast villages produce units.</summary>
public sealed class PointsProductionSpeedCoefficient : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How much faster villages produce units, in percent; at -100 they produce none.</summary>
    public int value;

    float IModifiableEffectForce.effectForce { get => value / 100f; set => this.value = (int)MathF.Floor(value * 100); }

    /// <summary>The sum of all such effects on a building, in percent.</summary>
    public static int FindFor(PointInfo point) => point.modificators.OfType<Modificator>().Sum(effect => effect.percent);

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsProductionSpeedCoefficient info) : PointsModificatorBase(info)
    {
        public int percent => info.value;

        protected override void Apply(PointInfo point) => point.houseModule.values.productionSpeedCoefficient += percent;

        protected override void Undo(PointInfo point) => point.houseModule.values.productionSpeedCoefficient -= percent;
    }
}

/// <summary>Lowers the number of units at which a village stops producing more.</summary>
public sealed class PointsProductionLimit : SkillPointModificatorInfoBase
{
    public int maxUnitProductionLimit = 30;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsProductionLimit info) : PointsModificatorBase(info)
    {
        public override int productionLimit => info.maxUnitProductionLimit;
    }
}

/// <summary>All units that the villages of a player produce appear in a single building.</summary>
public sealed class PointsRedirectProduction : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How many units per second each of the other villages still produces for itself.</summary>
    public float addUnitsPerSecond;

    float IModifiableEffectForce.effectForce { get => addUnitsPerSecond; set => addUnitsPerSecond = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRedirectProduction info) : PointsModificatorBase(info)
    {
        /// <summary>The effect that redirects a player's new units: the latest if there are several, null if there is none.</summary>
        public static Modificator? FindFor(Player player)
            => player.battle.skills.links.GetEffectsOn<Modificator>(isPlayer: true, player.index).LastOrDefault();

        protected override void Apply(PointInfo point) => owner.AddModificator(this);

        /// <returns>How many units stay where they were produced.</returns>
        internal float Redirect(PointInfo from, float made, float deltaTime)
        {
            if (points.FirstOrDefault() is not { } target || target == from) return made;
            target.houseModule.AddUnits(made);
            return info.addUnitsPerSecond * deltaTime;
        }
    }
}

/// <summary>Changes nothing. It only adds its look to buildings, next to effects that change their production.</summary>
public sealed class PointsIncreaseProduction : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    private sealed class Modificator(PointsIncreaseProduction info) : PointsModificatorBase(info);
}
