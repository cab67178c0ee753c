using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units come to the building as long as the skill lasts, one after the other.</summary>
public sealed class PointsLanding : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    public float addUnitsPerSecond = 10;
    public LimitType limitType;

    /// <summary>The number that is enough for <see cref="LimitType.LimitManual"/>.</summary>
    public int manualLimit;

    float IModifiableUnitsCount.effectUnitsCount { get => addUnitsPerSecond; set => addUnitsPerSecond = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>What keeps more units from coming.</summary>
    public enum LimitType
    {
        None,

        /// <summary>A number that the skill names is inside.</summary>
        LimitManual,

        /// <summary>The building is full.</summary>
        LimitByMaxValue,

        /// <summary>Whoever has cast the effect has as large an army as they can feed.</summary>
        LimitByOverallValue,
    }

    public sealed class Modificator(PointsLanding info) : PointsModificatorBase(info)
    {
        protected override void OnTick(float deltaTime)
        {
            var count = info.addUnitsPerSecond * deltaTime;
            foreach (var point in garrisons)
                if (!IsEnough(point, count)) point.garrison.Add(count);
        }

        private bool IsEnough(PointInfo point, float count) => info.limitType switch
        {
            LimitType.LimitManual => point.garrison.value >= info.manualLimit,
            LimitType.LimitByMaxValue => point.garrison.value >= point.garrison.maxValue,
            LimitType.LimitByOverallValue => owner.values.army.currentUnitsCount + count >= owner.army.GetUnitsMaxCount(),
            _ => false,
        };
    }
}
