/*
 * Checks the formulas of VL2.Math for experience, prices, mana, rounding, keys and grids. They
 * work on their arguments alone, so the tests need no set-up, and GoldToGems gets its rates
 * through a function passed to it. Most cases sit at the limits where a formula changes or rounds.
 */
using KX;

namespace Simulation.Tests.MathTests;

public class FormulaTests
{
    /// <summary>
    /// A level begins exactly at its limit: 199 is the last point of level 1, and 200 starts level
    /// 2 with 0 gained. Below zero the level is 0. From level 50 each one takes 7550, so two more
    /// and 5 points give level 52.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 0, 200)]
    [InlineData(0, 1, 0, 200)]
    [InlineData(199, 1, 199, 200)]
    [InlineData(200, 2, 0, 500)]
    [InlineData(5449, 7, 1249, 1250)]
    [InlineData(193399, 49, 7549, 7550)]
    [InlineData(193400, 50, 0, 7550)]
    [InlineData(193400 + 2 * 7550 + 5, 52, 5, 7550)]
    public void LevelFollowsFromExperience(int experience, int level, int gained, int size)
    {
        Assert.Equal(level, VL2.Math.GetLevelFromExperience(experience, out var currentLevelExp, out var currentLevelExpMax));
        Assert.Equal((gained, size), (currentLevelExp, currentLevelExpMax));
    }

    /// <summary>
    /// The limits belong to the next rate: 9999 * 0.01 rounds to 100, while 10000 * 0.005 is 50.
    /// The price is at least 1, even for a negative amount.
    /// </summary>
    [Theory]
    [InlineData(9999, 100)]
    [InlineData(10000, 50)]
    [InlineData(99999, 500)]
    [InlineData(100000, 200)]
    [InlineData(1, 1)]
    [InlineData(-500, 1)]
    public void LargerAmountsOfGoldHaveTheirOwnRate(int gold, int gems)
        => Assert.Equal(gems, VL2.Math.GoldToGems(gold, key => key switch
        {
            "GemsToGold|less10000" => 0.01f,
            "GemsToGold|less100000" => 0.005f,
            "GemsToGold|greater100000" => 0.002f,
            _ => 0,
        }));

    /// <summary>
    /// A rate of 0 means there is no price, which is told apart from a price of 0 by null.
    /// </summary>
    [Fact]
    public void GoldHasNoPriceWithoutARate() => Assert.Null(VL2.Math.GoldToGems(1_000_000, _ => 0));

    [Fact]
    public void EnergyIsShownInWholeUnitsOfMana()
    {
        // 50 units of energy are one of mana. 399 / 50 = 7.98 is cut to a half step, 7.5, and 600
        // may exceed the maximum of 500.
        Assert.Equal(7.5f, VL2.Math.GetUIMana(399, 500));
        Assert.Equal(12, VL2.Math.GetUIMana(600, 500));
        // Costs are rounded up to tenths, 2.52 to 2.6, but an excess as tiny as 0.001 is ignored.
        Assert.Equal([2.5f, 2.6f, 3], new[] { 125.001f, 126, 149 }.Select(VL2.Math.GetUISkillCost));
        // A started unit counts in full: 31 / 10 gives 4.
        Assert.Equal(4, VL2.Math.SecondsToGems(31, 10));
    }

    [Fact]
    public void RoundingCutsTowardsZero()
    {
        Assert.Equal(2.34f, VL2.Math.RoundBy2(2.349f));
        Assert.Equal(-2.34f, VL2.Math.RoundBy2(-2.349f));
        Assert.Equal(-1.234m, VL2.Math.Truncate(-1.23456m, 3));
        Assert.Equal(2m, VL2.Math.Truncate(2.9m, 0));
        // ByGrid goes up instead: 5 and 10 become 8 and 12, the next multiples of 4.
        Assert.Equal(new Vector2(8, 12), VL2.Math.ByGrid(new(5, 10), new(4, 4)));
    }

    [Fact]
    public void KeysKeepBothNumbersApart()
    {
        // The second number fills the upper 32 bits and the first the lower ones, so swapping them
        // gives another key.
        Assert.Equal(0x00000002_00000001, VL2.Math.GetKey(1, 2));
        Assert.Equal(-1L << 32 | 0xfffffffe, VL2.Math.GetKey(-2, -1));
    }

    [Fact]
    public void PercentagesCountFromOneOrFromAHundred()
    {
        Assert.Equal(0.25f, VL2.Math.GetPerc(1, 4));
        Assert.Equal(0, VL2.Math.GetPerc(1, 0));
        // 0.35 and 35 both mean 35 percent, and the 3.5 that results is cut to 3.
        Assert.Equal(3, VL2.Math.GetPercentFrom(0.35f, 10));
        Assert.Equal(3, VL2.Math.GetPercentFrom(35, 10));
        Assert.Equal(6, VL2.Math.ArraySum([1, 2, 3], -1));
        Assert.Equal(3, VL2.Math.ArraySum([1, 2, 3], 2));
    }

    [Fact]
    public void GridsAreMadeOfTwoTrianglesPerSquare()
    {
        VL2.Math.GenerateTriangles(3, 3, out var triangles);
        // 3 by 3 points enclose 4 squares, with 2 triangles of 3 indices each.
        Assert.Equal(24, triangles.Length);
        // Squares don't share corners: each has four of its own, so the second starts at 4 and the
        // fourth at 12.
        Assert.Equal([0, 1, 2, 1, 3, 2, 4, 5, 6, 5, 7, 6, 12, 13, 14], triangles[..15]);
    }
}
