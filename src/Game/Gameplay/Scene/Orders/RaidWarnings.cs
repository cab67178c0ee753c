using KX;
using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>
/// Warns of armies that will soon come from outside the map, with a sound, an arrow to the target and a sign with the number of soldiers.
/// </summary>
public sealed class RaidWarnings(GameplayComponent root) : Node
{
    private const float WarningTime = 8;

    private readonly Dictionary<int, (DirectionVisualizerComponent arrow, RaidSign sign)> warnings = [];

    private OutmapUnitsHandler outside => root.battle.environment.outmapUnits;

    /// <summary>The positions of the buildings to which armies will soon come from outside the map.</summary>
    public IReadOnlyCollection<Vector2> goals
        => [.. warnings.Keys.Select(index => root.battle.gameplay.GetPointInfo(outside.moves[index].to)!.position)];

    protected override void Update(float elapsed)
    {
        for (var i = 0; i < outside.moves.Length; i++)
        {
            var left = outside.GetTimeLeft(i);
            var isNear = left < WarningTime && !root.battle.isOver;
            if (isNear && !warnings.ContainsKey(i)) Warn(i);
            if (!warnings.TryGetValue(i, out var warning)) continue;
            if (isNear)
            {
                warning.sign.progress = 1 - left / WarningTime;
                continue;
            }
            warning.arrow.Send();
            warning.sign.Leave();
            warnings.Remove(i);
        }
    }

    private void Warn(int index)
    {
        var move = outside.moves[index];
        var source = root.battle.gameplay.GetPointInfo(move.from)!;
        var target = root.battle.gameplay.GetPointInfo(move.to)!;
        var arrow = Add(new DirectionVisualizerComponent(root, source.owner, source));
        arrow.ShowArrow(target.position, target);
        var turn = outside.isEndless ? "" : $"{index + 1}/{outside.moves.Length}";
        warnings.Add(index, (arrow, root.layers.signs.Add(new RaidSign(root, source, target, move.count, turn))));
        root.PlaySound("match/raid", null, null);
    }
}
