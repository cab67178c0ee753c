using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Something sets out from the place of the cast, speeds up, runs over all in its way and brakes at its goal. The skill ends there.</summary>
public sealed class UnitsKillTrain : SkillUnitsModificatorInfoBase
{
    /// <summary>Its goal, from where it sets out.</summary>
    public Vector2 targetPosition;

    /// <summary>How large it is.</summary>
    public Vector2 size;
    public SoulEffect effectType;

    // In units of the map a second; the two others change it by so much in each second.
    public float speed;
    public float maxSpeed;
    public float acceleration;
    public float deceleration;

    /// <summary>So far from its start it speeds up.</summary>
    public float accelerationDistance;

    /// <summary>So far from its goal it brakes.</summary>
    public float decelerationDistance;

    /// <summary>So near its goal it has arrived.</summary>
    public float distanceToDeath = 0.01f;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsKillTrain info) : UnitsModificatorBase(info)
    {
        private readonly float length = info.targetPosition.magnitude;

        protected override bool actsOnArea => true;

        private Rect body
        {
            get
            {
                var corner = FindPlace(Memory<Run>().way) - info.size / 2;
                return new(corner.x, corner.y, info.size.x, info.size.y);
            }
        }

        public override Vector2? FindMovingPlace(float tickProgress)
        {
            ref var run = ref Memory<Run>();
            return FindPlace(Arithmetic.Lerp(run.previousWay, run.way, tickProgress));
        }

        protected override void OnUsed() => Memory<Run>().speed = info.speed;

        protected override void OnTick(float deltaTime)
        {
            Drive(ref Memory<Run>(), deltaTime);
            base.OnTick(deltaTime);
            if (Memory<Run>().speed <= 0 || length - Memory<Run>().way <= info.distanceToDeath) skillElement.Deactivate();
        }

        protected override void Apply(Unit unit, float deltaTime)
        {
            if (body.Contains(unit.position)) unit.KillBySkill(owner, skillElement.position, info.effectType);
        }

        private void Drive(ref Run run, float deltaTime)
        {
            if (run.way <= info.accelerationDistance) run.speed = float.Min(run.speed + info.acceleration * deltaTime, info.maxSpeed);
            if (length - run.way <= info.decelerationDistance) run.speed = float.Max(run.speed - info.deceleration * deltaTime, 0);
            (run.previousWay, run.way) = (run.way, float.Min(run.way + run.speed * deltaTime, length));
        }

        private Vector2 FindPlace(float way) => skillElement.position + info.targetPosition.normalized * way;

        private struct Run
        {
            public float speed;

            /// <summary>So far it has come.</summary>
            public float way;
            public float previousWay;
        }
    }
}
