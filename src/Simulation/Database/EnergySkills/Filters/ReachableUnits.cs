using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>
/// The marching units that a skill can act on at all, wherever they are: neither the dead, nor those that another skill moves or shields, nor
/// armies of paper.
/// </summary>
/// <param name="owners">Whose they are, seen from the player who casts the skill.</param>
/// <param name="isAimed">See <see cref="SkillCast"/>.</param>
internal struct ReachableUnits(Player caster, PlayersModule.PlayersFilter owners, bool isAimed = false)
{
    private Shells<UnitGroup, UnitGroup.Values>.List groups = caster.battle.units.groups;
    private Shells<Unit, Unit.Values>.List units;

    public ReachableUnits(in SkillCast cast, PlayersModule.PlayersFilter owners) : this(cast.owner, owners, cast.isAimed) { }

    public readonly Unit Current => units.Current;

    public readonly ReachableUnits GetEnumerator() => this;

    public bool MoveNext()
    {
        while (true)
        {
            while (units.MoveNext())
                if (units.Current is { values.isDead: false, hold.isOutOfReach: false, marks.isShielded: false }) return true;
            if (!groups.MoveNext()) return false;
            units = IsReachable(groups.Current) ? groups.Current.units : default;
        }
    }

    private readonly bool IsReachable(UnitGroup group)
    {
        var players = caster.battle.players;
        return players.CompareMyRelations(group.owner, caster, owners)
            && !group.HasFlag(UnitGroup.GroupFlags.IgnoredBySkills | UnitGroup.GroupFlags.IsIllegible)
            && (!group.isFake || (isAimed && !players.InAlliance(group.owner, caster)));
    }
}
