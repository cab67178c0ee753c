using Game.Tests;
using KX;
using Stage.Drawing;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;

namespace Gallery.Tests;

public class SceneTests
{
    private static readonly (int width, int height)[] sizes = [(1280, 720), (1024, 768), (1680, 720)];
    private static readonly float[] interfaceScales = [0.8f, 1, 1.6f];

    /// <summary>All of the interface fades there, and nobody reads it.</summary>
    private static readonly string[] fading = ["battle/gorvak-falls", "battle/gorvak-tumbles"];

    private readonly Pictures pictures = GameContent.Load();

    [Fact]
    public void ScenesAreFoundSortedAndEachOnce()
    {
        var names = Scene.All.Select(scene => scene.name).ToArray();
        Assert.Contains("stage/buildings", names);
        Assert.Equal(names.Distinct().Order(StringComparer.Ordinal), names);
    }

    [Fact]
    public void EveryPictureCanBeReadAndDrawn()
    {
        pictures.Preload(pictures.FindAll());
        Assert.Empty(pictures.Faults);
    }

    /// <summary>In two parts, so that two processes can share them.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void EverySceneHasRoomForItsTextsAndButtonsAndMissesNothing(int part)
    {
        string[] faults = [.. from scene in Scene.All.Where((_, index) => index % 2 == part)
                              from language in Localization.languages
                              from fault in Look(scene, language)
                              select $"{scene.name} ({language}): {fault}"];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
        Assert.Empty(Localization.Faults);
        Assert.Empty(pictures.Faults);
    }

    /// <summary>Opens the scene once, since that takes by far the longest, and then shows it in all sizes.</summary>
    private IEnumerable<string> Look(Scene scene, string language)
    {
        Localization.SetLanguage(language);
        CallbackTable.enabled = true;
        var driver = new Driver();
        var nodes = scene.Open(driver.stage, pictures);
        if (language == Localization.languages[0])
            foreach (var fault in Paint(driver).Where(_ => !fading.Contains(scene.name))) yield return fault;
        var showsWindow = WindowSystem.Windows.Any();
        if (!showsWindow) yield break; // such as a map: it has no texts and buttons that could lack room
        foreach (var (width, height) in sizes)
            foreach (var scale in interfaceScales)
            {
                driver.Resize(width, height, scale);
                if ((width, height) == sizes[^1]) driver.TakePad(); // whose prompts need room as well
                driver.Settle();
                foreach (var fault in LayoutFaults.Find()) yield return $"{fault} at {width}x{height}, interface {scale:0%}";
            }
        WindowSystem.HideAll();
        nodes.Destroy();
        driver.Settle();
        if (WindowSystem.root.Children.Count > 0) yield return "doesn't go away";
        foreach (var listener in ForgottenListeners.Find().Concat(ForgottenListeners.FindInTable())) yield return $"is gone, but {listener}";
    }

    /// <summary>Pictures are asked for when they are drawn. On a small screen that is done soonest, and tells as well what can't be read.</summary>
    private IEnumerable<string> Paint(Driver driver)
    {
        driver.Resize(640, 360, 1);
        driver.Settle();
        return driver.FindPaleWriting(pictures);
    }
}
