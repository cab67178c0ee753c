using VL2.Database.EnergySkills;

namespace VL2.Database;

public static class SkillDescriptionExt
{
    extension(SkillDescriptionInfo card)
    {
        /// <summary>What the skill does.</summary>
        /// <param name="skill">With the upgrades of a match; otherwise as the card has it.</param>
        /// <param name="next">The same at another level: then the text tells what changes.</param>
        public string Describe(SkillData? skill = null, SkillData? next = null)
            => DataText.Write(card.description, [.. (skill ?? card.skillResource!).GetParts()], next == null ? null : [.. next.GetParts()]);
    }
}
