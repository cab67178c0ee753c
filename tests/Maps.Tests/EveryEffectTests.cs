using VL2.Database.EnergySkills;

namespace Maps.Tests;

public class EveryEffectTests
{
    private const int Brawls = 12;

    public static TheoryData<string> skills => [.. SkillReductions.all.Keys];

    /// <summary>
    /// Without any one of its effects, a skill must lead to a different battle. The same applies to each change by levels, artifacts or heroes' skill
    /// trees. So none of them is useless, and none cancels another one.
    /// </summary>
    [Theory]
    [MemberData(nameof(skills))]
    public void EachPartOfASkillDoesSomething(string name)
    {
        var (_, whole, rests) = SkillReductions.all[name];
        var battles = new SkillBattle?[Brawls + 1];
        Assert.Empty(rests.Where(rest => IsInVain(rest.skill)).Select(rest => rest.part));

        bool IsInVain(SkillData rest) => Enumerable.Range(0, battles.Length).All(i => (battles[i] ??= Begin(whole, i)).IsSameAs(Begin(rest, i)));
    }

    private static SkillBattle Begin(SkillData skill, int number)
        => number == 0 ? new SkillDemonstration(skill) : new RandomSkillBattle(skill, number);
}
