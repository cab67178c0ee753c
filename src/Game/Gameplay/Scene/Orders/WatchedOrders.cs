using Stage.Scene;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Lets arrows fly after all armies that set out while people watch a match, as they do for who sends them.</summary>
internal sealed class WatchedOrders(GameplayComponent root) : Node
{
    private int lastGroup;

    protected override void Update(float elapsed)
    {
        var battle = root.battle;
        if (battle.HasMode(Battle.Mode.ShowArrows) && root.replay?.hasJumped != true)
            foreach (var group in battle.units.groups)
                if (group.values.uniqueId > lastGroup && root.perception.IsVisible(group.fromPoint.position))
                    root.orders.ShowSent(group.owner, [group.fromPoint], group.toPoint);
        lastGroup = battle.currentState.lists.value.lastGroupUniqueId;
    }
}
