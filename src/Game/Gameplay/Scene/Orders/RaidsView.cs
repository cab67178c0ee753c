using Stage.Scene;
using VL2.Database.Map;
using VL2.Gameplay.HUD;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Warns of armies from outside the map: a horn sounds, and one sees from where they come, where they will go, and how many.</summary>
public sealed class RaidsView(GameplayComponent root) : Node
{
    private const float WarningTime = 8;

    private readonly Dictionary<OutmapUnits.MoveAction, (DirectionVisualizerComponent arrow, RaidSign sign)> warnings = [];

    protected override void Update(float elapsed)
    {
        var outside = root.battle.environment.outmapUnits;
        for (var i = 0; i < outside.moves.Length; i++)
        {
            var (move, left) = (outside.moves[i], outside.moves[i].time - outside.values.timer);
            var isNear = i >= outside.values.nextMove && left < WarningTime && !root.battle.isOver;
            if (isNear && !warnings.ContainsKey(move)) Warn(move);
            if (!warnings.TryGetValue(move, out var warning)) continue;
            warning.sign.progress = 1 - left / WarningTime;
            if (isNear) continue;
            warning.arrow.Send();
            warning.sign.Leave();
            warnings.Remove(move);
        }
    }

    private void Warn(OutmapUnits.MoveAction move)
    {
        var (source, target) = (root.battle.gameplay.GetPointInfo(move.from)!, root.battle.gameplay.GetPointInfo(move.to)!);
        var arrow = Add(new DirectionVisualizerComponent(root, source.owner, source));
        arrow.ShowArrow(target.position, target);
        warnings.Add(move, (arrow, root.layers.signs.Add(new RaidSign(root, source, target, move.count))));
        AudioManager.Play("match/raid");
    }
}
