using VL2.Database.EnergySkills;

namespace VL2.Database;

public static class SkillDescriptionExt
{
    extension(SkillDescriptionInfo card)
    {
        /// <summary>What the skill does.</summary>
        /// <param name="skill">With the upgrades of a match; otherwise as the card has it.</param>
        public string Describe(SkillData? skill = null) => DataText.Write(card.description, [.. (skill ?? card.skillResource!).GetParts()]);
    }
}
