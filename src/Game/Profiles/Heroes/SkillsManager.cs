using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Profiles;

/// <summary>The records of all cards and talents.</summary>
public static class SkillsManager
{
    /// <summary>Returns the cards that fit a slot, sorted by id.</summary>
    public static HeroEquipSkillHeader[] GetAllSkills(SkillSlotType slot)
        => [.. DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => (card.allowedSlot & slot) != 0).OrderBy(card => card.clientId)];

    public static HeroEquipSkillHeader? GetSkill(int clientId) => DatabaseManager.instance.matches.FindCard(clientId);

    public static HeroTalentSkillHeader? GetTalent(int clientId)
        => DatabaseManager.GetFilteredFirst<HeroTalentSkillHeader>(talent => talent.clientId == clientId);
}
