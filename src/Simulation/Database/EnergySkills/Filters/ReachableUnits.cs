using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>
/// The marching units that a skill can act on at all, wherever they are: neither the dead, nor those that another skill moves, nor armies
/// of paper.
/// </summary>
/// <param name="owners">Whose they are, seen from the player who casts the skill.</param>
internal struct ReachableUnits(SkillCast cast, PlayersModule.PlayersFilter owners)
{
    private Shells<UnitGroup, UnitGroup.Values>.List groups = cast.battle.units.groups;
    private Shells<Unit, Unit.Values>.List units;

    public readonly Unit Current => units.Current;

    public readonly ReachableUnits GetEnumerator() => this;

    public bool MoveNext()
    {
        while (true)
        {
            while (units.MoveNext())
                if (units.Current is { values.isDead: false, hold.isOutOfReach: false }) return true;
            if (!groups.MoveNext()) return false;
            units = IsReachable(groups.Current) ? groups.Current.units : default;
        }
    }

    private readonly bool IsReachable(UnitGroup group)
    {
        var players = cast.battle.players;
        return players.CompareMyRelations(group.owner, cast.owner, owners)
            && (!group.isFake || (cast.isAimed && !players.InAlliance(group.owner, cast.owner)));
    }
}
