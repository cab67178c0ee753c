using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A whirlwind runs around the place of the cast, in ever wider rounds. It takes everybody with it whom it meets, and pulls people out of
/// the buildings that it passes. Its own filter says how wide it is itself, or else that of the skill. Unlike fire it leaves grass and snow as they
/// are, if its record doesn't say otherwise.
/// </summary>
public sealed class UnitsTornado : SkillUnitsModificatorInfoBase, IModifiableUnitsCount, IModifiableEffectRange
{
    /// <summary>The width and the height of the widest round.</summary>
    public Vector2 ellipseSize;

    /// <summary>How fast the whirlwind runs around, in degrees a second.</summary>
    public float angularSpeed;

    /// <summary>Seconds until the rounds are at their widest; 0 for at once.</summary>
    public float expandEllipseDuration;

    /// <summary>The number of dead with which the whirlwind is over; below 0 any number.</summary>
    public int maximumUnitsToKill;

    /// <summary>How many the whirlwind pulls out of each building that it passes, in a second.</summary>
    public float killUnitsPerSecond;

    /// <summary>The buildings, if any.</summary>
    public SkillPointsFilter? houseFilter;

    float IModifiableUnitsCount.effectUnitsCount { get => maximumUnitsToKill; set => maximumUnitsToKill = (int)value; }
    float IModifiableEffectRange.effectRange { get => houseFilter?.inRange ?? 0; set => houseFilter?.inRange = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsTornado info) : UnitsModificatorBase(info)
    {
        /// <summary>Only the whirlwind itself takes units: nobody dies merely for standing where it was called.</summary>
        protected override bool actsOnArea => true;

        private int left => info.maximumUnitsToKill < 0 ? int.MaxValue : info.maximumUnitsToKill - Memory<Whirl>().killed;

        public override Vector2? FindMovingPlace(float tickProgress)
        {
            ref var whirl = ref Memory<Whirl>();
            return FindPlace(Arithmetic.Lerp(whirl.previousTime, whirl.time, tickProgress));
        }

        protected override void OnTick(float deltaTime)
        {
            ref var whirl = ref Memory<Whirl>();
            (whirl.previousTime, whirl.time) = (whirl.time, whirl.time + deltaTime);
            var place = FindPlace(whirl.time);
            whirl.killed += this.KillUnits(info.activeExecuteFilter ?? skillElement.element.filter, place, limit: left);
            whirl.houseTimer -= deltaTime;
            if (whirl.houseTimer <= 0 && info.killUnitsPerSecond > 0) PullOut(place);
            if (left <= 0) skillElement.Deactivate();
        }

        /// <summary>Pulls one out of each building.</summary>
        private void PullOut(Vector2 place)
        {
            ref var whirl = ref Memory<Whirl>();
            whirl.houseTimer += 1 / info.killUnitsPerSecond;
            foreach (var target in info.houseFilter?.GetObjects(skillElement.cast with { position = place }) ?? [])
                if (left > 0 && target is PointInfo point) whirl.killed += point.garrison.KillBySkill(owner, info, 1);
        }

        private Vector2 FindPlace(float time)
        {
            var angle = info.angularSpeed * time / 360 * MathF.Tau;
            var growth = info.expandEllipseDuration > 0 ? Arithmetic.Clamp01(time / info.expandEllipseDuration) : 1;
            return skillElement.position
                + new Vector2(info.ellipseSize.x * Arithmetic.Cos(angle), info.ellipseSize.y * Arithmetic.Sin(angle)) * (growth / 2);
        }

        private struct Whirl
        {
            /// <summary>Seconds since the whirlwind began, and the same a tick ago.</summary>
            public float time;
            public float previousTime;
            public int killed;

            /// <summary>Seconds until the whirlwind pulls the next ones out of buildings.</summary>
            public float houseTimer;
        }
    }
}
