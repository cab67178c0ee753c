using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.MapEditor;
using VL2.Views.Ground;

namespace Game.Tests.MapEditor;

/// <summary>Rivers and lakes that players draw, and how roads cross them.</summary>
public sealed class CrossingsTests : IDisposable
{
    private readonly OpenEditor open = new();

    private static MapState state => OpenEditor.screen.edited.state;

    private static MapScenery land => state.scenery;

    public void Dispose() => open.Dispose();

    [Theory]
    [InlineData("Diagonally", -140, -700)]
    [InlineData("Diagonally", -60, -500)]
    [InlineData("Left and right", -140, -700)]
    [InlineData("On all four sides", -140, -700)]
    public void RiverNearTheMiddleMergesWithItsCopies(string sides, float x, float end)
    {
        Clear(sides);
        Draw("Water", [new(x, 720), new(x, end)]);
        var river = Assert.Single(land.water);
        Assert.All(river.points, position => Assert.InRange(position.x, -1, 1));
        Assert.Equal((1080, -1080), (river.points[0].y, river.points[^1].y));
    }

    private void Clear(string sides)
    {
        OpenEditor.screen.ShowWholeMap();
        open.driver.Settle();
        open.driver.Click("Clear the map");
        open.driver.Settle();
        ChooseSides(sides);
    }

    private void ChooseSides(string name)
    {
        OpenEditor.screen.ShowWholeMap();
        open.driver.Settle();
        var sides = WindowSystem.Current!.FindAllInChildren<VariantsComponent>().Single(choice => choice.text.text == "Diagonally");
        while (sides.text.text != name) sides.MoveLeft();
        open.driver.Click("Done");
        open.driver.Settle();
    }

    private void Draw(string what, IEnumerable<Vector2> stroke)
    {
        open.driver.Click(what);
        open.Draw(stroke);
        open.driver.WaitUntil(() => state.hasRoads);
    }
}
