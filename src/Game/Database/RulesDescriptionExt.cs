namespace VL2.Database;

public static class RulesDescriptionExt
{
    extension(CustomRulesInfo rules)
    {
        /// <summary>
        /// What they change in a battle, with the numbers of the rules and of the skills that these cast. Empty for what needs no words.
        /// </summary>
        public string Describe() => DataText.Write(rules.keyGameplayTooltip,
            [.. rules.rules, .. rules.rules.SelectMany(rule => rule.ownSkill?.GetParts() ?? [])]);
    }
}
