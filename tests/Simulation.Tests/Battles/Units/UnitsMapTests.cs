using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace Simulation.Tests.Battles;

public class UnitsMapTests
{
    private readonly Battle battle = new TestMatch().Add(0, 0, 1, 10).Create();
    private readonly UnitsMap map;
    private StateList units;

    public UnitsMapTests() => map = new(battle);

    private Unit Create(float x, float y, int orientation = 0)
    {
        var unit = battle.units.GetUnit(battle.currentState.units.Add(ref units));
        (unit.values.position, unit.values.orientation) = (new(x, y), (byte)orientation);
        return unit;
    }

    private Unit Place(float x, float y)
    {
        var unit = Create(x, y);
        map.Set(unit.slot, unit.values.position);
        return unit;
    }

    /// <summary>Finds all units that a tower could see, in its search order.</summary>
    private List<int> Search(Vector2 tower, float range)
    {
        List<int> blocks = [], found = [];
        map.GetGridIndexesInRangeSquare(blocks, tower, range, range / 2);
        foreach (var block in blocks)
            foreach (var slot in map.GetUnitsIn(block))
                if (slot != 0) found.Add(slot);
        return found;
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 1, 1)]
    [InlineData(2, 1, 0)]
    [InlineData(3, 1, -1)]
    [InlineData(4, 0, -1)]
    [InlineData(5, -1, -1)]
    [InlineData(6, -1, 0)]
    [InlineData(7, -1, 1)]
    public void GetTargetFindsUnitsOnlyInLookDirection(int orientation, int x, int y)
    {
        var target = Place(100 + 50 * x, 100 + 50 * y);
        Place(100 + 75 * x, 100 + 75 * y).values.invisibleTimer = 10;
        Assert.Equal(target.slot, map.GetTarget(Create(100, 100, orientation), 150));
        Assert.Equal(0, map.GetTarget(Create(100, 100, (orientation + 4) % 8), 150));
        Assert.Equal(0, map.GetTarget(Create(100, 100, orientation), 30));
        map.Clear();
        Assert.Equal(0, map.GetTarget(Create(100, 100, orientation), 150));
    }

    [Theory]
    [InlineData(-1, -1)]
    [InlineData(-1, 1)]
    [InlineData(1, -1)]
    [InlineData(1, 1)]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    public void TowerRangeSearchStopsAtMapEdges(int x, int y)
    {
        var edge = battle.multiscreen.GetMapSize() * 0.5f - new Vector2(1, 1);
        var inCorner = Place(x * edge.x, y * edge.y);
        for (var height = -5; height <= 5; height++) Place(x == 0 ? 400 : -x * edge.x, height * 150);
        Assert.Equal([inCorner.slot], Search(new(x * (edge.x - 150), y * (edge.y - 80)), 250));
    }

    [Fact]
    public void RangeSearchFindsEachUnitOnce()
    {
        var expected = new List<int>();
        for (var angle = 0; angle < 24; angle++)
            expected.Add(Place(130 + 249 * Arithmetic.Cos(angle * MathF.PI / 12), -70 + 124 * Arithmetic.Sin(angle * MathF.PI / 12)).slot);
        var found = Search(new(130, -70), 250);
        Assert.Equal(expected, found.Order());
    }
}
