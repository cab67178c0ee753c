using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>The marching units that a skill can affect. Units that another skill controls or shields are left out.</summary>
/// <param name="owners">The owners of the units, relative to the player who casts the skill.</param>
/// <param name="reach">
/// Skips units that are farther from the middle than this, horizontally or vertically. The caller has to check the exact area.
/// </param>
/// <param name="isAimed"><inheritdoc cref="SkillCast" path="/param[@name='isAimed']"/></param>
/// <param name="withPaper">Whether to include paper armies, which are only illusions.</param>
internal struct ReachableUnits(Player caster, PlayersModule.PlayersFilter owners, Vector2 middle = default, float reach = float.PositiveInfinity,
    bool isAimed = false, bool withPaper = false)
{
    /// <summary>An extra distance, so that rounding never excludes units on the border.</summary>
    private const float Margin = 1;

    private readonly StatePool<Unit.Values> units = caster.battle.currentState.units;
    private StateObjects<UnitGroup, UnitGroup.Values>.List groups = caster.battle.units.groups;
    private StatePool<Unit.Values>.Slots slots;

    public ReachableUnits(in SkillCast cast, PlayersModule.PlayersFilter owners, float reach = float.PositiveInfinity)
        : this(cast.owner, owners, cast.position, reach, cast.isAimed) { }

    public readonly Unit Current => caster.battle.units.GetUnit(slots.Current);

    public readonly ReachableUnits GetEnumerator() => this;

    public bool MoveNext()
    {
        while (true)
        {
            while (slots.MoveNext())
                if (IsNear(units[slots.Current].position) && IsReachable(units[slots.Current])) return true;
            if (!groups.MoveNext()) return false;
            slots = IsReachable(groups.Current) ? units.In(groups.Current.values.units) : default;
        }
    }

    private readonly bool IsNear(Vector2 position)
        => MathF.Abs(position.x - middle.x) <= reach + Margin && MathF.Abs(position.y - middle.y) <= reach + Margin;

    private readonly bool IsReachable(in Unit.Values unit)
        => unit is { isDead: false, hold.isOutOfReach: false } && (unit.marks.first == 0 || !Current.marks.isShielded);

    private readonly bool IsReachable(UnitGroup group)
    {
        var players = caster.battle.players;
        return players.CompareMyRelations(group.owner, caster, owners)
            && !group.HasFlag(UnitGroup.GroupFlags.IgnoredBySkills | UnitGroup.GroupFlags.AttacksEveryone)
            && (withPaper || !group.isFake || (isAimed && !players.InAlliance(group.owner, caster)));
    }
}

/// <summary>
/// The units that a skill can affect in an area around a place. They are found one at a time, so a caller that needs only the first doesn't search
/// for the rest.
/// </summary>
/// <param name="owners">The owners of the units, relative to <paramref name="caster"/>.</param>
/// <param name="range">The horizontal radius of the area; below 0 the whole map.</param>
/// <param name="withPaper"><inheritdoc cref="ReachableUnits" path="/param[@name='withPaper']"/></param>
internal struct UnitsAround(Player caster, PlayersModule.PlayersFilter owners, Vector2 center, float range, bool withPaper = false)
{
    private ReachableUnits units = new(caster, owners, center, range < 0 ? float.PositiveInfinity : range, withPaper: withPaper);

    public readonly Unit Current => units.Current;

    public readonly UnitsAround GetEnumerator() => this;

    public bool MoveNext()
    {
        while (units.MoveNext())
            if (range < 0 || Geometry.IsInEllipse(Current.position, center, range, range * caster.battle.parameters.world.aspectRatio)) return true;
        return false;
    }
}
