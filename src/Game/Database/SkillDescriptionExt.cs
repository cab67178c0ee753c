using VL2.Database.EnergySkills;

namespace VL2.Database;

public static class SkillDescriptionExt
{
    extension(SkillDescriptionInfo card)
    {
        /// <summary>Describes what the skill does.</summary>
        /// <param name="skill">The skill with the upgrades of a match; null for the unchanged skill of the card.</param>
        public string Describe(SkillData? skill = null) => TextPlaceholders.Write(card.description, [.. (skill ?? card.skillResource!).GetParts()]);
    }

    extension(SlotSkillInfo level)
    {
        /// <summary>Describes what the skill does at this level.</summary>
        /// <param name="skill">The skill with the upgrades of a match; null for the skill as it is at this level.</param>
        public string Describe(SkillData? skill = null)
        {
            skill ??= level.GetSkillData(heroSkinIndex: 0);
            return $"{level.skillDescription!.Describe(skill)} {level.DescribeNews(skill)}".TrimEnd();
        }

        /// <summary>
        /// Describes the abilities that this level and earlier ones have added to the skill. Usually there are none, and the text is empty.
        /// </summary>
        /// <param name="skill">The skill with the upgrades of a match; null for the skill as it is at this level.</param>
        public string DescribeNews(SkillData? skill = null)
        {
            object[] parts = [.. (skill ?? level.GetSkillData(heroSkinIndex: 0)!).GetParts()];
            return string.Join(' ', level.news.Select(news => $"{TextPlaceholders.Write(news.text, parts)}."));
        }
    }
}
