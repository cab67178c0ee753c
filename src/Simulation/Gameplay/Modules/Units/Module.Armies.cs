using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

/// <summary>Armies that no building sends.</summary>
public sealed partial class Module
{
    /// <summary>Puts a whole group on its way at once, row behind row. It takes no units from the building where the way begins.</summary>
    /// <param name="distance">How far along the way the first row stands.</param>
    public UnitGroup CreateArmy(Route route, bool direction, int count, float distance, Player owner)
    {
        var group = AddGroup();
        group.Init(++lists.lastGroupUniqueId, route, direction, needCount: 0, owner, isSentByEnemySkill: false, isSkeletons: false, sender: null);
        group.SetFlag(UnitGroup.GroupFlags.IsMinion | UnitGroup.GroupFlags.Closed, true);
        var lanes = route.spline.subSplines.Length;
        for (var i = 0; i < count; i++) group.AddUnit(i % lanes, distance - i / lanes * group.values.rowsOffset);
        return group;
    }
}
