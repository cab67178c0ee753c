using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Profiles;

/// <summary>Knows all cards that players can have, and all talents.</summary>
public static class SkillsManager
{
    /// <summary>The cards that fit a slot, in the order in which they were made.</summary>
    public static HeroEquipSkillHeader[] GetAllSkills(SkillSlotType slot)
        => [.. DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => (card.allowedSlot & slot) != 0).OrderBy(card => card.clientId)];

    public static HeroEquipSkillHeader? GetSkill(int clientId) => DatabaseManager.instance.matches.FindCard(clientId);

    public static HeroTalentSkillHeader? GetTalent(int clientId)
        => DatabaseManager.GetFilteredFirst<HeroTalentSkillHeader>(talent => talent.clientId == clientId);
}
