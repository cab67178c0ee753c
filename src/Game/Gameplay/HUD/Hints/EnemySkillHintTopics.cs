using VL2.Database.EnergySkills.Modificators;
using static VL2.Gameplay.Modules.SkillHistory;

namespace VL2.Gameplay.HUD;

/// <summary>Odd things that skills of enemies do to the player, such as soldiers who suddenly change sides.</summary>
internal sealed class EnemySkillHintTopics(GameplayComponent gameplay)
{
    /// <summary>Seconds after a cast in which it can still be explained. The player may have to read something else first.</summary>
    private const float Fresh = 15;

    private readonly Battle battle = gameplay.battle;

    /// <summary>Whether the player has seen an army of paper soldiers.</summary>
    private bool hasSeenPaper;

    public IEnumerable<HintTopic> FindAll() =>
    [
        new("Mesmerise", HitsBuilding<PointsHypnosis>),
        new("Panic", HitsBuilding<PointsPanic>),
        new("Smoke", HitsBuilding<PositionBlindTowers>),
        new("Switch", HitsBuilding<PointsSwap>),
        new("SandStorm", HitsSoldiers<UnitsSandStorm>),
        new("Mirror", HitsSoldiers<UnitsClone>),
        new("StickyFingers", () => battle.skills.history.all.Any(IsStolen)),
        new("PaperArmy", HasSeenThrough),
    ];

    /// <summary>Whether this effect of an enemy's skill acts on a building of the player.</summary>
    private bool HitsBuilding<TEffect>() => battle.gameplay.points.Exists(point => gameplay.IsOwn(point.owner)
        && point.modificators.Any(effect => effect.infoBase is TEffect && !gameplay.perception.IsOurs(effect.owner)));

    /// <summary>Whether an enemy has taken a skill that the player had cast.</summary>
    private bool IsStolen(UsedSkill used) => used.thieves != 0 && gameplay.IsOwn(battle.skills.GetItem(used.item).owner)
        && Array.Exists(battle.players.players, player => (used.thieves & 1 << player.index) != 0 && !gameplay.perception.IsOurs(player));

    private bool HitsSoldiers<TEffect>() => battle.skills.history.all.Any(used => IsNew<TEffect>(used)
        && Array.Exists(battle.players.players, player => (used.victims & 1 << player.index) != 0 && gameplay.IsOwn(player)));

    /// <summary>Whether an enemy has just cast a skill with this effect.</summary>
    private bool IsNew<TEffect>(UsedSkill used)
    {
        if (battle.clock.GetTimeSince(used.tick) > Fresh) return false;
        var skill = battle.skills.GetItem(used.item);
        return !gameplay.perception.IsOurs(skill.owner)
            && Array.Exists(skill.skillData.items, part => Array.Exists(part.modificators, effect => effect is TEffect));
    }

    /// <summary>
    /// Whether the player has seen paper soldiers, and none are left, not even out of sight. Before that, nobody may learn that they are made of
    /// paper.
    /// </summary>
    private bool HasSeenThrough()
    {
        var isLeft = false;
        foreach (var group in battle.units.groups)
        {
            if (!group.isFake || gameplay.perception.IsOurs(group.owner)) continue;
            isLeft = true;
            hasSeenPaper |= gameplay.perception.IsVisible(group);
        }
        return hasSeenPaper && !isLeft;
    }
}
