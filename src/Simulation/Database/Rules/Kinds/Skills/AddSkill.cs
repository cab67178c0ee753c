namespace VL2.Database.CustomRules;

/// <summary>The player has one skill more, behind the talent. There is a key for one: the first such rule counts.</summary>
public sealed class AddSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    public override SlotSkillInfo? addedCard => skill?.skill;
}
