using VL2.Database.EnergySkills;

namespace Maps.Tests;

public class EveryEffectTests
{
    private const int Brawls = 12;

    public static TheoryData<string> skills => [.. SkillParts.all.Keys];

    /// <summary>
    /// Without any of its effects a skill leads to another battle, and so it does without anything that levels, artifacts or heroes' trees change
    /// about it: none comes in vain, or keeps another one off.
    /// </summary>
    [Theory]
    [MemberData(nameof(skills))]
    public void EachPartOfASkillDoesSomething(string name)
    {
        var (_, whole, rests) = SkillParts.all[name];
        var battles = new SkillBattle?[Brawls + 1];
        Assert.Empty(rests.Where(rest => IsInVain(rest.skill)).Select(rest => rest.part));

        bool IsInVain(SkillData rest) => Enumerable.Range(0, battles.Length).All(i => (battles[i] ??= Begin(whole, i)).IsSameAs(Begin(rest, i)));
    }

    private static SkillBattle Begin(SkillData skill, int number) => number == 0 ? new SkillShow(skill) : new SkillBrawl(skill, number);
}
