using KX.Engine;
using Stage.Sounds;
using Stage.Texts;
using VL2.User;

namespace Game.Tests.User;

public sealed class SettingsTests
{
    [Fact]
    public void Settings_come_back_from_their_text_and_keep_defaults_for_what_it_does_not_say()
    {
        var settings = new Settings { languageIndex = 1, musicVolume = 0.1f, broadcasting = new() { enableCamera = false } };
        settings.colorblind.achromatopsia = true;
        Assert.True(Settings.FromJson(settings.ToJson())!.IsEqualsTo(settings));
        Assert.StartsWith("""{"colorblind":{"enabled":false,"achromatopsia":true},"languageIndex":1,"qualityIndex":0,"armyPercentIndex":3""", settings.ToJson());

        Assert.True(Settings.FromJson("{}")!.IsEqualsTo(new()));
        Assert.Null(Settings.FromJson("{\"languageIndex\":"));
    }

    [Fact]
    public void A_copy_is_equal_until_anything_differs()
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
    public void The_army_percent_is_one_of_four(int index, float expected)
        => Assert.Equal(expected, new Settings { armyPercentIndex = index }.GetArmyPercent());

    [Fact]
    public void Resolutions_are_shares_of_the_display()
    {
        Assert.Equal(["960x540", "1440x810", "1920x1080"], Settings.GetResolutionList());
        Assert.Equal(1920, new Settings { resolutionIndex = 7 }.GetCurrentResolution().width);
        Assert.Equal(960, new Settings { resolutionIndex = -2 }.GetCurrentResolution().width);
    }

    [Fact]
    public void Applied_settings_reach_the_screen_and_the_sounds()
    {
        var heard = 0;
        var settings = new Settings { fullscreen = true, vsync = false, uiSize = 2, resolutionIndex = 1, fpsLimit = 60, musicVolume = 0.2f, sfxVolume = 0.3f };
        settings.onChanged += () => heard++;
        settings.Apply();
        Assert.Equal((true, false, 1.3f, 0.75f, 60), (Screen.isFullScreen, Screen.verticalSync, Screen.interfaceScale, Screen.detail, Application.targetFrameRate));
        Assert.Equal((0.2f, 0.3f, 1), (Sound.musicVolume, Sound.effectsVolume, heard));
        new Settings { fullscreen = false, resolutionIndex = 2 }.Apply();
        Assert.Equal((false, true, 1, 1), (Screen.isFullScreen, Screen.verticalSync, Screen.interfaceScale, Screen.detail));
    }

    [Theory]
    [InlineData(null, "fr,ru,en", "ru")]
    [InlineData(null, "fr", "en")]
    [InlineData(1, "en", "ru")]
    [InlineData(99, "ru", "en")]
    public void The_game_begins_in_the_chosen_language_or_one_that_the_system_prefers(int? chosen, string preferred, string expected)
    {
        FirstLanguage.Load(chosen is { } index ? new Settings { languageIndex = index } : null, preferred.Split(','));
        Assert.Equal(expected, Localization.language);
    }
}
