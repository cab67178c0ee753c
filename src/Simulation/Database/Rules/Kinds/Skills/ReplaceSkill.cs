namespace VL2.Database.CustomRules;

/// <summary>Whoever takes one card along finds another in its place.</summary>
public sealed class ReplaceSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    /// <summary>It has the level of the card, as far as it has so many.</summary>
    public HeroEquipSkillHeader? replacement;

    public override SlotSkillInfo ReplaceCard(SlotSkillInfo card)
    {
        var level = Array.Find(skill?.levels ?? [], level => level.skill == card)?.level;
        return level == null ? card : replacement?.GetLevelInfo(level.Value) ?? replacement?.GetLastLevelInfo() ?? card;
    }
}
