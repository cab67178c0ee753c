using KX;
using VL2.Database.EnergySkills;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Lets skills be heard while they last and when they end. Their casts are told by the match.</summary>
internal sealed class SkillSounds(Battle battle)
{
    /// <summary>Seconds until what lasts is heard anew. Its sound is a little longer, so that it never stops.</summary>
    private const float Pause = 2;

    private readonly Dictionary<int, Sounding> running = [];

    private float now => battle.GetBattleTime();

    /// <param name="heard">When it was last there.</param>
    private readonly record struct Sounding(SkillData skill, Player owner, Vector2 place, float nextLoop, float heard);

    public void Update()
    {
        foreach (var item in battle.skills.items)
            foreach (var element in item.elements)
                if (!element.values.isComplete) Follow(item.skillData, element);
        foreach (var (id, sounding) in running)
            if (sounding.heard != now)
            {
                running.Remove(id);
                if (sounding.heard < now) AudioManager.Play(sounding.skill.sfxOnEnd, sounding.owner, sounding.place); // else it never was
            }
    }

    private void Follow(SkillData skill, SkillElement element)
    {
        var nextLoop = running.TryGetValue(element.values.uniqueId, out var known) ? known.nextLoop : now;
        if (now >= nextLoop)
        {
            nextLoop = now + Pause;
            AudioManager.Play(skill.sfxOnLoop, element.owner, element.position);
        }
        running[element.values.uniqueId] = new(skill, element.owner, element.position, nextLoop, now);
    }
}
