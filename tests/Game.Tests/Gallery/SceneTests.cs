using Stage.Drawing;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;

namespace Game.Tests.Gallery;

public class SceneTests
{
    private static readonly Pictures pictures = GameContent.Load();

    /// <summary>The others, such as the maps, have no texts and buttons that could lack room.</summary>
    private static readonly Scene[] scenesWithWindows = [.. Scene.All.Where(ShowsWindow)];

    /// <summary>Without it the languages are asked for first, and there are none.</summary>
    public SceneTests() => GameContent.Load();

    [Fact]
    public void ScenesAreFoundSortedAndEachOnce()
    {
        var names = Scene.All.Select(scene => scene.name).ToArray();
        Assert.Contains("stage/buildings", names);
        Assert.Equal(names.Distinct().Order(StringComparer.Ordinal), names);
    }

    [Theory]
    [InlineData(1280, 720, 0.8f)]
    [InlineData(1280, 720, 1)]
    [InlineData(1280, 720, 1.6f)]
    [InlineData(1024, 768, 0.8f)]
    [InlineData(1024, 768, 1)]
    [InlineData(1024, 768, 1.6f)]
    [InlineData(1680, 720, 0.8f)]
    [InlineData(1680, 720, 1)]
    [InlineData(1680, 720, 1.6f)]
    public void EverySceneHasRoomForItsTextsAndButtons(int width, int height, float scale)
    {
        var faults = from language in Localization.languages
                     from scene in scenesWithWindows
                     from fault in Look(scene, language)
                     select $"{scene.name} ({language}): {fault}";
        Assert.Empty(faults);

        string[] Look(Scene scene, string language)
        {
            Localization.SetLanguage(language);
            var driver = new Driver(width, height, scale);
            var nodes = scene.Open(driver.stage, pictures);
            driver.Settle();
            var found = LayoutFaults.Find().ToArray();
            WindowSystem.HideAll();
            nodes.Destroy();
            driver.Settle();
            return WindowSystem.root.Children.Count == 0 ? found : [.. found, "doesn't go away"];
        }
    }

    private static bool ShowsWindow(Scene scene)
    {
        scene.Open(new Driver().stage, pictures);
        return WindowSystem.Windows.Any();
    }
}
