using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// A worm that lives underground. From time to time it comes out, crawls along a path and eats units. In between, it can release an army from its
/// hole.
/// </summary>
public sealed class Worm : BossBase
{
    private readonly WormArmy army;
    private readonly WormSlime slime;
    private readonly WormFright fright;

    public Worm(Module module, WormConfig config) : base(module)
    {
        this.config = config;
        info = config.wormInfo ?? module.battle.parameters.worm ?? new();
        ways = [.. from way in module.battle.map.environment.autoSkills.skillSplines
            where config.splines.Contains(way.skillType) && way.points.Count > 1
            select new SkillsSpline(way.points, way.loop)];
        body = new(this);
        army = new(this);
        slime = new(this);
        fright = new(this);
    }

    public WormConfig config { get; }

    public WormInfo info { get; }

    /// <summary>The paths along which the worm crawls.</summary>
    public SkillsSpline[] ways { get; }

    public WormBody body { get; }

    public Battle battle => module.battle;

    public ref Values values => ref module.values.worm;

    /// <summary>The position where the ground shakes before the worm comes up, or where its army climbs out.</summary>
    public Vector2 exit => values.isArmyNext ? values.army.position : body.start;

    public override void OnLoad()
    {
        fright.OnLoad();
        Enter(WormState.Underground, TakeFrom(config.undergroundCycles, ref values.dugDownCounter));
    }

    public override void AdvanceTick(float deltaTime)
    {
        slime.AdvanceTick(deltaTime);
        if (ways.Length == 0) return;
        ref var values = ref this.values;
        values.timer -= deltaTime;
        if (values.body.isOut) body.Advance(info.speed * values.currentState.GetSpeed(info) * deltaTime);
        if (values.currentState >= WormState.OnTheGroundNoUnits) Crawl(ref values, deltaTime);
        else if (values.currentState == WormState.SpawnArmy) WaitForArmy(ref values);
        else if (values is { timer: <= 0, body.isOut: false }) StartNextState(ref values);
    }

    /// <summary>Adds the positions where the worm will be a danger after this many seconds, with their ranges.</summary>
    internal void PredictPlaces(float time, List<(Vector2 place, float range)> places)
    {
        var crawls = values.currentState >= WormState.OnTheGroundNoUnits;
        if (!crawls && (values.currentState != WormState.AwaitingExit || values.isArmyNext)) return;
        var ahead = info.speed * (crawls ? time : float.Max(0, time - values.timer));
        body.PredictPlaces(ahead, info.traceWidth / 2, places);
    }

    /// <summary>Keeps the worm in its hole until all units of its army have climbed out.</summary>
    private void WaitForArmy(ref Values values)
    {
        if (!army.hasLeft) return;
        values.isArmyNext = false;
        DigIn();
    }

    /// <summary>Starts the next state. The ground shakes after each time underground, and then the worm emerges or releases an army.</summary>
    private void StartNextState(ref Values values)
    {
        if (values.currentState == WormState.Underground)
        {
            values.isArmyNext = values.isArmyNext && army.FindExit();
            if (!values.isArmyNext) body.ChooseWay();
            Enter(WormState.AwaitingExit, info.warningDuration);
        }
        else if (values.isArmyNext)
        {
            if (army.isOnItsWay) return; // waits until the previous army is gone
            army.Send((int)TakeFrom(config.spawnArmyCycles, ref values.spawnArmyCounter));
            fright.Begin(exit);
            Enter(WormState.SpawnArmy, 0);
        }
        else
        {
            body.ComeOut();
            fright.Begin(exit);
            values.isArmyNext = true;
            Enter(WormState.OnTheGroundNoUnits, TakeFrom(config.onTheGroundCycles, ref values.dugUpCounter));
        }
    }

    private void Crawl(ref Values values, float deltaTime)
    {
        var (hasEaten, seesSomebody) = body.Eat();
        slime.Leave(deltaTime);
        fright.Move();
        if (values.currentState == WormState.OnTheGroundPreparingToGoUnderground)
        {
            if (body.isHeadUnderground) DigIn();
            return;
        }
        values.currentState = values.currentState.FindNext(hasEaten, seesSomebody);
        if ((values.currentState != WormState.OnTheGroundNoUnits || values.timer > 0) && !body.isAtEnd) return;
        body.GoUnder();
        Enter(WormState.OnTheGroundPreparingToGoUnderground, 0);
    }

    private void DigIn()
    {
        fright.End();
        Enter(WormState.Underground, TakeFrom(config.undergroundCycles, ref values.dugDownCounter));
    }

    private void Enter(WormState state, float duration)
    {
        values.currentState = state;
        values.timer = duration;
        values.stateTick = (int)battle.tick;
    }

    /// <summary>
    /// Draws a random value from the next interval in the list. Depending on the list, the value is a duration in seconds or the size of an army.
    /// </summary>
    private float TakeFrom(WormConfig.Interval[] cycles, ref int counter)
    {
        var interval = cycles[counter++ % cycles.Length];
        return battle.random.GetFloat(interval.minValue, interval.maxValue);
    }

    public struct Values
    {
        public WormState currentState;

        /// <summary>Seconds planned for the rest of the stay underground, the warning or the crawl.</summary>
        public float timer;

        /// <summary>The tick in which the state last changed. Changes of the worm's mood while it crawls don't count.</summary>
        public int stateTick;

        /// <summary>The tick in which the worm last ate a unit.</summary>
        public int eatTick;

        /// <summary>Whether the worm plans to release an army next instead of crawling, or is releasing one now.</summary>
        public bool isArmyNext;

        // How often a value was drawn from each list of intervals.
        public int dugUpCounter;
        public int dugDownCounter;
        public int spawnArmyCounter;

        public WormBody.Values body;
        public WormArmy.Values army;
        public WormFright.Values fright;

        /// <summary>The pieces of the worm's slime, the oldest first.</summary>
        public StateList slime;

        /// <summary>The seconds until the worm leaves behind the next piece of slime.</summary>
        public float slimeTimer;
    }
}

public enum WormState : byte
{
    Underground,

    /// <summary>The ground shakes before the worm emerges or releases an army.</summary>
    AwaitingExit,

    /// <summary>The worm is in its hole while its army climbs out.</summary>
    SpawnArmy,
    OnTheGroundNoUnits,
    OnTheGroundCatchingUnits,
    OnTheGroundFullOfUnits,
    OnTheGroundPreparingToGoUnderground,
}

internal static class WormStateRules
{
    /// <summary>The next state of the worm while it crawls.</summary>
    public static WormState FindNext(this WormState state, bool hasEaten, bool seesSomebody)
        => hasEaten && state != WormState.OnTheGroundNoUnits ? WormState.OnTheGroundFullOfUnits
            : seesSomebody ? WormState.OnTheGroundCatchingUnits : WormState.OnTheGroundNoUnits;

    /// <summary>The factor for the worm's speed.</summary>
    public static float GetSpeed(this WormState state, WormInfo info) => state switch
    {
        WormState.OnTheGroundCatchingUnits => info.onTheGroundCatchingUnitsCoefficient,
        WormState.OnTheGroundFullOfUnits => info.onTheGroundFullOfUnitsCoefficient,
        WormState.Underground => info.undergroundCoefficient,
        _ => info.onTheGroundNoUnitsCoefficient,
    };
}
