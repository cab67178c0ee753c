using KX.Content;
using VL2.Database.EnergySkills;

namespace VL2.Database;

/// <summary>A skill with all its levels.</summary>
public abstract class HeroSkillHeader<T> : DatabaseItem<T>
{
    public int clientId;

    /// <summary>The levels in ascending order.</summary>
    public LevelItem[]? levels;

    public SlotSkillInfo? skill => levels?.FirstOrDefault()?.skill;

    public int lastLevel => levels?.LastOrDefault()?.level ?? 0;

    /// <summary>Adds what the records of later levels leave out: the description, and the abilities of earlier levels.</summary>
    public override void OnRead()
    {
        SkillNews[] learned = [];
        foreach (var level in (levels ?? []).Select(item => item.skill).OfType<SlotSkillInfo>())
        {
            level.skillDescription ??= skill?.skillDescription;
            level.learned = learned;
            learned = [.. level.news];
        }
    }

    public SlotSkillInfo? GetLevelInfo(int level) => levels?.FirstOrDefault(item => item.level == level)?.skill;

    /// <summary>Whether a card is one of the levels of this skill.</summary>
    public bool Has(SlotSkillInfo card) => levels?.Any(item => item.skill == card) == true;

    public SlotSkillInfo? GetLastLevelInfo() => levels?.LastOrDefault()?.skill;

    public sealed class LevelItem
    {
        public int level;
        public SlotSkillInfo? skill;
    }
}

/// <summary>A skill card that players put into the slots of their heroes.</summary>
public sealed class HeroEquipSkillHeader : HeroSkillHeader<HeroEquipSkillHeader>
{
    public SkillSlotType allowedSlot = SkillSlotType.Any;
    public CardRarity rarity;

    /// <summary>The name of the number that the levels improve; none for the general name of this kind of upgrade.</summary>
    public LocalizationKey levelText;
}

public enum CardRarity
{
    Bronze,
    Silver,
    Gold,
}
