using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Starter;
using VL2.User;

namespace Game.Tests.Accounts;

/// <summary>Base for tests of the start of the game as the player sees it, with a real server.</summary>
public abstract class StartTest : IDisposable
{
    protected readonly Driver driver = new();

    /// <summary>A folder for this test alone, because the servers of other tests may still read theirs.</summary>
    protected readonly string forgotten = Path.Combine(Path.GetTempPath(), $"velmora-forgotten-{Guid.NewGuid()}");
    protected readonly InProcessServer server;

    protected StartTest()
    {
        server = new() { passwordResets = new(forgotten) };
        HttpSender.Use(server);
    }

    protected static LocalProfile profile => SocialUtils.player;

    public virtual void Dispose()
    {
        DefaultName.preferredName = null;
        File.Delete(forgotten);
    }

    protected void Start()
    {
        driver.stage.root.Add(new SplashLoader(server, () => WindowSystem.Show<FirstScreen>()));
        driver.Run(1);
    }

    protected void Restart()
    {
        GameManager.FullRestart();
        driver.WaitUntil(() => !WindowSystem.IsOpen<FirstScreen>());
        WaitForMenu();
    }

    protected void WaitForMenu() => driver.WaitUntil(WindowSystem.IsOpen<FirstScreen>);

    /// <summary>Connects to a server that requires a name and a password and has no accounts yet.</summary>
    protected void EnterCastle()
    {
        server.wantsAccounts = true;
        ChosenServer.address = new("http://castle");
        Start();
        driver.Type("Ann");
        driver.Key(Key.Enter);
        EnterPassword();
        SayNew();
        WaitForMenu();
    }

    /// <summary>Stores a token as if the player had signed in on another server, and had then returned to the current one.</summary>
    protected static void SignIn(string other)
    {
        var here = ChosenServer.address;
        ChosenServer.address = new(other);
        ChosenServer.access = "token";
        ChosenServer.address = here;
    }

    protected void LeaveForOthers()
    {
        driver.Run(0.5f);
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.AccountTab));
        driver.Settle();
        driver.Click("Log out");
        driver.Settle();
        Assert.Contains("enter as ", driver.Dump());
        driver.Click("Log out");
        driver.WaitUntil(WindowSystem.IsOpen<LoginScreen>);
        driver.Settle();
    }

    protected void SayNew()
    {
        driver.WaitUntil(() => driver.Dump().Contains("Are you new here?"));
        driver.Settle();
        driver.Click("I'm new");
    }

    protected void EnterPassword()
    {
        driver.Settle();
        driver.Type("open the gate");
        Assert.DoesNotContain("open the gate", driver.Dump());
        driver.Click("Enter");
    }

    protected sealed class FirstScreen : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
    }
}
