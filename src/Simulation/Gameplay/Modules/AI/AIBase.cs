using VL2.Database.AI;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Managers;

namespace VL2.Gameplay.Modules.AI;

/// <summary>The base class of all computer players: their view of the map, their estimates, and the time between two decisions.</summary>
public abstract class AIBase
{
    public readonly Module module;
    public readonly Player player;
    public readonly AI6MapState mapState;
    private readonly AISkillAssistant skillAssistant;
    private readonly DebutPlayer? debut;
    private readonly AISurrender surrender;

    /// <summary>The seconds until the next decision.</summary>
    protected float timeout;

    protected AIBase(Module module, Player player)
    {
        this.module = module;
        this.player = player;
        mapState = new(player);
        skillAssistant = new(this);
        surrender = new(player);
        var debuts = battle.map.bot.openings.GetDebutsBy(player.aiComplexityInfo?.complexity ?? AIComplexity.Any, player.info.color,
            battle.parameters.common.winMode);
        if (debuts.Length > 0) debut = new(player, debuts[(int)module.GetRandom(0, debuts.Length) % debuts.Length].actions);
    }

    protected bool isTimeToDecide => timeout <= 0;

    public Battle battle => player.battle;

    /// <summary>The orders that the map's script gives to this player.</summary>
    public ref ScriptedBotOrders orders => ref player.values.orders;

    protected List<PointInfo> points => battle.gameplay.points;

    /// <summary>Called once per tick, or once for several ticks. Refreshes the map state when it is time to decide.</summary>
    /// <returns>Whether the player may act.</returns>
    public virtual bool Update(float deltaTime)
    {
        if (battle.status != Battle.Status.Started || player.values.dead || orders.isDisabled || battle.tutorials.values.areBotsResting) return false;
        surrender.Update(deltaTime);
        debut?.Update();
        if (debut is { isPlaying: true }) return false;
        if (timeout <= 0) timeout = CalculateTimeout();
        timeout -= deltaTime;
        if (isTimeToDecide) mapState.Update();
        if (isTimeToDecide && battle.setup.startParameters.manualMorale) BuyBonus();
        if (player.aiComplexityInfo is { useSkills: true }) skillAssistant.Update(deltaTime);
        return true;
    }

    /// <summary>Describes the plans considered at the last decision, one per line, for debugging. Some computer players have none.</summary>
    public virtual IEnumerable<string> DescribePlans() => [];

    public bool CanMoveInBlizzard() => player.aiComplexityInfo?.canMoveInBlizzard == true;

    /// <summary>How many seconds the player waits before using a skill that is ready.</summary>
    public float GetSkillSlotAwaitDuration(int slot) => slot switch
    {
        0 => player.aiComplexityInfo?.skillSlotAwaitDuration1,
        1 => player.aiComplexityInfo?.skillSlotAwaitDuration2,
        2 => player.aiComplexityInfo?.skillSlotAwaitDuration3,
        3 => player.aiComplexityInfo?.skillSlotAwaitDuration4,
        4 => player.aiComplexityInfo?.skillSlotAwaitDuration5,
        _ => null,
    } ?? 0;

    /// <returns>The seconds between two decisions.</returns>
    protected virtual float CalculateTimeout() => module.GetRandom(1, 3);

    /// <summary>Buys the cheapest bonus, so that all of them rise evenly.</summary>
    private void BuyBonus()
    {
        var cheapest = ManualMoraleParameterType.Attack;
        for (var type = cheapest; type <= ManualMoraleParameterType.CritDamage; type++)
            if (player.manualMorale.GetManualMoraleCost(type) < player.manualMorale.GetManualMoraleCost(cheapest))
                cheapest = type;
        if (player.values.manualMorale.points >= player.manualMorale.GetManualMoraleCost(cheapest))
            player.UpgradeManualMorale(cheapest);
    }

    protected bool InAlliance(Player a, Player b) => battle.players.InAlliance(a, b);

    /// <summary>Counts the units on their way to attack a building, without groups that are still being sent out.</summary>
    /// <param name="source">The building from which the first of these groups comes; null if there are none.</param>
    internal int GetTargetCount(PointInfo target, out PointInfo? source)
    {
        var count = 0;
        source = null;
        foreach (var group in battle.units.groups)
        {
            if (!group.closed || group.toPoint != target || InAlliance(group.owner, target.owner)) continue;
            count += group.countWithoutDead;
            source ??= group.fromPoint;
        }
        return count;
    }

    /// <summary>Whether units are still leaving the building.</summary>
    public bool HasNotClosedGroupFrom(PointInfo source)
    {
        foreach (var group in battle.units.groups)
            if (!group.closed && !group.isFake && group.fromPoint == source) return true;
        return false;
    }

    /// <summary>Estimates how many units must be sent from one building to capture another; 0 if no route connects them.</summary>
    internal int GetNeedCount(PointInfo source, PointInfo target)
    {
        if (battle.routes.FindExpected(source, target) is not { } route) return 0;
        var length = route.spline.length;
        var needed = (length / module.maxDistance * 0.5f + 1) * CalculateNeedCount(source, target, route);
        return (int)MathF.Ceiling(GetGrowth(target, length / source.owner.strength.GetUnitsSpeed()) + needed);
    }

    /// <summary>A factor for how valuable the building is to computer players, as set by the map.</summary>
    public static float GetWorth(PointInfo point) => 1 + 0.5f * point.botPriority;

    /// <summary>Estimates how many units of a group will be lost to towers and a toad on a route.</summary>
    /// <param name="owner">The owner of the group.</param>
    public static int GetTowersDamageOnRoute(Route route, int count, Player owner)
    {
        var battle = owner.battle;
        var losses = battle.environment.toad?.EstimateLosses(count, route, owner.strength.GetUnitsSpeed()) ?? 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower && !battle.players.InAlliance(point.owner, owner))
                losses += point.towerModule.GetUnitsDamageForSpline(count, route, battle.parameters.units.rowsOffset, owner.strength.GetUnitsSpeed());
        return losses;
    }

    /// <summary>Estimates how many units of a group will be lost between two buildings; 0 if no route connects them.</summary>
    public static int GetTowersDamageOnRoute(PointInfo source, PointInfo target, int count, Player owner)
        => owner.battle.routes.FindExpected(source, target) is { } route ? GetTowersDamageOnRoute(route, count, owner) : 0;

    /// <summary>
    /// Estimates how many units are needed against the current garrison. The larger the defender's army is compared to the attacker's, the more units
    /// are needed.
    /// </summary>
    private float CalculateNeedCount(PointInfo source, PointInfo target, Route route)
    {
        var (attacker, defender) = (source.owner, target.owner);
        var needed = target.garrison.value * target.defence.GetFullDefenseCoefficient() / attacker.strength.GetAttackOn(target);
        needed += GetTowersDamageOnRoute(route, (int)needed, player);
        return defender.info.isNeutral ? needed
            : needed * defender.values.army.currentUnitsCount / int.Max(1, attacker.values.army.currentUnitsCount);
    }

    /// <summary>
    /// Estimates how many units the building will gain within this time. Buildings that produce no units are treated as if they produced one per
    /// second.
    /// </summary>
    private static float GetGrowth(PointInfo target, float seconds)
    {
        var interval = target.parameters.increaseTime;
        var room = target.garrison.maxValue - (int)target.garrison.value;
        var growth = seconds / (interval > 0 ? interval : 1);
        return room >= 0 ? float.Clamp(growth, 0, room) : growth;
    }
}

/// <summary>Replays an opening recorded on this map until it ends, or until the match has developed differently.</summary>
internal sealed class DebutPlayer(Player player, DebutAction[] actions)
{
    /// <summary>By how many seconds an action may be late before the opening is given up.</summary>
    private const float MaxDelay = 2;

    private int next;

    public bool isPlaying => next < actions.Length;

    public void Update()
    {
        var now = player.battle.time.GetBattleTime();
        if (isPlaying && actions[next].time < now - MaxDelay) next = actions.Length;
        while (isPlaying && actions[next].time <= now) Do(actions[next++]);
    }

    private void Do(DebutAction action)
    {
        var needed = Array.ConvertAll(action.needs, index => player.battle.gameplay.GetPointInfo(index));
        if (Array.TrueForAll(needed, point => point?.owner == player) && action.IsPossible(player))
            action.Do(player, [.. needed.OfType<PointInfo>()]);
        else next = actions.Length;
    }
}
