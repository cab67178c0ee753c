using KX;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A skill that moves with the worm and frightens the units near it.</summary>
public sealed class WormFright(Worm worm)
{
    /// <summary>Receives the elements of the skill when it is cast. The list is reused.</summary>
    private readonly List<SkillElement> cast = [];

    private ref Values values => ref worm.values.fright;

    private SkillData? skill => worm.info.reverseSkill;

    /// <summary>Registers the skill, which must happen before the match starts.</summary>
    public void OnLoad()
    {
        if (skill != null) worm.battle.skills.catalog.Add(skill);
    }

    /// <param name="place">Where the worm emerges or releases its army.</param>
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
