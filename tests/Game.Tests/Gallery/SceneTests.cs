using KX.Engine;
using Stage.Drawing;
using Stage.Testing;
using Stage.Texts;
using VL2.Gallery;

namespace Game.Tests.Gallery;

public class SceneTests
{
    [Fact]
    public void Scenes_are_found_sorted_and_each_once()
    {
        var names = Scene.All.Select(scene => scene.name).ToArray();
        Assert.Contains("input/press", names);
        Assert.Equal(names.Distinct().Order(StringComparer.Ordinal), names);
    }

    [Fact]
    public void The_gallery_leads_to_a_scene_and_its_neighbours_and_back()
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        Localization.Load(ContentFolder.Of("texts"));
        var driver = new Driver();
        new SceneBrowser(driver.stage, pictures).ShowList();

        driver.Click("input/press");
        Assert.Contains("Press me", driver.Dump());
        driver.Click("icon/left");
        Assert.DoesNotContain("Press me", driver.Dump());
        driver.Click("icon/arrow");
        driver.Click("Press me");
        driver.Click("icon/back");
        Assert.Contains("input/press", driver.Dump());
        Assert.DoesNotContain("Press me", driver.Dump());
    }
}
