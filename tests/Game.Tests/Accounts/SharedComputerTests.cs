using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Managers;
using VL2.Online;

namespace Game.Tests.Accounts;

/// <summary>Ann and other players sign in to the same server by name on one computer.</summary>
public sealed class SharedComputerTests : StartTest
{
    [Fact]
    public void MistypedLoginNameCanBeCorrected()
    {
        EnterCastle();
        var ann = profile.serverUserId;
        LeaveForOthers();
        Enter("Anna");
        driver.WaitUntil(() => driver.Dump().Contains("This server doesn't know the name Anna"));
        driver.Settle();
        driver.Click("Look once more");
        driver.Settle();
        WindowSystem.Find<LoginScreen>()!.Get<InputFieldComponent>()!.text = "Ann";
        driver.Click("Enter");
        WaitForMenu();
        Assert.Equal(ann, profile.serverUserId);
    }

    [Fact]
    public void LogoutDeletesAccessToAllServers()
    {
        EnterCastle();
        var ann = profile.serverUserId;
        SignIn("http://inn");
        LeaveForOthers();
        server.Change(ann, person => Assert.DoesNotContain(person.keys, Server.People.Key.IsToken));
        ChosenServer.address = new("http://inn");
        Assert.Null(ChosenServer.access);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SignInSurvivesVisitToHomeServerUnlessLoggedOut(bool logsOut)
    {
        EnterCastle();
        var ann = profile.serverUserId;
        if (logsOut) LeaveForOthers();
        HttpSender.Use(new InProcessServer());
        ChosenServer.address = null;
        Restart();

        HttpSender.Use(server);
        ChosenServer.address = new("http://castle");
        GameManager.FullRestart();
        driver.WaitUntil(() => !WindowSystem.IsOpen<FirstScreen>());
        driver.WaitUntil(() => WindowSystem.IsOpen<LoginScreen>() || WindowSystem.IsOpen<FirstScreen>());
        Assert.Equal(logsOut, WindowSystem.IsOpen<LoginScreen>());
        if (!logsOut) Assert.Equal(ann, profile.serverUserId);
    }

    [Fact]
    public void OwnersRecoveryWordReplacesForgottenPassword()
    {
        EnterCastle();
        driver.Run(0.5f);
        var ann = profile.serverUserId;
        LeaveForOthers();
        File.WriteAllText(forgotten, "Ann blue-goose");
        driver.WaitUntil(() => File.ReadAllText(forgotten).Contains("enters as ann"));

        driver.Click("Forgotten?");
        driver.Settle();
        driver.Type("Ann");
        Write("a goose");
        Write("open sesame");
        Write("open sesame");
        driver.Key(Key.Enter);
        driver.WaitUntil(() => driver.Dump().Contains("This word opens nothing"));
        WindowSystem.Current!.FindAllInChildren<InputFieldComponent>().ElementAt(1).text = "blue-goose";
        driver.Click("Enter");
        WaitForMenu();
        Assert.Equal(ann, profile.serverUserId);
        Restart(); // no question this time

        void Write(string text)
        {
            driver.Key(Key.Enter);
            driver.Type(text);
        }
    }

    [Fact]
    public void EachPlayerHasOwnSettingsAndConsent()
    {
        server.wantsStatistics = true;
        EnterCastle();
        ConsentManager.instance.isGiven = true;
        UsersManager.instance.settings.SetArmyPercentIndex(0.5f);
        driver.Run(6); // time for the game to send it to the server
        LeaveForOthers();
        Enter("Bob");
        SayNew();
        WaitForMenu();
        Assert.False(ConsentManager.instance.isGiven);
        UsersManager.instance.settings.SetArmyPercentIndex(0.25f);
        driver.Run(6);
        LeaveForOthers();
        Enter("Ann");
        WaitForMenu();
        Assert.Equal((0.5f, true), (UsersManager.instance.settings.GetArmyPercent(), ConsentManager.instance.isGiven));

        HttpSender.Use(new InProcessServer());
        ChosenServer.address = null;
        Restart();
        Assert.Equal(0.5f, UsersManager.instance.settings.GetArmyPercent()); // not Bob's setting
    }

    /// <summary>
    /// Each server stores a copy of the settings, mostly an outdated one. A new computer has only detected defaults, which don't count.
    /// </summary>
    [Theory]
    [InlineData(false, 0.25f)]
    [InlineData(true, 0.5f)]
    public void OutdatedServerCopyReplacesOnlyUnchangedSettings(bool isNewComputer, float expected)
    {
        Start();
        WaitForMenu();
        UsersManager.instance.Save();
        UsersManager.instance.settings.SetArmyPercentIndex(0.5f);
        driver.Run(6);
        var secret = PlayerPrefs.GetString("duid", null);
        if (isNewComputer) PlayerPrefs.DeleteAll();
        PlayerPrefs.SetString("duid", secret);
        HttpSender.Use(new InProcessServer());
        ChosenServer.address = new("http://castle");
        Restart();
        UsersManager.instance.settings.SetArmyPercentIndex(0.25f);
        HttpSender.Use(server);
        ChosenServer.address = null;
        Restart();
        Assert.Equal(expected, UsersManager.instance.settings.GetArmyPercent());
    }

    /// <summary>Ann comes to a computer where someone has just changed a setting. Her older choice must not replace it.</summary>
    [Fact]
    public void TheLatestChangeOfASettingCounts()
    {
        Start();
        WaitForMenu();
        Choose(index: 1, time: 1000);
        var ann = PlayerPrefs.GetString("duid", null);
        PlayerPrefs.DeleteAll();
        Restart();
        UsersManager.instance.settings.armyPercentIndex = 2;
        UsersManager.instance.Save();

        PlayerPrefs.SetString("duid", ann);
        Restart();
        Assert.Equal(0.5f, UsersManager.instance.settings.GetArmyPercent());
        Choose(index: 0, time: 2000); // on another computer
        Restart();
        Assert.Equal(0.25f, UsersManager.instance.settings.GetArmyPercent());

        void Choose(int index, long time)
        {
            profile.binDataRaw.SetString(UsersManager.SettingsKey,
                $$$"""{"armyPercentIndex":{{{index}}},"changed":{{{time}}},"changedEntries":{"armyPercentIndex":{{{time}}}}}""");
            driver.Run(6); // time for the game to send it to the server
        }
    }

    private void Enter(string name)
    {
        driver.Type(name);
        driver.Key(Key.Enter);
        EnterPassword();
    }
}
