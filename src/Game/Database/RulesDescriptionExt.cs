namespace VL2.Database;

public static class RulesDescriptionExt
{
    extension(CustomRulesInfo rules)
    {
        /// <summary>
        /// Describes what the rules change in a battle. The text can contain numbers from the rules, and from the skills that they cast. Empty if the
        /// rules have no description.
        /// </summary>
        public string Describe() => TextPlaceholders.Write(rules.keyGameplayTooltip,
            [.. rules.rules, .. rules.rules.SelectMany(rule => rule.ownSkill?.GetParts() ?? [])]);
    }
}
