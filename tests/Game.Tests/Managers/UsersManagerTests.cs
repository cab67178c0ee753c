using KX.Engine;
using Stage.Texts;
using VL2.Managers;
using VL2.ServerApi;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Managers;

public sealed class UsersManagerTests : IDisposable
{
    private const string LocalProperties = "local.xml";

    public UsersManagerTests()
    {
        Registry.Register(false);
        UsersManager.Register(false);
    }

    public void Dispose()
    {
        File.Delete(LocalProperties);
        Application.isDeveloper = false;
        UsersManager.LoadLocalProperties();
    }

    [Fact]
    public void TheFirstStartStoresTheDefaultsAndTheNextFindsWhatWasChanged()
    {
        UsersManager.instance.Load();
        Assert.True(UsersManager.ReadSettings()!.IsEqualsTo(new Settings { vibration = true }.Default()));

        UsersManager.instance.settings.SetArmyPercentIndex(0.5f);
        Screen.isFullScreen = !Screen.isFullScreen; // by the player's key
        UsersManager.instance.Destroy();
        UsersManager.Register(false);
        UsersManager.instance.Load();
        Assert.Equal((1, false), (UsersManager.instance.settings.armyPercentIndex, UsersManager.instance.settings.fullscreen));
    }

    [Fact]
    public void TheLanguageChangesOnlyAfterTheSignIn()
    {
        var settings = UsersManager.instance.settings;
        settings.languageIndex = 1;
        settings.Apply();
        Assert.Equal("en", Localization.language);
        Registry.instance.InitializeAfterAuth(null).MoveNext();
        settings.Apply();
        Assert.Equal("ru", Localization.language);
    }

    [Theory]
    [InlineData("<LocalProperties><authHost>here</authHost><authPort>8080</authPort></LocalProperties>", true, "http://here:8080")]
    [InlineData("<LocalProperties><authHost>here</authHost></LocalProperties>", true, "https://here")]
    [InlineData("<LocalProperties><authHost>here</authHost></LocalProperties>", false, "https://localhost")]
    [InlineData("<LocalProperties><authHost>here", true, "https://localhost")]
    [InlineData("<LocalProperties><authHost>here</authHost><authPort>99999999999</authPort></LocalProperties>", true, "https://localhost")]
    public void OnlyDevelopersCanChooseTheServerByAFile(string file, bool isDeveloper, string expected)
    {
        File.WriteAllText(LocalProperties, file);
        Application.isDeveloper = isDeveloper;
        UsersManager.LoadLocalProperties();
        UsersManager.LoadContext(null);
        Assert.Equal(expected, UsersManager.context.hostAuthHttp);
    }

    [Fact]
    public void ADevelopersGameTellsHowItIsPlayedWhereTheirFileSays()
    {
        File.WriteAllText(LocalProperties, "<LocalProperties><statHost>here</statHost></LocalProperties>");
        Application.isDeveloper = true;
        UsersManager.LoadLocalProperties();
        var context = new UsersManager.Context();
        context.Apply(new() { statHost = "there" });
        Assert.Equal("here", context.statHost);
    }

    [Fact]
    public void TheAnswerToTheSignInSaysWhereToGo()
    {
        var context = new UsersManager.Context();
        Assert.Equal("https://localhost", context.GetLinkHostHttp());
        context.hostsTo = new AuthResponseTO { httpHost = "api.example" };
        Assert.Equal("https://api.example", context.GetLinkHostHttp());
        context.hostsTo.httpHost = "http://api.example";
        Assert.Equal("http://api.example", context.GetLinkHostHttp());
    }
}
