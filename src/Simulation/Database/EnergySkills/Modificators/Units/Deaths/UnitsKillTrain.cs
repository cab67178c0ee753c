using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A train drives to its goal and kills the units in its way.</summary>
public sealed class UnitsKillTrain : SkillUnitsModificatorInfoBase, IModifiableCustomFlag
{
    /// <summary>The goal of the train, relative to its start.</summary>
    public Vector2 targetPosition;

    /// <summary>
    /// Whether the train starts at the caster's building nearest to the place of the cast, and follows a route. Then only the length of
    /// <see cref="targetPosition"/> counts, not its direction.
    /// </summary>
    public bool followsRoad;

    /// <summary>Whether the train turns round at its goal, once.</summary>
    public bool comesBack;
    public Vector2 size;
    public DeathCause effectType;

    // The initial and the highest speed, in map units per second, and how much the speed grows and drops in each second.
    public float speed;
    public float maxSpeed;
    public float acceleration;
    public float deceleration;

    /// <summary>The distance from its start over which the train accelerates.</summary>
    public float accelerationDistance;

    /// <summary>The distance from its goal at which the train brakes.</summary>
    public float decelerationDistance;

    /// <summary>The distance from its goal at which the train counts as arrived.</summary>
    public float distanceToDeath = 0.01f;

    bool IModifiableCustomFlag.useCustom { set => comesBack = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The route that the train would take if the player cast the skill at a place; null if it goes straight over the land.</summary>
    public RollingPath? FindPath(Player owner, Vector2 place)
    {
        var battle = owner.battle;
        return followsRoad && battle.gameplay.GetNearestPoint(place, maxRadius: -1, point => point.owner == owner) is { } start
            && battle.routes.FindPassing(start, place, out var direction) is { } route
            ? new(route, direction, float.Min(targetPosition.magnitude, route.spline.length)) : null;
    }

    /// <summary>Whether the train would run over a unit at a place.</summary>
    public bool Hits(RollingPath path, Vector2 place) => path.GetPlaces().Any(middle => Covers(middle, place));

    /// <param name="middle">The centre of the train.</param>
    private bool Covers(Vector2 middle, Vector2 place)
        => new Rect(middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y).Contains(place);

    public sealed class Modificator(UnitsKillTrain info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        public override Vector2? FindMovingPlace(float tickProgress)
            => values.isUsed ? Vector2.Lerp(Memory<Run>().previousPlace, Memory<Run>().place, tickProgress) : null;

        protected override void OnUsed()
        {
            ref var run = ref Memory<Run>();
            (run.speed, run.length, run.route) = (info.speed, info.targetPosition.magnitude, -1);
            if (info.FindPath(owner, skillElement.position) is { } path)
                (run.route, run.direction, run.length) = (path.route.index, path.direction ? 1 : 0, path.length);
            run.place = run.previousPlace = FindPlace(run);
        }

        protected override void OnTick(float deltaTime)
        {
            Drive(ref Memory<Run>(), deltaTime);
            base.OnTick(deltaTime);
            ref var run = ref Memory<Run>();
            if (run.speed > 0 && run.length - run.way > info.distanceToDeath) return;
            if (info.comesBack && run.isBack == 0) (run.isBack, run.way, run.speed) = (1, run.length - run.way, info.speed);
            else skillElement.Deactivate();
        }

        protected override void Apply(Unit unit, float deltaTime)
        {
            if (info.Covers(Memory<Run>().place, unit.position)) unit.KillBySkill(owner, info, skillElement.position, info.effectType);
        }

        private void Drive(ref Run run, float deltaTime)
        {
            if (run.way <= info.accelerationDistance) run.speed = float.Min(run.speed + info.acceleration * deltaTime, info.maxSpeed);
            if (run.length - run.way <= info.decelerationDistance) run.speed = float.Max(run.speed - info.deceleration * deltaTime, 0);
            run.way = float.Min(run.way + run.speed * deltaTime, run.length);
            (run.previousPlace, run.place) = (run.place, FindPlace(run));
        }

        private Vector2 FindPlace(in Run run)
        {
            var way = run.isBack != 0 ? run.length - run.way : run.way;
            return battle.routes.GetByIndex(run.route)?.spline.GetPosition(0, way, run.direction != 0)
                ?? skillElement.position + info.targetPosition.normalized * way;
        }

        private struct Run
        {
            public float speed;

            /// <summary>How far the train has come, and the length of its whole way.</summary>
            public float way;
            public float length;

            /// <summary>The index of the train's route, or -1, and whether the train follows the route's own direction.</summary>
            public int route;
            public int direction;
            public int isBack;
            public Vector2 place;
            public Vector2 previousPlace;
        }
    }
}
