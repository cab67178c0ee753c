using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.Modules.AI.Skills.AISkillAssistantBase;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Whom a skill hits when it is cast at some place.</summary>
internal sealed class AISkillReach(Player player, SkillItem skill)
{
    /// <summary>How far around the place of the cast something hits that runs down a road.</summary>
    private const float TrainRange = 120;

    private readonly SkillDataElement? element = FindElement(skill);

    /// <summary>The units at which the skill is aimed; none for a skill that isn't aimed at units.</summary>
    private readonly SkillUnitsFilter? area = FindArea(skill);
    private readonly List<IModifiable> hits = [];

    /// <summary>Whether the skill does anything to units of this player.</summary>
    public bool CanHit(Player owner) => area == null || player.battle.players.CompareMyRelations(owner, player, area.ownerFilter);

    /// <summary>How many units the skill would hit there.</summary>
    /// <param name="guess">The answer for a skill that isn't aimed at units.</param>
    public int CountHits(Vector2 position, int guess) => area != null ? Count(area, position) : guess;

    /// <summary>How many such units there are around a place, without those that the player can't see.</summary>
    public int Count(SkillUnitsFilter units, Vector2 position)
    {
        units.Find(hits, new(player, skill.skillData, position, element?.timeout ?? 0, isAimed: true));
        return hits.Count(target => target is Unit unit && (!unit.visibility.invisible || player.battle.players.InAlliance(unit.owner, player)));
    }

    /// <summary>
    /// The units that the skill hits, which aren't always those at whom it is aimed: a tower in the air shoots at enemies, a whirlwind itself is
    /// narrow, but it comes around, and what runs down a road meets those who march there in a row.
    /// </summary>
    private static SkillUnitsFilter? FindArea(SkillItem skill)
    {
        if (FindElement(skill)?.filter is not SkillUnitsFilter filter) return null;
        if (FindEffect<PositionFlyingTower>(skill) is { } tower)
            return new() { inRange = tower.range, ownerFilter = PlayersModule.PlayersFilter.Enemies };
        if (FindEffect<UnitsKillTrain>(skill) != null) return new() { inRange = TrainRange, ownerFilter = filter.ownerFilter };
        if (FindEffect<UnitsTornado>(skill) is { } whirlwind)
            return new() { inRange = whirlwind.ellipseSize.x / 2, ownerFilter = filter.ownerFilter };
        return filter;
    }
}
