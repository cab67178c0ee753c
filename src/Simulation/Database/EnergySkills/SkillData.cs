using KX.Content;
using VL2.Gameplay.Modules;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Database.EnergySkills;

/// <summary>What a skill does in a battle.</summary>
public sealed class SkillData : DatabaseServerMonoItem<SkillData>
{
    public SkillType botSkill;

    /// <summary>The skill can't be cast on buildings where a skill of one of these types is active.</summary>
    public SkillType[]? excludeSkillsTypes;
    public AffectType affectType;
    public bool isSpecial;

    // In seconds.
    public OverridableFloat cooldown;

    /// <summary>Seconds until the skill is ready for the first time. Below 0 it stays locked.</summary>
    public float initialCooldown;

    /// <summary>Seconds until the skill is ready after a script has reset all cooldowns; usually 0.</summary>
    public float startCooldown;

    public LocalizationKey keyTipOnDrag;
    public SkillDataElement[] items = [];

    /// <summary>The players who hear the skill, relative to the one who casts it.</summary>
    public PlayersModule.PlayersFilter sfxPlayersFilter;
    public SoundId sfxOnUse;
    public SoundId sfxOnLoop;
    public SoundId sfxOnEnd;

    /// <summary>A copy of the skill with copies of its parts, so that upgrades can change them.</summary>
    public SkillData Copy()
    {
        var copy = Instantiate(this);
        copy.items = DeepCopy.Of(items);
        return copy;
    }

    /// <summary>All that upgrades can change: the skill, its elements, their filters, effects and looks, and the conditions that end them.</summary>
    public IEnumerable<object> GetParts()
    {
        yield return this;
        foreach (var element in items)
        {
            yield return element;
            if (element.filter != null) yield return element.filter;
            foreach (var looks in element.visualEffects) yield return looks;
            foreach (var effect in element.modificators)
            {
                yield return effect;
                foreach (var looks in effect.visualEffects) yield return looks;
            }
            foreach (var condition in element.deactivateConditionsInfo) yield return condition;
        }
    }
}
