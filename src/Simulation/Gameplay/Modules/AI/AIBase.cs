using VL2.Database.AI;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Managers;

namespace VL2.Gameplay.Modules.AI;

/// <summary>What all computer players share: their eyes, how they judge what they see, and that they need time to think.</summary>
public abstract class AIBase
{
    public readonly Module module;
    public readonly Player player;
    public readonly AI6MapState mapState;
    private readonly AISkillAssistant skillAssistant;
    private readonly DebutPlayer? debut;
    private readonly AIDefeatCheck defeat;

    /// <summary>The seconds until the next decision.</summary>
    protected float timeout;

    protected AIBase(Module module, Player player)
    {
        this.module = module;
        this.player = player;
        mapState = new(player);
        skillAssistant = new(this);
        defeat = new(player);
        var debuts = battle.map.bot.openings.GetDebutsBy(player.aiComplexityInfo?.complexity ?? AIComplexity.Any, player.info.color,
            battle.parameters.common.winMode);
        if (debuts.Length > 0) debut = new(player, debuts[(int)module.GetRandom(0, debuts.Length) % debuts.Length].actions);
    }

    protected bool isTimeToDecide => timeout <= 0;

    public Battle battle => player.battle;

    /// <summary>What the script of the map tells the player.</summary>
    public ref BotOrders orders => ref player.values.orders;

    protected List<PointInfo> points => battle.gameplay.points;

    /// <summary>Called in each tick, or once for several. When it is time to decide, the picture of the board is fresh.</summary>
    /// <returns>Whether the player may act.</returns>
    public virtual bool Update(float deltaTime)
    {
        if (battle.status != Battle.Status.Started || player.values.dead || orders.isDisabled || battle.tutorials.values.areBotsResting) return false;
        defeat.Update(deltaTime);
        debut?.Update();
        if (debut is { isPlaying: true }) return false;
        if (timeout <= 0) timeout = CalculateTimeout();
        timeout -= deltaTime;
        if (isTimeToDecide) mapState.Update();
        if (isTimeToDecide && battle.setup.startParameters.manualMorale) BuyBonus();
        if (player.aiComplexityInfo is { useSkills: true }) skillAssistant.Update(deltaTime);
        return true;
    }

    /// <summary>
    /// A line for each thing that the player has thought of at its last decision, for those who work on its mind. Some think of nothing beforehand.
    /// </summary>
    public virtual IEnumerable<string> DescribePlans() => [];

    public bool CanMoveInBlizzard() => player.aiComplexityInfo?.canMoveInBlizzard == true;

    /// <summary>How many seconds the player leaves a skill alone that it could cast.</summary>
    public float GetSkillSlotAwaitDuration(int slot) => slot switch
    {
        0 => player.aiComplexityInfo?.skillSlotAwaitDuration1,
        1 => player.aiComplexityInfo?.skillSlotAwaitDuration2,
        2 => player.aiComplexityInfo?.skillSlotAwaitDuration3,
        3 => player.aiComplexityInfo?.skillSlotAwaitDuration4,
        4 => player.aiComplexityInfo?.skillSlotAwaitDuration5,
        _ => null,
    } ?? 0;

    /// <returns>The seconds from one decision to the next.</returns>
    protected virtual float CalculateTimeout() => module.GetRandom(1, 3);

    /// <summary>Buys the cheapest bonus, so that the army gets better at everything.</summary>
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

    /// <summary>Counts the enemies who are on their way to a building and have all set out.</summary>
    /// <param name="source">Where the first of them come from.</param>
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

    /// <summary>Units are still leaving the building.</summary>
    public bool HasNotClosedGroupFrom(PointInfo source)
    {
        foreach (var group in battle.units.groups)
            if (!group.closed && !group.isFake && group.fromPoint == source) return true;
        return false;
    }

    /// <summary>
    /// How many units it probably takes to capture a building from another one: more on a long way, where more can happen.
    /// </summary>
    internal int GetNeedCount(PointInfo source, PointInfo target)
    {
        if (battle.routes.FindExpected(source, target) is not { } route) return 0;
        var length = route.spline.length;
        var needed = (length / module.maxDistance * 0.5f + 1) * CalculateNeedCount(source, target, route);
        return (int)MathF.Ceiling(GetGrowth(target, length / source.owner.strength.GetUnitsSpeed()) + needed);
    }

    /// <summary>How many times as much a building is worth to all computer players as it looks, by the map's own hint.</summary>
    public static float GetWorth(PointInfo point) => 1 + 0.5f * point.botPriority;

    /// <summary>How many a group of some size will probably lose to the towers along its way, and to a toad.</summary>
    /// <param name="owner">Whose group it is.</param>
    public static int GetTowersDamageOnRoute(Route route, int count, Player owner)
    {
        var battle = owner.battle;
        var losses = battle.environment.toad?.EstimateLosses(count, route, owner.strength.GetUnitsSpeed()) ?? 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower && !battle.players.InAlliance(point.owner, owner))
                losses += point.towerModule.GetUnitsDamageForSpline(count, route, battle.parameters.units.rowsOffset, owner.strength.GetUnitsSpeed());
        return losses;
    }

    /// <summary>How many a group will probably lose on the way between two buildings. Where no way leads, nobody falls.</summary>
    public static int GetTowersDamageOnRoute(PointInfo source, PointInfo target, int count, Player owner)
        => owner.battle.routes.FindExpected(source, target) is { } route ? GetTowersDamageOnRoute(route, count, owner) : 0;

    /// <summary>
    /// How many units it takes against those who are there now. Whoever is weaker than the owner of the target needs more, since help will come.
    /// </summary>
    private float CalculateNeedCount(PointInfo source, PointInfo target, Route route)
    {
        var (attacker, defender) = (source.owner, target.owner);
        var needed = target.garrison.value * target.defence.GetFullDefenseCoefficient() / attacker.strength.GetAttackOn(target);
        needed += GetTowersDamageOnRoute(route, (int)needed, player);
        return defender.info.isNeutral ? needed
            : needed * defender.values.army.currentUnitsCount / int.Max(1, attacker.values.army.currentUnitsCount);
    }

    /// <summary>How many units the building will make in this time.</summary>
    private static float GetGrowth(PointInfo target, float seconds)
    {
        var interval = target.parameters.increaseTime;
        var room = target.garrison.maxValue - (int)target.garrison.value;
        var growth = seconds / (interval > 0 ? interval : 1);
        return room >= 0 ? float.Clamp(growth, 0, room) : growth;
    }
}

/// <summary>Lets a computer player begin as somebody has begun on this map before, until that is over or the board has become another one.</summary>
internal sealed class DebutPlayer(Player player, DebutAction[] actions)
{
    /// <summary>The most seconds by which an order may come late. Whoever had to rest longer finds another board.</summary>
    private const float MostDelay = 2;

    private int next;

    public bool isPlaying => next < actions.Length;

    public void Update()
    {
        var now = player.battle.time.GetBattleTime();
        if (isPlaying && actions[next].time < now - MostDelay) next = actions.Length;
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
