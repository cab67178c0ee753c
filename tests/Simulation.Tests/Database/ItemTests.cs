using VL2.Database;
using VL2.Database.Values;
using VL2.Gameplay.Modules;

namespace Simulation.Tests.Database;

public class ItemTests
{
    [Fact]
    public void ARecordIsKnownByItsId()
    {
        var hero = new HeroInfo { id = 7 };
        Assert.True(hero == DataAsset.Instantiate(hero));
        Assert.False(hero == new HeroInfo { id = 8 });
        Assert.False(new HeroInfo() == new HeroInfo());
        Assert.False(new HeroInfo { id = 7, inDatabase = false } == hero);
        Assert.False(hero == null);
    }

    [Fact]
    public void CopyOfRecordWithoutIdIsNotEqual()
    {
        var hero = new HeroInfo();
        Assert.False(hero == DataAsset.Instantiate(hero));
        Assert.NotEqual(hero.GetHashCode(), DataAsset.Instantiate(hero).GetHashCode());
    }

    [Fact]
    public void CopyForBattleLeavesSharedParametersUnchanged()
    {
        var shared = new BattleParametersInfo();
        var own = shared.CopyForBattle();
        own.units.speed = own.buildings.productionSpeedMultiplier = own.morale.pointsIncreaseMultiplier = own.common.endGameTimeout = 77;
        Assert.DoesNotContain(77,
            new[] { shared.units.speed, shared.buildings.productionSpeedMultiplier, shared.morale.pointsIncreaseMultiplier,
                shared.common.endGameTimeout });
    }

    [Theory]
    [InlineData(Sign.Add, 20, 50, 60)]
    [InlineData(Sign.Set, 20, 50, 10)]
    public void EvalReverseUndoesPercentValue(Sign sign, float percent, float on, float result)
    {
        var value = new FloatWithPercentValue { sign = sign, value = percent, valueAsPercent = true };
        Assert.Equal(result, value.Eval(on, NoChance.instance), 3);
        Assert.Equal(on, value.EvalReverse(result, NoChance.instance), 3);
    }

    private sealed class NoChance : IRandomModule
    {
        public static readonly NoChance instance = new();

        public float GetFloat(float min, float max) => throw new InvalidOperationException("A constant needs no chance");

        public int GetInt(int min, int max) => throw new InvalidOperationException("A constant needs no chance");
    }
}
