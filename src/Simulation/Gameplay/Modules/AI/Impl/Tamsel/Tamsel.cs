using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>
/// Plays simply but without a rest. It looks for the building that is easiest to get and sends units there from all that could take
/// something. When there is none, it helps its own buildings, and else it builds.
/// </summary>
public sealed class Tamsel : AIBase
{
    private const int FewestToSend = 3;

    private static readonly float[] shares = [0.25f, 0.5f, 0.75f];

    private readonly AITamselComplexityInfo complexity;
    private readonly TamselTargets targets;
    private readonly TamselBuilder builder;

    /// <summary>For each own building, how many units it lacks to be built on or to withstand an attack.</summary>
    private readonly int[] needUnitsToUpgrade;

    public Tamsel(Module module, Player player) : base(module, player)
    {
        complexity = player.aiComplexityInfo as AITamselComplexityInfo ?? new();
        needUnitsToUpgrade = new int[points.Count];
        targets = new(this, complexity, needUnitsToUpgrade);
        builder = new(this, needUnitsToUpgrade);
    }

    protected override float CalculateTimeout() => complexity.checkTime + module.GetRandom(0, complexity.hesitation);

    public override bool Update(float deltaTime)
    {
        if (!base.Update(deltaTime)) return false;
        if (isTimeToDecide) Decide();
        return true;
    }

    private void Decide()
    {
        if (targets.LookForTarget(out var minCountRequired) is { } target && TryToApply(target, minCountRequired)) return;
        Array.Clear(needUnitsToUpgrade);
        foreach (var point in points)
            if (point.owner == player && orders.enableUpgrade) builder.TryToUpgrade(point);
    }

    /// <summary>Sends the smallest share that is enough.</summary>
    private bool TryToApply(PointInfo target, int minCountRequired)
    {
        var sources = targets.delegateTargets.FindAll(source => source.garrison.HasWayTo(target));
        foreach (var share in shares)
            if (sources.Sum(source => Player.CountToMove(source, share)) >= minCountRequired) return Go(sources, target, share);
        return false;
    }

    private bool Go(List<PointInfo> sources, PointInfo target, float share)
    {
        var senders = sources.FindAll(source => Player.CountToMove(source, share) >= FewestToSend);
        foreach (var source in senders) AI6Shared.InvokeSend(source, target, Player.CountToMove(source, share), this);
        if (senders.Count > 0) targets.Rest(target);
        return senders.Count > 0;
    }
}

/// <summary>Where to send units, and from where.</summary>
/// <param name="needUnitsToUpgrade">For each own building, how many units it lacks.</param>
internal sealed class TamselTargets(Tamsel ai, AITamselComplexityInfo complexity, int[] needUnitsToUpgrade)
{
    /// <summary>How many seconds a building is no target any more after units were sent there.</summary>
    private const float TargetRest = 5;

    /// <summary>How many units a building must lack to get help, and may lack at most: fewer come by waiting, and more come too late.</summary>
    private const int FewestLacking = 11;
    private const int MostLacking = 299;

    /// <summary>The part of the largest possible army that counts as a full one.</summary>
    private const float FullArmy = 0.95f;

    private readonly Player player = ai.player;
    private readonly List<PointInfo> points = ai.battle.gameplay.points;

    /// <summary>For each building, the time of the match until which it is no target.</summary>
    private readonly float[] restEnds = new float[ai.battle.gameplay.points.Count];

    /// <summary>The buildings from which units can go to the target.</summary>
    public List<PointInfo> delegateTargets { get; } = [];

    /// <param name="minCountRequired">How many units should go there.</param>
    public PointInfo? LookForTarget(out int minCountRequired) => FindCapture(out minCountRequired) ?? FindInNeed(out minCountRequired);

    /// <summary>Units have just set out for the building.</summary>
    public void Rest(PointInfo target) => restEnds[target.index] = ai.battle.time.GetBattleTime() + TargetRest;

    private bool IsResting(PointInfo target) => ai.battle.time.GetBattleTime() < restEnds[target.index];

    /// <summary>The building that takes the fewest units, for what it is worth. All own buildings that could take any will send units.</summary>
    private PointInfo? FindCapture(out int minCountRequired)
    {
        delegateTargets.Clear();
        PointInfo? target = null;
        var least = float.PositiveInfinity;
        minCountRequired = int.MaxValue;
        foreach (var source in points)
        {
            if (source.owner != player || !ai.orders.AllowsAttackFrom(source)) continue;
            var canTake = false;
            foreach (var other in points)
            {
                if (!IsPossibleTarget(source, other)) continue;
                var need = ai.GetNeedCount(source, other);
                if (source.garrison.value <= need * GetCaution(other.owner)) continue;
                canTake = true;
                var effort = need / AIBase.GetWorth(other);
                if (effort < least) (target, minCountRequired, least) = (other, need, effort);
            }
            if (canTake) delegateTargets.Add(source);
        }
        return target;
    }

    private bool IsPossibleTarget(PointInfo source, PointInfo other) => !ai.battle.players.InAlliance(other.owner, player) && !IsResting(other)
        && ai.orders.AllowsAttackOn(other, player) && source.garrison.HasWayTo(other);

    /// <summary>How many times the needed units a building must have to take part. A full army can't gain by waiting, so all do.</summary>
    private float GetCaution(Player defender) => defender.info.isNeutral ? 1
        : player.values.army.currentUnitsCount >= FullArmy * player.army.GetUnitsMaxCount() ? 0
        : complexity.caution;

    /// <summary>The own building that lacks the fewest units. All who lack none will send them.</summary>
    private PointInfo? FindInNeed(out int minCountRequired)
    {
        PointInfo? target = null;
        var fewest = MostLacking + 1;
        foreach (var point in points)
        {
            if (point.owner != player) continue;
            var lacking = needUnitsToUpgrade[point.index] += CountLackingDefenders(point);
            if (lacking == 0) delegateTargets.Add(point);
            if (lacking >= FewestLacking && lacking < fewest && !IsResting(point)) (target, fewest) = (point, lacking);
        }
        minCountRequired = 2 * fewest;
        return target;
    }

    private int CountLackingDefenders(PointInfo point)
        => ai.GetTargetCount(point, out var source) is > 0 and var attackers ? int.Max(0, attackers - ai.GetNeedCount(source!, point)) : 0;
}

/// <summary>Chooses what to build, and builds it when there are enough units.</summary>
/// <param name="needUnitsToUpgrade">For each own building, how many units it lacks.</param>
internal sealed class TamselBuilder(Tamsel ai, int[] needUnitsToUpgrade)
{
    private const int MostForges = 1;

    /// <summary>A forge takes this many houses, and this part of the largest army that the player can have.</summary>
    private const int HousesForForge = 2;
    private const float ArmyForForge = 0.85f;

    private readonly Player player = ai.player;

    public void TryToUpgrade(PointInfo point)
    {
        if (!ai.HasNotClosedGroupFrom(point)) Build(point, Choose(point));
    }

    private InputAction Choose(PointInfo point)
    {
        var forges = player.buildings.GetBuildingsCount(PointInfo.Type.Smithy);
        return point.type switch
        {
            PointInfo.Type.Smithy when forges > MostForges => InputAction.ConvertToHouse,
            PointInfo.Type.Tower when point.level >= 1 => InputAction.ConvertToHouse,
            PointInfo.Type.House when forges == 0 && CanAffordForge() => InputAction.ConvertToSmithy,
            _ => InputAction.UpgradeToNextLevel,
        };
    }

    private bool CanAffordForge() => player.buildings.GetBuildingsCount(PointInfo.Type.House) >= HousesForForge
        && player.values.army.currentUnitsCount >= ArmyForForge * player.army.GetUnitsMaxCount();

    /// <summary>Builds, or remembers how many units that takes.</summary>
    private void Build(PointInfo point, InputAction action)
    {
        if (point.upgradeData.upgrading || player.buildings.FindUpgrade(point, action) is not { } building) return;
        if (point.upgradeRules.CanUpgradeTo(building)) AI6Shared.InvokeConvert(point, action);
        else if (point.upgradeRules.IsWithinLimit(building, player))
            needUnitsToUpgrade[point.index] = building.GetBuildingCost(point);
    }
}
