using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A whirlwind circles around the place of the cast in growing ellipses, and kills units on its way, even in buildings.</summary>
public sealed class UnitsTornado : SkillUnitsModificatorInfoBase, IModifiableUnitsCount, IModifiableEffectRange
{
    /// <summary>The width and the height of the largest ellipse.</summary>
    public Vector2 ellipseSize;

    /// <summary>The angular speed, in degrees per second.</summary>
    public float angularSpeed;

    /// <summary>Seconds until the ellipse has its full size; 0 for at once.</summary>
    public float expandEllipseDuration;

    /// <summary>The number of kills after which the whirlwind ends; below 0 for no limit.</summary>
    public int maximumUnitsToKill;

    /// <summary>How many units per second the whirlwind kills in each building that it passes.</summary>
    public float killUnitsPerSecond;

    /// <summary>The buildings in which the whirlwind kills units; null for none.</summary>
    public SkillPointsFilter? houseFilter;

    float IModifiableUnitsCount.effectUnitsCount { get => maximumUnitsToKill; set => maximumUnitsToKill = (int)value; }
    float IModifiableEffectRange.effectRange { get => houseFilter?.inRange ?? 0; set => houseFilter?.inRange = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsTornado info) : UnitsModificatorBase(info)
    {
        /// <summary>Keeps the units around the place of the cast from glowing, since only the whirlwind itself acts on units.</summary>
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

        /// <summary>Kills one unit in each building that the whirlwind passes.</summary>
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
            /// <summary>Seconds since the whirlwind began, and the same value one tick ago.</summary>
            public float time;
            public float previousTime;
            public int killed;

            /// <summary>Seconds until the whirlwind next kills units in buildings.</summary>
            public float houseTimer;
        }
    }
}
