using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>
/// A simple computer player. It attacks the building that is easiest to capture, reinforces a building of its own, or builds, in this order of
/// preference.
/// </summary>
public sealed class Tamsel : AIBase
{
    private const int MinToSend = 3;

    private static readonly float[] shares = [0.25f, 0.5f, 0.75f];

    private readonly AITamselComplexityInfo complexity;
    private readonly TamselTargets targets;
    private readonly TamselUpgrader upgrader;

    /// <summary>The number of units that each own building needs for an upgrade and against attackers, by building index.</summary>
    private readonly int[] needUnitsToUpgrade;

    public Tamsel(Module module, Player player) : base(module, player)
    {
        complexity = player.aiComplexityInfo as AITamselComplexityInfo ?? new();
        needUnitsToUpgrade = new int[points.Count];
        targets = new(this, complexity, needUnitsToUpgrade);
        upgrader = new(this, needUnitsToUpgrade);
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
            if (point.owner == player && orders.enableUpgrade) upgrader.TryToUpgrade(point);
    }

    /// <summary>Sends the smallest share of the garrisons that contains enough units.</summary>
    private bool TryToApply(PointInfo target, int minCountRequired)
    {
        var sources = targets.delegateTargets.FindAll(source => source.garrison.HasWayTo(target));
        foreach (var share in shares)
            if (sources.Sum(source => Player.CountToMove(source, share)) >= minCountRequired) return Go(sources, target, share);
        return false;
    }

    private bool Go(List<PointInfo> sources, PointInfo target, float share)
    {
        var senders = sources.FindAll(source => Player.CountToMove(source, share) >= MinToSend);
        foreach (var source in senders) AI6Shared.InvokeSend(source, target, Player.CountToMove(source, share), this);
        if (senders.Count > 0) targets.AvoidForNow(target);
        return senders.Count > 0;
    }
}

/// <summary>Chooses the target for units, and the buildings that send them.</summary>
/// <param name="needUnitsToUpgrade">The number of units that each own building needs, by building index.</param>
internal sealed class TamselTargets(Tamsel ai, AITamselComplexityInfo complexity, int[] needUnitsToUpgrade)
{
    /// <summary>For how many seconds a building isn't chosen as a target again after units were sent there.</summary>
    private const float TargetRest = 5;

    /// <summary>A building gets help only if the number of units that it needs is within these limits.</summary>
    private const int MinLacking = 11;
    private const int MaxLacking = 299;

    /// <summary>The share of the maximum army size from which on the army counts as full.</summary>
    private const float FullArmy = 0.95f;

    private readonly Player player = ai.player;
    private readonly List<PointInfo> points = ai.battle.gameplay.points;

    /// <summary>For each building, the match time from which on it can be a target again.</summary>
    private readonly float[] restEnds = new float[ai.battle.gameplay.points.Count];

    /// <summary>The own buildings that can spare units.</summary>
    public List<PointInfo> delegateTargets { get; } = [];

    /// <param name="minCountRequired">The minimum number of units to send.</param>
    public PointInfo? LookForTarget(out int minCountRequired) => FindCapture(out minCountRequired) ?? FindInNeed(out minCountRequired);

    /// <summary>Keeps the building from being chosen as a target again for a few seconds.</summary>
    public void AvoidForNow(PointInfo target) => restEnds[target.index] = ai.battle.time.GetBattleTime() + TargetRest;

    private bool IsAvoided(PointInfo target) => ai.battle.time.GetBattleTime() < restEnds[target.index];

    /// <summary>
    /// Finds the building that takes the fewest units to capture, relative to its value. Also fills <see cref="delegateTargets"/> with the own
    /// buildings that are strong enough to attack.
    /// </summary>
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

    private bool IsPossibleTarget(PointInfo source, PointInfo other) => !ai.battle.players.InAlliance(other.owner, player) && !IsAvoided(other)
        && ai.orders.AllowsAttackOn(other, player) && source.garrison.HasWayTo(other);

    /// <summary>
    /// The factor by which a garrison must exceed the number of units that an attack needs. If the army is full, waiting brings nothing, so even weak
    /// buildings attack enemies.
    /// </summary>
    private float GetCaution(Player defender) => defender.info.isNeutral ? 1
        : player.values.army.currentUnitsCount >= FullArmy * player.army.GetUnitsMaxCount() ? 0
        : complexity.caution;

    /// <summary>
    /// Among the own buildings that need help, the one that needs the fewest units. Own buildings that need none can send units there.
    /// </summary>
    private PointInfo? FindInNeed(out int minCountRequired)
    {
        PointInfo? target = null;
        var fewest = MaxLacking + 1;
        foreach (var point in points)
        {
            if (point.owner != player) continue;
            var lacking = needUnitsToUpgrade[point.index] += CountLackingDefenders(point);
            if (lacking == 0) delegateTargets.Add(point);
            if (lacking >= MinLacking && lacking < fewest && !IsAvoided(point)) (target, fewest) = (point, lacking);
        }
        minCountRequired = 2 * fewest;
        return target;
    }

    private int CountLackingDefenders(PointInfo point)
        => ai.GetTargetCount(point, out var source) is > 0 and var attackers ? int.Max(0, attackers - ai.GetNeedCount(source!, point)) : 0;
}

/// <summary>Chooses what to build, and builds it when there are enough units.</summary>
/// <param name="needUnitsToUpgrade">The number of units that each own building needs, by building index.</param>
internal sealed class TamselUpgrader(Tamsel ai, int[] needUnitsToUpgrade)
{
    private const int MaxForges = 1;

    /// <summary>A forge is built only if there are at least this many houses, and if the army has reached this share of its maximum size.</summary>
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
            PointInfo.Type.Smithy when forges > MaxForges => InputAction.ConvertToHouse,
            PointInfo.Type.Tower when point.level >= 1 => InputAction.ConvertToHouse,
            PointInfo.Type.House when forges == 0 && CanAffordForge() => InputAction.ConvertToSmithy,
            _ => InputAction.UpgradeToNextLevel,
        };
    }

    private bool CanAffordForge() => player.buildings.GetBuildingsCount(PointInfo.Type.House) >= HousesForForge
        && player.values.army.currentUnitsCount >= ArmyForForge * player.army.GetUnitsMaxCount();

    /// <summary>Starts the upgrade, or stores how many units it needs.</summary>
    private void Build(PointInfo point, InputAction action)
    {
        if (point.upgradeData.upgrading || player.buildings.FindUpgrade(point, action) is not { } building) return;
        if (point.upgradeRules.CanUpgradeTo(building)) AI6Shared.InvokeConvert(point, action);
        else if (point.upgradeRules.IsWithinLimit(building, player))
            needUnitsToUpgrade[point.index] = building.GetBuildingCost(point);
    }
}
