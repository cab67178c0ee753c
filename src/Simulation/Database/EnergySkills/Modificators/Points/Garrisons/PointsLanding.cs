using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Gradually adds units to a building.</summary>
public sealed class PointsLanding : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    public float addUnitsPerSecond = 10;
    public LimitType limitType;

    /// <summary>The number of units for <see cref="LimitType.LimitManual"/>.</summary>
    public int manualLimit;

    float IModifiableUnitsCount.effectUnitsCount { get => addUnitsPerSecond; set => addUnitsPerSecond = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>When no more units are added.</summary>
    public enum LimitType
    {
        None,

        /// <summary>The building contains <see cref="manualLimit"/> units.</summary>
        LimitManual,

        /// <summary>The building is full.</summary>
        LimitByMaxValue,

        /// <summary>The caster's army has reached its maximum.</summary>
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
