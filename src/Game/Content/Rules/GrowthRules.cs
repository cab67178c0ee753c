using VL2.Database;

namespace VL2.Content.Rules;

// Whoever pays for a level has to get something for it.

internal sealed class HeroPassiveRule : RecordRule<HeroPassiveInfo>
{
    protected override void Check(HeroPassiveInfo skill)
    {
        ExpectTitleAndIcon(skill);
        Expect(!skill.description.IsNone(), "description", "Players ask what they would learn");
        Expect(skill.levels.Length > 0, "levels", "There is nothing to learn");
        for (var i = 0; i < skill.levels.Length; i++)
            Expect(Growth.IsBetter(skill.levels[i].rules, skill.levels.ElementAtOrDefault(i - 1)?.rules), $"levels.{i}", Growth.Fault);
    }
}

internal sealed class PassiveSkillRule : RecordRule<PassiveSkillInfo>
{
    protected override void Check(PassiveSkillInfo skill)
    {
        ExpectTitleAndIcon(skill);
        Expect(!skill.description.IsNone(), "description", "Players ask what they would learn");
        Expect(skill.factorLevels.Length > 0, "factorLevels", "There is nothing to learn");
        for (var i = 0; i < skill.factorLevels.Length; i++)
            Expect(Growth.IsBetter(skill.factorLevels[i], skill.factorLevels.ElementAtOrDefault(i - 1)), $"factorLevels.{i}", Growth.Fault);
    }
}

internal sealed class CustomRulesRule : RecordRule<CustomRulesInfo>
{
    protected override void Check(CustomRulesInfo record) => Expect(record.rules.Length > 0, "rules", "Without rules nothing changes");
}

internal sealed class HeroRanksRule : RecordRule<HeroCustomRulesInfo>
{
    protected override void Check(HeroCustomRulesInfo ranks)
    {
        var all = ranks.customRulesForRanks ?? [];
        for (var i = 0; i < all.Length; i++)
        {
            Expect(all[i].rank == i + 1, $"customRulesForRanks.{i}", "The ranks stand here in their order, from 1");
            Expect(all[i].customRulesInfo != null, $"customRulesForRanks.{i}", "A rank without rules brings nothing");
        }
    }
}
