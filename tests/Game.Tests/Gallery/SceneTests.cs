using VL2.Gallery;

namespace Game.Tests.Gallery;

public class SceneTests
{
    [Fact]
    public void Scenes_are_found_sorted_and_each_once()
    {
        var names = Scene.All.Select(scene => scene.name).ToArray();
        Assert.Contains("stage/meadow", names);
        Assert.Equal(names.Distinct().Order(StringComparer.Ordinal), names);
    }
}
