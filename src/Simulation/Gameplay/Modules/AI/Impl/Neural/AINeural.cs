using KX.NN;
using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>Acts like the players that its neural networks were trained on.</summary>
public sealed class AINeural : AIBase
{
    private const int MinToSend = 3;

    private readonly AINeuralComplexityInfo complexity;
    private readonly AIEvacuation evacuation;
    private readonly Neural? neuralMoveUnits, neuralShare, neuralUpgradePoints;
    private NeuralInputs? inputs;

    public AINeural(Module module, Player player, AINeuralComplexityInfo complexity) : base(module, player)
    {
        this.complexity = complexity;
        evacuation = new(this, complexity.foresight);
        neuralMoveUnits = complexity.sending?.CreateNetwork();
        neuralShare = complexity.share?.CreateNetwork();
        neuralUpgradePoints = complexity.building?.CreateNetwork();
    }

    protected override float CalculateTimeout() => complexity.checkTime + module.GetRandom(0, complexity.hesitation);

    public override bool Update(float deltaTime)
    {
        if (!base.Update(deltaTime)) return false;
        if (!isTimeToDecide) return true;
        inputs ??= new(this, mapState);
        if (!evacuation.TryEvacuate() && !MoveUnits(inputs)) UpgradePoints(inputs);
        return true;
    }

    /// <summary>Chooses the best target. All buildings whose score for it is high enough send units.</summary>
    private bool MoveUnits(NeuralInputs inputs)
    {
        PointInfo? chosen = null;
        var best = complexity.minValidFactor;
        foreach (var target in points)
            foreach (var source in points)
            {
                var score = Score(inputs, source, target);
                if (score > best) (best, chosen) = (score, target);
            }
        if (chosen == null) return false;
        foreach (var source in points)
            if (Score(inputs, source, chosen) > complexity.minValidFactor) Send(inputs, source, chosen);
        return true;
    }

    /// <returns>The score for sending units to the target; 0 if that isn't possible.</returns>
    private float Score(NeuralInputs inputs, PointInfo source, PointInfo target)
        => neuralMoveUnits != null && CanSend(source, target) ? neuralMoveUnits.Forward(inputs.GetSendInputs(source, target))[0] : 0;

    private bool CanSend(PointInfo source, PointInfo target)
    {
        if (source.owner != player || source == target || mapState.GetPointState(source).availableUnits < MinToSend) return false;
        if (!source.garrison.HasWayTo(target) || !evacuation.Keeps(target)) return false;
        if (InAlliance(target.owner, player)) return orders.enableRelocation;
        return orders.AllowsAttackFrom(source) && orders.AllowsAttackOn(target, player);
    }

    private void Send(NeuralInputs inputs, PointInfo source, PointInfo target)
    {
        var share = neuralShare?.Forward(inputs.GetSendInputs(source, target))[0] ?? 1;
        var available = mapState.GetPointState(source).availableUnits;
        AI6Shared.InvokeSend(source, target, int.Clamp((int)MathF.Round(available * share), MinToSend, (int)available), this);
    }

    private void UpgradePoints(NeuralInputs inputs)
    {
        if (neuralUpgradePoints == null || !orders.enableUpgrade) return;
        foreach (var point in points)
            if (point.owner == player && evacuation.Keeps(point) && BuildingValues.CanUpgrade(point)
                && neuralUpgradePoints.Forward(inputs.GetBuildInputs(point))[0] > complexity.minBuildFactor)
                AI6Shared.InvokeUpgrade(point);
    }
}
