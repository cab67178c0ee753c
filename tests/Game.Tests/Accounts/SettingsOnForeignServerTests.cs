using KX;
using KX.Engine;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Starter;
using VL2.User;

namespace Game.Tests.Accounts;

/// <summary>Tests with a foreign server, which also stores the player's settings.</summary>
public sealed class SettingsOnForeignServerTests : StartTest
{
    private const string Strange = """
        {"language":"ru","musicVolume":0,"sfxVolume":0,"colorblind":{"enabled":true,"achromatopsia":true},"fullscreen":false,"resolutionIndex":0,
        "uiSize":9,"fpsLimit":45,"changed":9000000000000000000}
        """;

    private readonly InProcessServer castle = new();

    private static Settings settings => UsersManager.instance.settings;

    public override void Dispose()
    {
        base.Dispose();
        castle.Dispose();
    }

    [Fact]
    public void OnlySettingsChangedOnForeignServerAreKeptAtHome()
    {
        Start();
        WaitForMenu();
        var expected = new Settings(settings);
        GoToCastle();
        Restart();
        profile.binDataRaw.SetString(UsersManager.SettingsKey, Strange);
        driver.Run(6); // time for the game to send them to the server
        Restart();
        Assert.Equal(("ru", 0, 0.5f), (Localization.language, Sound.musicVolume, Screen.resolution));

        WindowSystem.Show<SettingsScreen>();
        driver.Settle();
        driver.Click(Localization.Get("Settings|VerticalSync"));
        Restart();
        Assert.Equal(("ru", false), (Localization.language, Screen.verticalSync));

        HttpSender.Use(server);
        EmbeddedServerFallback.RestartAtHome();
        driver.WaitUntil(() => Sound.musicVolume == expected.musicVolume);
        Assert.False(WindowSystem.IsOpen<FirstScreen>()); // the settings apply from the start, whichever server answers
        WaitForMenu();
        expected.vsync = false;
        Assert.Equal(expected.ToJson().Split("\"changed\"")[0], settings.ToJson().Split("\"changed\"")[0]);
        Assert.Equal("en", Localization.language);
    }

    /// <summary>A new computer has its own settings until the player is signed in, and the player can change some before that.</summary>
    [Fact]
    public void SettingsOnAnotherServerFollowThePlayerToEachMachine()
    {
        GoToCastle();
        Start();
        WaitForMenu();
        settings.musicVolume = 0.9f;
        UsersManager.instance.Save();
        driver.Run(6);

        var secrets = PlayerPrefs.GetString("duid", null);
        PlayerPrefs.DeleteAll();
        PlayerPrefs.SetString("duid", secrets);
        GoToCastle();
        GameManager.FullRestart();
        driver.WaitUntil(WindowSystem.IsOpen<SplashScreen>);
        Screen.isFullScreen = !Screen.isFullScreen; // changed by the player's key
        var isFullScreen = Screen.isFullScreen;
        WaitForMenu();
        Assert.Equal((0.9f, isFullScreen), (settings.musicVolume, settings.fullscreen));
    }

    [Fact]
    public void ServerSetsDefaultVibrationUntilPlayerChangesIt()
    {
        server.economy.start.vibration = false;
        Start();
        WaitForMenu();
        Assert.False(settings.vibration);
        settings.vibration = true;
        UsersManager.instance.Save();
        Restart();
        Assert.True(settings.vibration);
    }

    private void GoToCastle()
    {
        HttpSender.Use(castle);
        ChosenServer.address = new("http://castle");
    }
}
