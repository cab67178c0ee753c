using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.Modules.AI.Skills.AISkillAssistantBase;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Determines whose units a skill affects, and how many it would hit at a position.</summary>
internal sealed class AISkillHitCount(Player player, SkillItem skill)
{
    /// <summary>Skills that send a train are expected to hit the units within this radius around the target position.</summary>
    private const float TrainRange = 120;

    private readonly SkillDataElement? element = FindElement(skill);

    /// <summary>Selects the units that the skill hits; null if it doesn't target units.</summary>
    private readonly SkillUnitsFilter? area = FindArea(skill);
    private readonly List<IModifiable> hits = [];

    /// <summary>Whether the skill affects units of <paramref name="owner"/>.</summary>
    public bool CanHit(Player owner) => area == null || player.battle.players.CompareMyRelations(owner, player, area.ownerFilter);

    /// <summary>The number of visible units that the skill would hit at this position.</summary>
    /// <param name="guess">The result for skills that don't target units.</param>
    public int CountHits(Vector2 position, int guess) => area != null ? Count(area, position) : guess;

    /// <summary>The number of units around a position that match the filter and aren't hidden from the player.</summary>
    public int Count(SkillUnitsFilter units, Vector2 position)
    {
        units.Find(hits, new(player, skill.skillData, position, element?.timeout ?? 0, isAimed: true));
        return hits.Count(target => target is Unit unit && (!unit.visibility.invisible || player.battle.players.InAlliance(unit.owner, player)));
    }

    /// <summary>Selects the units that the skill hits. For some skills they differ from the units that the skill's own filter selects.</summary>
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
