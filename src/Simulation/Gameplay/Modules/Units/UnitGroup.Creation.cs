using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

/// <summary>Groups that a building sends, and those that skills make of units on their way.</summary>
public sealed partial class UnitGroup
{
    /// <summary>What has to be the same in groups that take over units of each other.</summary>
    private const GroupFlags Nature = GroupFlags.IsFake | GroupFlags.IsSkeleton | GroupFlags.IsSentByEnemySkill | GroupFlags.ExcludeFromTotalCount
        | GroupFlags.IgnoreBattleCoefficients | GroupFlags.GiveMorale | GroupFlags.IsIllegible | GroupFlags.ContainsClones
        | GroupFlags.IgnoredByTowers | GroupFlags.IgnoredBySkills;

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

    /// <summary>A group like another one, for units that are on their way already.</summary>
    internal void Init(int uniqueId, UnitGroup origin, Route route, bool direction, Player owner)
    {
        values = origin.values with
        {
            uniqueId = uniqueId,
            route = route.index,
            owner = owner.index,
            units = default,
            needCount = 0,
            spawnedCount = 0,
            count = 0,
            deadCount = 0,
            initPosition = 0,
            groupFlags = (origin.values.groupFlags & Nature) | GroupFlags.Closed | GroupFlags.FirstInside,
        };
        SetFlag(GroupFlags.Direction, direction);
        battle.environment.OnGroupStarted(this);
    }

    internal bool IsLike(UnitGroup other)
    {
        ref var values = ref this.values;
        ref var others = ref other.values;
        return ((values.groupFlags ^ others.groupFlags) & Nature) == 0 && values.stunDuration == others.stunDuration
            && (values.groupSpeedCoefficient, values.groupAttackCoefficient) == (others.groupSpeedCoefficient, others.groupAttackCoefficient);
    }

    /// <summary>Tells that the units are about to leave their building.</summary>
    internal void SetOut()
    {
        foreach (var effect in fromPoint.modificators) effect.OnUnitsMoved(this);
        battle.environment.OnGroupStarted(this);
    }

    /// <summary>Lets the units look as the effect says, unless another has made something of them before.</summary>
    internal void Dress(SkillModificatorInfoBase look)
    {
        if (shape == null) SetShape(look);
    }

    internal void SetShape(SkillModificatorInfoBase shape) => values.shape = battle.skills.catalog.IndexOf(shape);
}
