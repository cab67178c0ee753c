using KX.Engine;
using Stage.Sounds;
using Stage.Texts;
using VL2.Managers;

namespace Game.Tests.Managers;

public sealed class SettingsTests
{
    [Fact]
    public void SettingsSurviveJsonAndMissingFieldsKeepDefaults()
    {
        var settings = new Settings { languageIndex = 1, musicVolume = 0.1f, vsync = false };
        settings.colorblind.achromatopsia = true;
        Assert.True(Settings.FromJson(settings.ToJson())!.IsEqualsTo(settings));
        Assert.StartsWith("""{"colorblind":{"enabled":false,"achromatopsia":true},"languageIndex":1,"qualityIndex":0,"armyPercentIndex":3""",
            settings.ToJson());

        Assert.True(Settings.FromJson("{}")!.IsEqualsTo(new()));
        Assert.Null(Settings.FromJson("{\"languageIndex\":"));
    }

    /// <summary>A server stores the player's settings, and could send any values.</summary>
    [Theory]
    [InlineData(1, 1e30f, 30, 1)]
    [InlineData(int.MaxValue, -5, 60, 0)]
    public void InvalidStoredSettingsAreCorrected(int fps, float volume, int expectedFps, float expectedVolume)
    {
        var written = new Settings { fpsLimit = fps, musicVolume = volume, sfxVolume = volume, voiceChatVolume = volume };
        var settings = Settings.FromJson(written.ToJson())!;
        Assert.Equal((expectedFps, expectedVolume, expectedVolume, expectedVolume),
            (settings.fpsLimit, settings.musicVolume, settings.sfxVolume, settings.voiceChatVolume));
    }

    [Fact]
    public void ACopyIsEqualUntilAnythingDiffers()
    {
        var settings = new Settings { fpsLimit = 60 };
        var copy = new Settings(settings);
        Assert.True(copy.IsEqualsTo(settings));
        copy.colorblind.achromatopsia = true;
        Assert.False(copy.IsEqualsTo(settings));
    }

    [Theory]
    [InlineData(0, 0.25f)]
    [InlineData(3, 1)]
    [InlineData(4, 0)]
    [InlineData(-1, 0)]
    public void ArmyPercentIsFoundByIndexOrZero(int index, float expected)
        => Assert.Equal(expected, new Settings { armyPercentIndex = index }.GetArmyPercent());

    [Fact]
    public void ResolutionsAreSharesOfTheDisplay()
    {
        Assert.Equal(["960x540", "1440x810", "1920x1080"], Settings.GetResolutionList());
        Assert.Equal((1, 0.5f), (new Settings { resolutionIndex = 7 }.GetCurrentScale(), new Settings { resolutionIndex = -2 }.GetCurrentScale()));
    }

    [Fact]
    public void AppliedSettingsReachTheScreenAndTheSounds()
    {
        var heard = 0;
        var settings = new Settings
        {
            fullscreen = true, vsync = false, uiSize = 2, resolutionIndex = 1, fpsLimit = 60, musicVolume = 0.2f, sfxVolume = 0.3f,
        };
        settings.onChanged += () => heard++;
        settings.Apply();
        Assert.Equal((true, false, 1.6f, 0.75f, 60),
            (Screen.isFullScreen, Screen.verticalSync, Screen.interfaceScale, Screen.resolution, Application.targetFrameRate));
        Assert.Equal((0.2f, 0.3f, 1), (Sound.musicVolume, Sound.effectsVolume, heard));
        new Settings { fullscreen = false, resolutionIndex = 2 }.Apply();
        Assert.Equal((false, true, 1, 1), (Screen.isFullScreen, Screen.verticalSync, Screen.interfaceScale, Screen.resolution));
    }

    [Theory]
    [InlineData(null, "fr,ru,en", "ru")]
    [InlineData(null, "fr", "en")]
    [InlineData("""{"language":"ru"}""", "en", "ru")]
    [InlineData("""{"languageIndex":1}""", "en", "ru")] // the old format, before language codes
    [InlineData("""{"languageIndex":99}""", "ru", "ru")]
    public void TheGameBeginsInTheChosenLanguageOrOneThatTheSystemPrefers(string? stored, string preferred, string expected)
    {
        FirstLanguage.Load(Settings.FromJson(stored), preferred.Split(','));
        Assert.Equal(expected, Localization.language);
    }

    [Fact]
    public void AddingLanguageKeepsStoredLanguage()
    {
        var stored = new Settings { languageIndex = 1 }.ToJson();
        var folder = Directory.CreateTempSubdirectory().FullName;
        foreach (var language in new[] { "de", "en", "ru" }) File.WriteAllText(Path.Combine(folder, $"{language}.json"), "{}");
        Localization.Load(folder);
        Directory.Delete(folder, recursive: true);
        Assert.Equal("ru", Localization.languages[Settings.FromJson(stored)!.languageIndex]);
    }
}
