using VL2.Views.Ground;

namespace Game.Tests.Views;

public class DeepWaterMaskTests
{
    [Theory]
    [InlineData(0, 0, false, true)]
    [InlineData(300, 0, false, false)] // on the bank
    [InlineData(0, 100, false, false)] // on the bridge
    [InlineData(0, 0, true, false)] // on ice
    [InlineData(90000, 0, false, false)]
    public void OnlyOpenWaterIsDeep(float x, float y, bool isFrozen, bool isDeep)
    {
        var scenery = new MapScenery
        {
            style = new() { frozen = isFrozen },
            water = [new() { points = [new(-200, -200), new(200, -200), new(200, 200), new(-200, 200)] }],
            bridges = [new() { points = [new(-300, 100), new(300, 100)], width = 60 }],
        };
        Assert.Equal(isDeep, new DeepWaterMask(scenery).Contains(new(x, y)));
    }
}
