using Game.Tests;
using KX.Engine;
using Stage.Drawing;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;

namespace Gallery.Tests;

/// <summary>Tests changing the language in a battle's menu while other pages wait below it.</summary>
public class LanguageTests
{
    private readonly Pictures pictures = GameContent.Load();

    /// <summary>Some pages show the time of day, and a minute could end between the two readings.</summary>
    private readonly DateTimeOffset now = WallClock.UtcNow;

    [Theory]
    [InlineData("screens/replays")]
    [InlineData("screens/result/victory")]
    [InlineData("screens/result/story")]
    [InlineData("screens/room")]
    [InlineData("screens/map")]
    [InlineData("campaign/briefing")]
    public void LanguageChangeUpdatesAllTextsOfOpenPages(string name)
    {
        var scene = Scene.All.First(scene => scene.name == name);
        Assert.Equal(Read(scene, "ru"), Read(scene, "en"));
    }

    /// <summary>Opens a scene in a language, changes to Russian, and returns the scene's texts.</summary>
    private string Read(Scene scene, string language)
    {
        GameReset.Forget();
        WallClock.StopAt(now);
        Localization.SetLanguage(language);
        var driver = new Driver();
        var nodes = scene.Open(driver.stage, pictures);
        driver.Settle();
        Localization.SetLanguage("ru");
        driver.Settle();
        var seen = driver.Dump();
        WindowSystem.HideAll();
        nodes.Destroy();
        driver.Settle();
        return seen;
    }
}
