using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>
/// Plays simply but without a rest. It looks for the building that is easiest to get and sends units there from all that could take
/// something. When there is none, it helps its own buildings, and else it builds.
/// </summary>
public sealed partial class Tamsel(Module module, Player player) : AIBase(module, player)
{
    /// <summary>A building where it has just sent units is no target for so many seconds.</summary>
    private const float TargetRest = 5;
    private const int FewestToSend = 3;

    private static readonly float[] shares = [0.25f, 0.5f, 0.75f];

    private readonly AITamselComplexityInfo complexity = player.aiComplexityInfo as AITamselComplexityInfo ?? new();

    /// <summary>For each building, the time of the match until which it is no target.</summary>
    private readonly float[] restEnds = new float[player.battle.gameplay.points.Count];

    protected override float CalculateTimeout() => complexity.checkTime + module.GetRandom(0, complexity.hesitation);

    public override bool Update(float deltaTime)
    {
        if (!base.Update(deltaTime)) return false;
        if (isTimeToDecide) Decide();
        return true;
    }

    private void Decide()
    {
        if (LookForTarget(out var minCountRequired) is { } target && TryToApply(target, minCountRequired)) return;
        Array.Clear(needUnitsToUpgrade);
        foreach (var point in points)
            if (point.owner == player && orders.enableUpgrade) TryToUpgrade(point);
    }

    /// <summary>Sends the smallest share that is enough.</summary>
    private bool TryToApply(PointInfo target, int minCountRequired)
    {
        delegateTargets.RemoveAll(source => !source.garrison.HasWayTo(target));
        foreach (var share in shares)
            if (delegateTargets.Sum(source => Player.CountToMove(source, share)) >= minCountRequired) return Go(target, share);
        return false;
    }

    private bool Go(PointInfo target, float share)
    {
        var senders = delegateTargets.FindAll(source => Player.CountToMove(source, share) >= FewestToSend);
        foreach (var source in senders) AI6Shared.InvokeSend(source, target, Player.CountToMove(source, share), this);
        if (senders.Count > 0) restEnds[target.index] = battle.time.GetBattleTime() + TargetRest;
        return senders.Count > 0;
    }

    private bool IsResting(PointInfo target) => battle.time.GetBattleTime() < restEnds[target.index];
}
