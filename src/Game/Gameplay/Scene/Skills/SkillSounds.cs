using KX;
using KX.Content;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Plays the sounds of skills that the local players can hear: when a skill is cast, while it lasts and when it ends.</summary>
internal sealed class SkillSounds(GameplayComponent root)
{
    /// <summary>Seconds until the sound of a lasting skill starts again. The sounds are longer than this, so that there is no gap.</summary>
    private const float Pause = 2;

    /// <summary>The number of seconds after a cast within which its sound can still start.</summary>
    private const float Recent = 1;

    /// <summary>
    /// The active parts of skills, by skill, part and tick of the cast. Their ids aren't used as keys, because they can change when late commands
    /// roll the match back.
    /// </summary>
    private readonly Dictionary<(int item, int part, int tick), SkillSound> running = [];

    private readonly SkillSkins skillSkins = new(root.battle);

    private float now => root.battle.time.GetBattleTime();

    /// <param name="heard">The time at which the skill was last active.</param>
    private readonly record struct SkillSound(SkillData skill, Player owner, Vector2 place, float nextLoop, float heard);

    public void Update()
    {
        foreach (var item in root.battle.skills.items)
            foreach (var element in item.elements)
                if (!element.values.isComplete) Follow(skillSkins.Get(item), element);
        foreach (var (key, skillSound) in running)
            if (skillSound.heard != now)
            {
                running.Remove(key);
                Play(skillSound.skill.sfxOnEnd, skillSound);
            }
    }

    private void Follow(SkillData skill, SkillElement element)
    {
        ref var values = ref element.values;
        var key = (values.item, values.index, values.creationTick);
        var isKnown = running.TryGetValue(key, out var skillSound);
        skillSound = isKnown ? skillSound with { place = element.position } : new(skill, element.owner, element.position, now, now);
        if (!isKnown && element.element.isSpendsEnergy && !root.battle.time.IsPast(values.creationTick, Recent)) Play(skill.sfxOnUse, skillSound);
        if (now >= skillSound.nextLoop && !IsWaitingForOrder(element))
        {
            skillSound = skillSound with { nextLoop = now + Pause };
            Play(skill.sfxOnLoop, skillSound);
        }
        running[key] = skillSound with { heard = now };
    }

    /// <summary>Whether the skill still waits for the player's order, so that it has no lasting sound yet.</summary>
    private static bool IsWaitingForOrder(SkillElement element)
    {
        foreach (var effect in element.modificators)
            if (effect is PointsModificatorBase { isWaitingForOrder: true }) return true;
        return false;
    }

    private void Play(SoundId sound, in SkillSound skillSound)
    {
        if (root.battle.players.IsShownHere(skillSound.skill.sfxPlayersFilter, skillSound.owner)
            && root.perception.IsHeard(skillSound.owner, skillSound.place))
            AudioManager.Play(sound, skillSound.owner, skillSound.place);
    }
}
