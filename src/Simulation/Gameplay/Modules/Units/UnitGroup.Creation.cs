using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class UnitGroup
{
    internal void Init(int uniqueId, Route route, bool direction, int needCount, Player? owner, bool isSentByEnemySkill,
        bool isSkeletons, Player? sender)
    {
        var from = route.GetFrom(direction);
        var units = battle.parameters.units;
        values = new()
        {
            uniqueId = uniqueId,
            route = route.index,
            owner = (owner ?? from.owner).index,
            sender = sender?.index ?? -1,
            fromPointInitialOwner = -1,
            needCount = needCount,
            rowsOffset = route.isFlying ? units.flyingRowsOffset : units.rowsOffset,
            splinesCount = Spline.Offset.LanesCount,
            groupSpeedCoefficient = 1,
            groupAttackCoefficient = 1,
            groupFlags = GroupFlags.IsExpandable | GroupFlags.GiveMorale | GroupFlags.FirstInside,
        };
        SetFlag(GroupFlags.Direction, direction);
        SetFlag(GroupFlags.IgnoreOwner, owner != null);
        SetFlag(GroupFlags.IsSentByEnemySkill, isSentByEnemySkill);
        SetFlag(GroupFlags.IsSkeleton, isSkeletons || from.type == PointInfo.Type.Graveyard);
        // The first row leaves at once.
        values.lastRowDistance = values.rowsOffset;
    }

    /// <summary>Its units are about to leave their building.</summary>
    internal void SetOut()
    {
        foreach (var effect in fromPoint.modificators) effect.OnUnitsMoved(this);
        battle.environment.OnGroupStarted(this);
    }

    internal void SetShape(SkillModificatorInfoBase shape) => values.shape = battle.skills.catalog.IndexOf(shape);
}
