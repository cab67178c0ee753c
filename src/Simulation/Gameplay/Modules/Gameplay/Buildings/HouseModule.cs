using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The production of units in the building.</summary>
public sealed class HouseModule : PointInfo.Module
{
    public HouseModule(PointInfo point) : base(point) => values.productionSpeedCoefficient = 100;

    public ref Values values => ref point.state.houseValues;

    /// <summary>The garrison size at which production stops, before changes by skills and special rules.</summary>
    public int maxProductionValue
    {
        get
        {
            var maxValueNeutral = point.garrison.values.maxValueNeutral;
            if (point.owner.info.isNeutral && maxValueNeutral >= 0) return maxValueNeutral;
            return (int)MathF.Ceiling(battle.parameters.buildings.productionLimitMultiplier * point.garrison.maxValue);
        }
    }

    /// <summary>Whether the garrison has reached its production limit, regardless of the limit of the army.</summary>
    public bool isFull
    {
        get
        {
            var limit = maxProductionValue;
            // The loop allocates a list, so it is skipped unless an effect limits the production.
            if (point.HasEffect(effect => effect.productionLimit < int.MaxValue))
                foreach (var effect in point.modificators) limit = int.Min(limit, effect.productionLimit);
            return point.garrison.share >= point.owner.customRules.buildings.GetProductionLimit(limit, point);
        }
    }

    /// <summary>The number of units produced per second, as long as there is room for them.</summary>
    public float unitsPerSecond => point.parameters.increaseTime > 0 ? GetIncreaseRate() / point.parameters.increaseTime : 0;

    public override void OnOwnerChanged(Player oldOwner, Player newOwner) => values.producedUnits = 0;

    public override void AdvanceTick(float deltaTime)
    {
        var made = GetProduction(deltaTime);
        if (made > 0 && PointsRedirectProduction.Modificator.FindFor(point.owner) is { } redirect) made = redirect.Redirect(point, made, deltaTime);
        if (made > 0) AddUnits(made);
    }

    /// <summary>The number of units produced in each <see cref="VL2.Database.BuildingParametersInfo.increaseTime"/>.</summary>
    public float GetIncreaseRate()
    {
        var owner = point.owner;
        var speed = float.Max(values.productionSpeedCoefficient / 100f, 0);
        var rate = owner.army.GetIncreaseRate() * speed * battle.parameters.buildings.productionSpeedMultiplier;
        if (!battle.multiscreen.IsPointInsideScreen(owner, point)) rate = 0;
        return owner.customRules.buildings.GetProductionFactor(rate, point);
    }

    public bool CanIncreaseCount()
    {
        if (point.shutdown.isDisabled || point.isInvulnerable) return false;
        ref var upgrade = ref point.upgradeData;
        if (upgrade.upgrading && battle.buildings[upgrade.upgradeResult]!.parameters!.increaseTime <= 0) return false;
        return !isFull;
    }

    /// <summary>Adds new units to the garrison, produced by this building or redirected from another one by a skill.</summary>
    internal void AddUnits(float count)
    {
        var owner = point.owner;
        var before = point.garrison.value;
        point.garrison.value = before + count;
        var wholeUnits = (int)point.garrison.value - (int)before;
        owner.army.AddUnits(wholeUnits);
        values.producedUnits += count;
        if (wholeUnits == 0) return;
        owner.stats.Add(PlayerStatistic.Key.UnitsProduceCount, wholeUnits);
        foreach (var effect in point.modificators) effect.OnUnitsProduced(point, wholeUnits);
    }

    /// <summary>The number of units produced in a tick, as far as the building and the army have room for them.</summary>
    private float GetProduction(float deltaTime)
    {
        var increaseTime = point.parameters.increaseTime;
        if (increaseTime <= 0 || !CanIncreaseCount()) return 0;
        var made = GetIncreaseRate() * (deltaTime / increaseTime);
        var owner = point.owner;
        if (owner.info.isNeutral) return float.Min(made, point.garrison.values.maxValueNeutral - point.garrison.value);
        var (army, limit) = (owner.values.army.currentUnitsCount, owner.army.GetUnitsMaxCount());
        return army + made > limit ? float.Max(limit - army, 0) : made;
    }

    public struct Values
    {
        /// <summary>The production speed in percent.</summary>
        public int productionSpeedCoefficient;

        /// <summary>The number of newly produced units added since the last change of owner.</summary>
        public float producedUnits;
    }
}
