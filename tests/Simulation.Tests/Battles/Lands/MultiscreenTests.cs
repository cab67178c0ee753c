using KX;

namespace Simulation.Tests.Battles;

public class MultiscreenTests
{
    [Theory]
    [InlineData(0, 1360, -760, true)]
    [InlineData(0, 1360.01f, 0, false)]
    [InlineData(0, 0, -760.1f, false)]
    [InlineData(-2720, 1360, 0, true)]
    [InlineData(-2720, 4080, 760, true)]
    [InlineData(-2720, 1359, 0, false)]
    public void IsPointInsideScreenFollowsScreenOffset(float offset, float x, float y, bool isInside)
    {
        var match = new TestMatch { header = { useCustomMapSize = true, customMapSize = new(5440, 1520) } };
        var battle = match.Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Load();
        battle.multiscreen.SetOffset(new(offset, 0));
        Assert.Equal(isInside, battle.multiscreen.IsPointInsideScreen(null, new Vector2(x, y)));
        Assert.Equal(new Vector2(5440, 1520), battle.multiscreen.GetMapSize());
    }

    [Fact]
    public void ArmiesAreLimitedByTheBuildingsOnTheScreen()
    {
        var battle = new TestMatch().Add(-500, 0, 1, 10).Add(2000, 0, 1, 10).Add(500, 0, 2, 10).Load();
        var player = battle.players.players[0];
        Assert.Equal(50, player.values.army.currentUnitsMaxCount);
        battle.multiscreen.SetOffset(new(-700, 0));
        Assert.Equal(100, player.values.army.currentUnitsMaxCount);
    }
}
