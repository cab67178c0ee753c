namespace VL2.Database;

/// <summary>A skill card that players put into the slots of their heroes.</summary>
public sealed class HeroEquipSkillHeader : HeroSkillHeader<HeroEquipSkillHeader>
{
    public SkillSlotType allowedSlot = SkillSlotType.Any;
    public CardRarity rarity;
}

public enum CardRarity
{
    Bronze,
    Silver,
    Gold,
}
