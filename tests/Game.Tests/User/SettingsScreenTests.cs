using System.Text.Json;
using Gameplay.Tests;
using KX.Content;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;
using VL2.Matches;
using VL2.User;

namespace Game.Tests.User;

public sealed class SettingsScreenTests : IDisposable
{
    private readonly Driver driver = new();
    private readonly List<SoundId> heard = [];

    public SettingsScreenTests()
    {
        GameContent.Load();
        settings.CopyFrom(new() { fullscreen = false, resolutionIndex = 2 });
        settings.Apply();
        Sound.Played += AddSound;
    }

    private static Settings settings => UsersManager.instance.settings;

    public void Dispose() => Sound.Played -= AddSound;

    /// <summary>With large texts the button below starts farther left than this one, but it is still below, not to the left.</summary>
    [Theory]
    [InlineData(1, Key.Right)] // the button is at the right edge there
    [InlineData(1.3f, Key.Left)]
    [InlineData(1.6f, Key.Left)]
    public void ArrowKeyKeepsSelectionIfNothingLiesThere(float interfaceScale, Key arrow)
    {
        driver.Resize(1280, 720, interfaceScale);
        Open();
        driver.Key(Key.Tab);
        var container = driver.Find("Here");
        WindowInput.Select(container);
        driver.Key(arrow);
        Assert.Equal(container.description, WindowInput.Selected!.description);
    }

    /// <summary>Servers can change texts, and thousands of empty lines above the button for other servers would make it unreachable.</summary>
    [Fact]
    public void LongServerTextsDontHideTheServerSettings()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-texts-");
        File.WriteAllText(Path.Combine(folder.FullName, "en.json"), JsonSerializer.Serialize(
            Localization.keys.ToDictionary(key => key, key => key.StartsWith("Settings|") ? new string('\n', 4000) : Localization.Get(key))));
        Localization.Load(folder.FullName);
        folder.Delete(recursive: true);
        Open();
        Assert.InRange(driver.Find("Here").placeOnStage.yMax, 0, 720);
    }

    [Fact]
    public void OpeningReplacesUnsupportedValuesWithoutSound()
    {
        (settings.fpsLimit, settings.musicVolume, settings.uiSize) = (45, 0.5f, 9);
        var changes = 0;
        settings.onChanged += () => changes++;
        Open();
        Assert.Equal((30, 2, 1), (settings.fpsLimit, settings.uiSize, changes));
        Assert.DoesNotContain(Theme.pressSound, heard);
    }

    [Fact]
    public void LeavingFullScreenUsesShownWindowSize()
    {
        settings.fullscreen = true;
        Open();
        driver.Click("Full screen");
        Assert.Equal((false, 0.75f), (Screen.isFullScreen, Screen.resolution));
        Assert.Contains("1440x810", driver.Dump());
    }

    [Fact]
    public void EveryChangeCountsAtOnceAndAtTheNextStart()
    {
        Open();
        driver.Click("Full screen");
        Press<VariantsComponent>("Normal", Key.Right);
        Press<VariantsComponent>("30", Key.Right);
        Press<SliderComponent>("5", Key.Left);
        Assert.Equal((true, 1.6f, 60, 0.4f), (Screen.isFullScreen, Screen.interfaceScale, Application.targetFrameRate, Sound.musicVolume));
        Assert.True(UsersManager.ReadSettings()!.IsEqualsTo(settings));

        Screen.isFullScreen = false; // changed by the player's key
        driver.Click("Vertical sync");
        Assert.Equal((false, false), (Screen.isFullScreen, Screen.verticalSync));
    }

    [Fact]
    public void SettingsWithoutEffectAreLocked()
    {
        Open(tab: 1);
        Assert.False(Find<VariantsComponent>("100%").interactable);
        driver.Click("I see no colours at all");
        Assert.False(settings.colorblind.achromatopsia);

        driver.Click("As many as in the last battle");
        driver.Click("Colours for colour-blind eyes");
        driver.Click("I see no colours at all");
        Press<VariantsComponent>("100%", Key.Left);
        Assert.Equal((2, true), (settings.armyPercentIndex, settings.colorblind.achromatopsia));
    }

    [Fact]
    public void MatchPausesWhileSettingsAreOpen()
    {
        var match = new PlayedMatch();
        match.driver.Key(Key.Escape);
        match.driver.Click("Settings");
        match.driver.Settle();
        Assert.DoesNotContain("Who made Velmora", match.driver.Dump());
        var tick = match.battle.tick;
        match.driver.Run(1);
        match.driver.Key(Key.Escape);
        match.driver.Settle();
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        Assert.Equal(tick, match.battle.tick);
    }

    [Theory]
    [InlineData("Settings", "slider")]
    [InlineData("Keys", "button \"Keys\"")]
    public void KeyboardSelectionStartsInOpenTab(string way, string selected)
    {
        var match = new PlayedMatch();
        match.driver.Key(Key.Escape);
        match.driver.Click(way);
        match.driver.Settle();
        match.driver.Key(Key.Tab);
        Assert.StartsWith(selected, WindowInput.Selected!.description);
    }

    [Fact]
    public void AMatchFollowsTheSettingsAtOnce()
    {
        var match = new PlayedMatch();
        settings.armyPercentIndex = 1;
        settings.longPressOnSettingsButton = true;
        match.driver.Run();
        Assert.Equal(0.5f, match.gameplay.playerInput!.share.percent);

        match.driver.Click("icon/pause");
        Assert.False(WindowSystem.IsOpen<PopupMenuScreen>());
        match.driver.Press(match.driver.Find("icon/pause").placeOnStage.center);
        match.driver.Run(1);
        Assert.True(WindowSystem.IsOpen<PopupMenuScreen>());
    }

    [Fact]
    public void ArrowStaysUnderPointerWhenInterfaceSizeChanges()
    {
        Open();
        var size = Find<VariantsComponent>("Normal");
        var pointer = size.right.placeOnStage.center;
        driver.Click(size.right);
        driver.Resize(1280, 720, Screen.interfaceScale);
        driver.Settle();
        Assert.Same(size, WindowInput.FindAt(pointer / Screen.interfaceScale)?.FindInParents<VariantsComponent>());
    }

    private void Open(int tab = 0)
    {
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(tab));
        driver.Settle();
    }

    private void Press<T>(string value, Key key) where T : WindowComponent
    {
        WindowInput.Select(Find<T>(value));
        driver.Key(key);
    }

    private static T Find<T>(string value) where T : WindowComponent
        => WindowSystem.Current!.FindAllInChildren<T>().First(part => part.isActiveInTree && part.description!.Split(' ')[^1].Trim('"') == value);

    private void AddSound(SoundId sound, SoundPlace soundPlace) => heard.Add(sound);
}
