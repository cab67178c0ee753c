using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>
/// Plays simply but without a rest. Each second it looks for the building that is easiest to get and sends units there from all that
/// could take something; when there is none, it builds.
/// </summary>
public sealed partial class Tamsel : AIBase
{
    private const float CheckTime = 1;

    /// <summary>A building where it has just sent units is no target for so many seconds.</summary>
    private const float TargetRest = 5;
    private const int FewestToSend = 3;

    private static readonly float[] shares = [0.25f, 0.5f, 0.75f];

    private readonly float[] rests;
    private float timer;

    public Tamsel(Module module, Player player) : base(module, player)
    {
        rests = new float[points.Count];
        needUnitsToUpgrade = new int[points.Count];
    }

    public override void Update(float deltaTime)
    {
        timer += deltaTime;
        for (var i = 0; i < rests.Length; i++) rests[i] -= deltaTime;
        if (timer < CheckTime || battle.status != Battle.Status.Started || player.values.dead) return;
        timer = 0;
        if (LookForTarget(out var minCountRequired) is { } target && TryToApply(target, minCountRequired)) return;
        Array.Clear(needUnitsToUpgrade);
        foreach (var point in points)
            if (point.owner == player) TryToUpgrade(point);
    }

    /// <summary>Sends the smallest share that is enough.</summary>
    private bool TryToApply(PointInfo target, int minCountRequired)
    {
        foreach (var share in shares)
            if (delegateTargets.Sum(source => Player.CountToMove(source, share)) >= minCountRequired) return Go(target, share);
        return false;
    }

    private bool Go(PointInfo target, float share)
    {
        var senders = delegateTargets.FindAll(source => source != target && Player.CountToMove(source, share) >= FewestToSend);
        if (senders.Count == 0) return false;
        player.MoveUnits(senders, target, share);
        rests[target.index] = TargetRest;
        return true;
    }
}
