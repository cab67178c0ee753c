using System.Collections;
using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Managers;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;
using VL2.User;

namespace Game.Tests.Accounts;

/// <summary>Tests the start of the game as the player sees it, with a real server.</summary>
public sealed class SignInTests : StartTest
{
    [Fact]
    public void RestartKeepsAccountNameAndHero()
    {
        Start();
        WaitForMenu();
        driver.Run(0.5f);
        var (id, name) = (profile.serverUserId, profile.userName);
        Assert.Equal(2, name.Split(' ').Length);
        var hero = HeroesManager.instance.chosen = HeroesManager.GetItems()[4];
        driver.Run(6); // time for the game to send it to the server

        Restart();
        Assert.Equal((id, name, hero), (profile.serverUserId, profile.userName, HeroesManager.instance.chosen));

        PlayerPrefs.DeleteAll(); // as for another player on this machine
        Restart();
        Assert.NotEqual(id, profile.serverUserId);
        Assert.NotEqual(hero, HeroesManager.instance.chosen);
    }

    [Theory]
    [InlineData(null, "Your village is waking up")]
    [InlineData("http://castle", "Waiting for the server")]
    public void StartSaysWhetherItWaitsForOwnOrForeignServer(string? address, string text)
    {
        var response = new TaskCompletionSource();
        server.silence = response.Task;
        ChosenServer.address = address == null ? null : new(address);
        Start();
        driver.WaitUntil(() => driver.Dump().Contains(text));
        response.SetResult();
        WaitForMenu();
    }

    /// <summary>While a slow machine still loads the records, it can't process the server's answers. That must not count as a timeout.</summary>
    [Theory]
    [InlineData("http://castle")]
    [InlineData("http://castle:4670")] // no other address to try
    public void LoadingRecordsDoesntCountAsAServerTimeout(string address)
    {
        var response = new TaskCompletionSource();
        server.silence = response.Task;
        ChosenServer.address = new(address);
        Slow.Register(false);
        Start();
        driver.Run(15);
        response.SetResult();
        WaitForMenu();
    }

    /// <summary>After each match the server sends the same data again. Callbacks for it would rebuild all pages.</summary>
    [Fact]
    public void UnchangedDataFromTheServerTriggersNoCallbacks()
    {
        Start();
        WaitForMenu();
        driver.Run(6); // time to load everything that is stored
        var raised = new HashSet<CallbackEventType>();
        foreach (var change in Enum.GetValues<CallbackEventType>()) profile.AddCallback(change, _ => raised.Add(change));
        profile.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        Assert.Empty(raised);
    }

    [Theory]
    [InlineData("ANNA", 1)]
    [InlineData("x", 2)] // too short for any server
    public void ValidPreferredNameBecomesPlayerName(string name, int words)
    {
        DefaultName.preferredName = name;
        Start();
        WaitForMenu();
        driver.Run(0.5f);
        Assert.Equal((words == 1, words), (profile.userName == name, profile.userName.Split(' ').Length));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("http://inn")] // came by a friend's link, and has never been on the own server
    public void NameFromFirstServerIsUsedOnNewServers(string? beginning)
    {
        ChosenServer.address = beginning == null ? null : new(beginning);
        Start();
        WaitForMenu();
        driver.Run(0.5f);
        var (id, name) = (profile.serverUserId, profile.userName);
        var castle = new InProcessServer();
        GoTo("http://castle", castle);
        Assert.NotEqual(id, profile.serverUserId);
        Assert.Equal(name, profile.userName);

        castle.Change(profile.serverUserId, person => person.name = "Thief"); // renamed on that server only
        GoTo("http://castle", castle);
        Assert.Equal("Thief", profile.userName);
        GoTo("http://mill", new());
        Assert.Equal(name, profile.userName);

        void GoTo(string address, InProcessServer server)
        {
            HttpSender.Use(server);
            ChosenServer.address = new(address);
            Restart();
            driver.Run(0.5f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SettingsFollowThePlayerToOtherMachines(bool findServerLater)
    {
        Start();
        WaitForMenu();
        UsersManager.instance.settings.SetArmyPercentIndex(0.5f);
        driver.Run(6); // time for the game to send it to the server

        var secret = PlayerPrefs.GetString("duid", null);
        PlayerPrefs.DeleteAll();
        PlayerPrefs.SetString("duid", secret);
        server.isGone = findServerLater;
        GameManager.FullRestart();
        driver.WaitUntil(() => !WindowSystem.IsOpen<FirstScreen>());
        if (findServerLater)
        {
            driver.WaitUntil(WindowSystem.IsOpen<InternalErrorScreen>);
            driver.Click("Play offline");
            server.isGone = false;
        }
        WaitForMenu();
        driver.WaitUntil(() => !OfflineManager.IsOfflineMode());
        Assert.Equal(0.5f, UsersManager.instance.settings.GetArmyPercent());
    }

    [Fact]
    public void StoredValuesOfTwoMachinesAreMerged()
    {
        Start();
        WaitForMenu();
        driver.Run(6);
        NetworkManager.SaveBinData(new() { binData = """{"pairs":[{"key":"won elsewhere","value":7}]}""" });
        profile.binDataRaw.Set("won here", 5);
        driver.Run(6);

        Restart();
        Assert.Equal((7, 5), (profile.binDataRaw.Get("won elsewhere"), profile.binDataRaw.Get("won here")));
    }

    [Fact]
    public void InvalidNameIsRejectedAndSecondRenameCostsGems()
    {
        Start();
        WaitForMenu();
        Rename("x");
        driver.Find("A name has 2 to 20 letters and no curious signs, and each word keeps to one alphabet");
        driver.Key(Key.Escape);
        Rename("Old Fox");
        Assert.Equal("Old Fox", profile.userName);
        Assert.False(WindowSystem.IsOpen<UsernameScreen>());

        WindowSystem.Show<UsernameScreen>();
        driver.Find($"{profile.renameCost}");
        Assert.InRange(profile.renameCost, 1, profile.resources.gems);
    }

    [Fact]
    public void OfflineModeEndsWhenServerIsBack()
    {
        server.isGone = true;
        Start();
        driver.Click("Play offline");
        WaitForMenu();
        Assert.True(OfflineManager.IsOfflineMode());

        server.isGone = false;
        driver.Run(12);
        Assert.False(OfflineManager.IsOfflineMode());
        Assert.NotEqual("", profile.userName);
    }

    [Fact]
    public void BoughtHeroIsAvailableOffline()
    {
        const int Newcomer = 8;
        Start();
        WaitForMenu();
        server.Change(profile.serverUserId, person => person.balance[Currency.Gems] = 1000);
        NetworkManager.BuyHero(Newcomer);
        driver.Run(6);
        Assert.Equal(1, profile.GetHeroItem(Newcomer)!.level);
        server.isGone = true;
        GameManager.FullRestart();
        driver.WaitUntil(WindowSystem.IsOpen<InternalErrorScreen>);
        driver.Click("Play offline");
        WaitForMenu();
        Assert.Equal(1, profile.GetHeroItem(Newcomer)?.level);
    }

    /// <summary>On a busy machine the bundled server takes long to start.</summary>
    [Theory]
    [InlineData(null, 118)]
    [InlineData("http://castle", 8)]
    public void SilentServerCausesErrorOnlyAfterTimeout(string? address, float seconds)
    {
        ChosenServer.address = address == null ? null : new(address);
        (server.place, server.silence) = (new TaskCompletionSource<Uri>().Task, new TaskCompletionSource().Task);
        Start();
        driver.Run(seconds);
        Assert.False(WindowSystem.IsOpen<InternalErrorScreen>());
        driver.WaitUntil(WindowSystem.IsOpen<InternalErrorScreen>); // the timeout starts when the records are loaded
        (server.place, server.silence) = (Task.FromResult(new Uri(InProcessServer.Address)), Task.CompletedTask);
        driver.Click("Try again");
        WaitForMenu();
    }

    [Fact]
    public void RetryGivesSlowServerMoreTime()
    {
        ChosenServer.address = new("http://castle:4670");
        server.slowness = TimeSpan.FromSeconds(15);
        Start();
        driver.WaitUntil(WindowSystem.IsOpen<InternalErrorScreen>);
        driver.Click("Try again");
        WaitForMenu();
        Assert.DoesNotContain("guid", server.received.First()); // the game first requests the server's own tables, and only then signs in
    }

    [Theory]
    [InlineData(false, "The treasury is locked")]
    [InlineData(true, "A mistake in your own game")]
    public void FailedStartOfOwnServerIsExplainedAtOnce(bool isOwnFault, string message)
    {
        const string Reason = "No space left on device";
        server.place = Task.FromException<Uri>(isOwnFault ? new InvalidDataException(Reason) : new IOException(Reason));
        Start();
        driver.Find(message);
        driver.Click("Copy the report");
        Assert.Contains(Reason, Clipboard.text);
        server.place = Task.FromResult(new Uri(InProcessServer.Address));
        driver.Click("Try again");
        WaitForMenu();
    }

    /// <summary>
    /// A damaged secret can't be restored, and a game that asks for a name and a password on the own server would lock the player out.
    /// </summary>
    [Theory]
    [InlineData("3f0c")]
    [InlineData("\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0")]
    public void ADamagedSecretLeadsToANewAccount(string rest)
    {
        PlayerPrefs.SetString("duid", rest);
        Start();
        WaitForMenu();
        Assert.Equal(32, PlayerPrefs.GetString("duid", "").Trim('\0').Length);
    }

    [Fact]
    public void NextStartReportsWhySignInFailed()
    {
        server.place = Task.FromException<Uri>(new IOException("No space left on device"));
        Start();
        driver.Find("The treasury is locked");
        driver.Run(1);
        server.place = Task.FromResult(new Uri(InProcessServer.Address));
        using var log = new CapturedLog();
        GameManager.FullRestart();
        WaitForMenu();
        Assert.Contains(log.texts, line => line.Contains("loading_progress") && line.Contains("step=MainLoader: SignIn. Error: CantSave"));
    }

    [Fact]
    public void NewerDataFormatIsExplainedAndOffersNoOfflineMode()
    {
        server.place = Task.FromException<Uri>(new NewerFormatException("people.db"));
        Start();
        driver.Find("Treasures from the future");
        Assert.DoesNotContain("Play offline", driver.Dump());
    }

    [Fact]
    public void AnOwnServerThatStartsLaterIsFound()
    {
        UsersManager.LoadContext(new("http://castle")); // the server of the last session
        server.place = Task.FromException<Uri>(new IOException("No space left on device"));
        Start();
        driver.Click("Play offline");
        WaitForMenu();
        Assert.Equal("https://localhost", UsersManager.context.hostAuthHttp);
        server.place = Task.FromResult(new Uri(InProcessServer.Address));
        driver.Run(12);
        Assert.Equal((InProcessServer.Address, false), (UsersManager.context.hostAuthHttp, OfflineManager.IsOfflineMode()));
    }

    /// <param name="login">The user name; an address isn't allowed as the player's name.</param>
    /// <param name="isGuest">Whether somebody else has registered on this machine, and has logged out.</param>
    [Theory]
    [InlineData("Ann", false)]
    [InlineData("Ann", true)]
    [InlineData("ann@example.org", false)]
    public void OtherServersUseLoginNameUnlessGuestOrMailAddress(string login, bool isGuest)
    {
        Start();
        WaitForMenu();
        driver.Run(0.5f); // the game gives the player a random name
        var name = profile.userName;
        var inn = new InProcessServer();
        Visit(inn, "http://inn");
        HttpSender.Use(new InProcessServer { wantsAccounts = true });
        ChosenServer.address = new("http://castle");
        GameManager.FullRestart();
        driver.WaitUntil(WindowSystem.IsOpen<LoginScreen>);
        driver.Settle();
        driver.Type(login);
        driver.Key(Key.Enter);
        EnterPassword();
        SayNew();
        WaitForMenu();
        driver.Run(0.5f);
        if (isGuest) LeaveForOthers();

        foreach (var (place, address) in new[] { (server, null), (inn, "http://inn"), (new(), "http://mill") })
        {
            Visit(place, address);
            Assert.Equal(isGuest || login != "Ann" || place == inn ? name : "Ann", profile.userName); // at the inn, friends know the old name
        }

        void Visit(InProcessServer place, string? address)
        {
            HttpSender.Use(place);
            ChosenServer.address = address == null ? null : new(address);
            Restart();
            driver.Run(0.5f);
        }
    }

    /// <summary>The field with the server's address can't be cleared with a mouse or a gamepad.</summary>
    [Theory]
    [InlineData("castle")]
    [InlineData(null)]
    public void PasswordServerCanBeLeftWithoutKeyboard(string? address)
    {
        server.wantsAccounts = true;
        ChosenServer.address = new("http://castle");
        Start();
        driver.Settle();
        if (address != null) driver.Click(address);
        driver.Settle();
        driver.Click("To my place");
        driver.WaitUntil(() => driver.Dump().Contains("button \"Here\"")); // in this test the own server asks for a password, too
        Assert.Null(ChosenServer.address);
    }

    [Fact]
    public void RestoredServerBackupIsAnnouncedOnceAfterMatch()
    {
        EnterCastle();
        server.Change(profile.serverUserId, person => person.restoredFrom = 5);
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, GameContent.pictures);
        profile.Refresh(ProfileRequestMask.Resources);
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<InfoScreen>());
        WindowSystem.Find<GameplayScreen>()!.HideAtOnce();
        driver.Run(1);
        Assert.Contains("book of treasures was damaged", driver.Dump());
        driver.Click("OK");
        server.Change(profile.serverUserId, person => person.restoredFrom = 6);
        profile.Refresh(ProfileRequestMask.Resources);
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<InfoScreen>());
    }

    [Fact]
    public void AServerThatCannotSaveIsReportedOnce()
    {
        FailToSave();
        driver.Click("OK");
        driver.Run(12); // the game retries twice in this time
        Assert.False(WindowSystem.IsOpen<InternalErrorScreen>());
    }

    [Fact]
    public void SaveErrorClosesWhenServerCanSaveAgain()
    {
        FailToSave();
        server.interrupt = _ => null;
        driver.WaitUntil(() => !WindowSystem.IsOpen<InternalErrorScreen>());
    }

    [Fact]
    public void SignInErrorIsShownAndCanBeRetried()
    {
        server.interrupt = path => path == "v/profile/get" ? """{"error":{"code":102,"obj":"{\"maintenanceTime\":60}"}}""" : null;
        Start();
        driver.Find("1:00");
        server.interrupt = _ => null;
        driver.Click("Try again");
        WaitForMenu();
    }

    [Fact]
    public void NameAndPasswordAreAskedForOnlyOnce()
    {
        EnterCastle();
        driver.Run(0.5f);
        Assert.Equal("Ann", profile.userName);
        Restart(); // no question this time
    }

    [Fact]
    public void WrongServerAddressCanBeCorrectedDuringSignIn()
    {
        server.isGone = true;
        ChosenServer.address = new("http://castel");
        Start();
        driver.WaitUntil(WindowSystem.IsOpen<InternalErrorScreen>);
        driver.Click("castel");
        driver.Settle();
        server.isGone = false;
        driver.Type("castle");
        driver.Key(Key.Enter);
        WaitForMenu();
        Assert.Equal(new Uri("http://castle:4670"), ChosenServer.address);
    }

    [Fact]
    public void AnExpiredSignInIsRenewedAfterTheMatch()
    {
        EnterCastle();
        ChosenServer.access = NetworkManager.instance.connector.token = "run out";
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, GameContent.pictures);
        NetworkManager.GetMinesData();
        driver.Run(1);
        Assert.True(WindowSystem.IsOpen<GameplayScreen>());

        WindowSystem.Find<GameplayScreen>()!.HideAtOnce();
        NetworkManager.GetMinesData();
        driver.WaitUntil(WindowSystem.IsOpen<LoginScreen>);
        EnterPassword(); // the name is filled in already
        WaitForMenu();
    }

    [Fact]
    public void APasswordCanBeChangedInTheSettings()
    {
        EnterCastle();
        var before = ChosenServer.access;
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.PasswordTab));
        ChangePassword("open the gate", "closed", "closed");
        driver.Find("A password has 8 characters or more");
        ChangePassword("open the gate", "open sesame", "open sesamo");
        driver.Find("The two new passwords aren't the same");
        ChangePassword("open the door", "open sesame", "open sesame");
        driver.WaitUntil(() => driver.Dump().Contains("That was the wrong password"));

        // another request learns that its token has expired before the new one arrives
        var underway = new TaskCompletionSource();
        server.silence = underway.Task;
        ChangePassword("open the gate", "open sesame", "open sesame");
        server.silence = Task.CompletedTask;
        server.interrupt = _ => """{"error":{"code":96}}""";
        NetworkManager.GetMinesData();
        driver.Run(1);
        server.interrupt = _ => null;
        underway.SetResult();
        driver.WaitUntil(() => driver.Dump().Contains("The lock is changed"));
        Assert.NotEqual(before, ChosenServer.access);
        driver.Run(2);
        Assert.True(WindowSystem.IsOpen<SettingsScreen>());
        Restart(); // no question for the password

        ChosenServer.access = null;
        GameManager.FullRestart();
        driver.WaitUntil(WindowSystem.IsOpen<LoginScreen>);
        driver.Settle();
        driver.Type("open sesame");
        driver.Click("Enter");
        WaitForMenu();
    }

    private void FailToSave()
    {
        server.interrupt = path => path == "v/profile/binDataUpdate" ? """{"error":{"code":99,"key":"CantSave"}}""" : null;
        Start();
        WaitForMenu();
        driver.WaitUntil(WindowSystem.IsOpen<InternalErrorScreen>);
    }

    private void ChangePassword(params string[] texts)
    {
        driver.Settle();
        foreach (var (field, text) in WindowSystem.Current!.FindAllInChildren<InputFieldComponent>().Zip(texts)) field.text = text;
        driver.Click("Change it");
        driver.Settle();
    }

    private void Rename(string name)
    {
        var screen = WindowSystem.Show<UsernameScreen>()!;
        driver.Settle();
        screen.Get<InputFieldComponent>()!.text = "";
        driver.Type(name);
        driver.Key(Key.Enter);
        driver.Run(0.5f);
    }

    private sealed class Slow : BaseManager<Slow>
    {
        public override IEnumerator Initialize(Action? callback)
        {
            yield return new WaitRealSeconds(14);
            yield return base.Initialize(callback);
        }
    }
}
