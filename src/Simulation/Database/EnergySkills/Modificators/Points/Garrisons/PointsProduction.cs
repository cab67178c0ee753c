using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes how fast villages produce units.</summary>
public sealed class PointsProductionSpeedCoefficient : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>The change of the production speed, in percent of the normal speed.</summary>
    public int value;

    float IModifiableEffectForce.effectForce { get => value / 100f; set => this.value = (int)MathF.Floor(value * 100); }

    /// <summary>The total change of a building's production speed by effects of this type, in percent.</summary>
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

/// <summary>The units that the caster's villages produce appear in a single building.</summary>
public sealed class PointsRedirectProduction : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How many units per second still appear in each of the other villages.</summary>
    public float addUnitsPerSecond;

    float IModifiableEffectForce.effectForce { get => addUnitsPerSecond; set => addUnitsPerSecond = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRedirectProduction info) : PointsModificatorBase(info)
    {
        /// <summary>The effect that redirects a player's new units: the latest if there are several, null if there is none.</summary>
        public static Modificator? FindFor(Player player)
            => player.battle.skills.links.GetEffectsOn<Modificator>(isPlayer: true, player.index).LastOrDefault();

        protected override void Apply(PointInfo point) => owner.AddModificator(this);

        /// <returns>The number of units that still appear in <paramref name="from"/>.</returns>
        internal float Redirect(PointInfo from, float made, float deltaTime)
        {
            if (points.FirstOrDefault() is not { } target || target == from) return made;
            target.houseModule.AddUnits(made);
            return info.addUnitsPerSecond * deltaTime;
        }
    }
}

/// <summary>Has no effect on the match. It only shows its visual effects at buildings.</summary>
public sealed class PointsIncreaseProduction : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    private sealed class Modificator(PointsIncreaseProduction info) : PointsModificatorBase(info);
}
