using KX;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// What happens to those who are near the worm's head: mostly they turn round and run. It is a skill that the worm carries before it.
/// </summary>
public sealed class WormFright(Worm worm)
{
    /// <summary>The parts of the skill, for the moment of its cast only.</summary>
    private readonly List<SkillElement> cast = [];

    private ref Values values => ref worm.values.fright;

    private SkillData? skill => worm.info.reverseSkill;

    /// <summary>The skill has to be known before the match begins.</summary>
    public void OnLoad()
    {
        if (skill != null) worm.battle.skills.catalog.Add(skill);
    }

    /// <param name="place">Where the worm comes out.</param>
    public void Begin(Vector2 place)
    {
        if (skill == null || !worm.battle.skills.StartSkillForPlayer(worm.battle.players.neutral, place, skill, cast)) return;
        values = new() { element = cast[0].slot, elementId = cast[0].values.uniqueId };
    }

    public void Move() => Find()?.MoveTo(worm.body.head + worm.body.direction * worm.info.reverseSkillOffset);

    public void End() => Find()?.Deactivate();

    private SkillElement? Find() => worm.battle.skills.FindRunning(values.element, values.elementId);

    public struct Values
    {
        public int element;
        public int elementId;
    }
}
