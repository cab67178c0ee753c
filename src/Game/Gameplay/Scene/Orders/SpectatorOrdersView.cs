using Stage.Scene;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>In replays and for spectators, shows where new armies are going.</summary>
internal sealed class SpectatorOrdersView(GameplayComponent root) : Node
{
    private const float LookTime = 0.8f;

    private int lastGroup;

    protected override void Update(float elapsed)
    {
        var battle = root.battle;
        if (battle.HasMode(Battle.Mode.ShowArrows) && !root.hasSkipped)
            foreach (var group in battle.units.groups)
                if (group.values.uniqueId > lastGroup && root.perception.IsVisible(group.fromPoint.position)) Show(group);
        lastGroup = battle.currentState.lists.value.lastGroupUniqueId;
    }

    private void Show(UnitGroup group)
    {
        var arrow = Add(new DirectionVisualizerComponent(root, group.owner, group.fromPoint));
        arrow.ShowArrow(group.toPoint.position, group.toPoint);
        arrow.Send(LookTime);
    }
}
