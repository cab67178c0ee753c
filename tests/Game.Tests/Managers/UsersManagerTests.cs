using KX.Engine;
using Stage.Texts;
using VL2.Managers;
using VL2.Online;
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
    public void FirstStartStoresDefaultSettingsAndNextStartLoadsChanges()
    {
        UsersManager.instance.Load();
        Assert.True(UsersManager.ReadSettings()!.IsEqualsTo(new Settings { vibration = true }.Default()));

        UsersManager.instance.settings.SetArmyPercentIndex(0.5f);
        Screen.isFullScreen = !Screen.isFullScreen; // changed by the player's key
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
    public void StatHostOfLocalPropertiesOverridesServer()
    {
        File.WriteAllText(LocalProperties, "<LocalProperties><statHost>here</statHost></LocalProperties>");
        Application.isDeveloper = true;
        UsersManager.LoadLocalProperties();
        var context = new UsersManager.Context();
        context.Apply(new() { statHost = "there" });
        Assert.Equal("here", context.statHost);
    }

    /// <summary>One guest's account was replaced by one from another machine.</summary>
    [Fact]
    public void EachDeveloperGuestKeepsItsOwnSecret()
    {
        Application.isDeveloper = true;
        BeGuest("guest-1");
        DeviceSecret.Set(DeviceSecret.Make());
        var fetched = DeviceSecret.Get(null);
        BeGuest("guest-2");
        Assert.Equal("guest-2", DeviceSecret.Get(null));
        BeGuest("guest-1");
        Assert.Equal(fetched, DeviceSecret.Get(null));

        static void BeGuest(string name)
        {
            File.WriteAllText(LocalProperties, $"<LocalProperties><duid>{name}</duid></LocalProperties>");
            UsersManager.LoadLocalProperties();
        }
    }

    /// <summary>
    /// Most players type only the server's name, which stands for its usual port. Only this port bypasses the encryption, so only it is replaced.
    /// </summary>
    /// <param name="named">The encrypted address that the server names.</param>
    [Theory]
    [InlineData("http://castle:4670", "https://castle", "https://castle")]
    [InlineData("http://castle:4670", "https://castle:8443/", "https://castle:8443")]
    [InlineData("http://castle:4670", null, "http://castle:4670")]
    [InlineData("http://castle:4670", "http://castle", "http://castle:4670")]
    [InlineData("http://castle:4670", "https://elsewhere", "http://castle:4670")]
    [InlineData("http://castle:5000", "https://castle", "http://castle:5000")]
    [InlineData("http://castle", "https://castle", "http://castle")]
    public void SecretsAreSentEncryptedIfTheServerSupportsIt(string written, string? named, string expected)
    {
        var context = new UsersManager.Context(new(written));
        context.Apply(new() { authHost = "castle", safeHost = named });
        Assert.Equal((expected, expected), (context.signInHttp, context.GetLinkHostHttp())); // also with a token from an earlier day
    }

    /// <summary>A server may only name hosts. The game itself chooses the paths, otherwise a server could make it call any page elsewhere.</summary>
    [Theory]
    [InlineData(null, null)]
    [InlineData("", null)]
    [InlineData("api.example", "https://api.example")]
    [InlineData("http://api.example:8080", "http://api.example:8080")]
    [InlineData("http://me:secret@api.example/page?question#place", "http://api.example")]
    [InlineData("https://[::1]:4670/", "https://[::1]:4670")]
    [InlineData("file:///etc/hosts", null)]
    [InlineData("no host", null)]
    public void OnlyTheHostOfAServersAddressIsUsed(string? named, string? expected)
    {
        var context = new UsersManager.Context(new("https://castle")) { hostsTo = new AuthResponseTO { httpHost = named } };
        Assert.Equal(expected ?? "https://castle", context.GetLinkHostHttp());
        context.Apply(new() { dataHost = named, statHost = named, authHost = named });
        Assert.Equal((expected, expected), (context.dataHost, context.statHost));
        Assert.Equal(expected?.Replace("http:", "https:") ?? "https://castle", context.hostAuthHttp);
    }
}
