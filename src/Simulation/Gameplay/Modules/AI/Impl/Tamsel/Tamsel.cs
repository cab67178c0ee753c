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
