using System.Collections;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Starter;
using VL2.UI.Popups;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Starter;

public sealed class SplashLoaderTests : IDisposable
{
    private readonly Driver driver = new();
    private readonly CapturedLog log = new();
    private readonly InProcessServer server = new();

    public SplashLoaderTests()
    {
        HttpSender.Use(server);
        driver.stage.root.Add(new SplashLoader(server, () => WindowSystem.Show<FirstScreen>()));
    }

    public void Dispose() => log.Dispose();

    [Fact]
    public void TheGameStartsThroughAllPhasesToItsFirstScreen()
    {
        driver.Run();
        Assert.True(WindowSystem.IsOpen<SplashScreen>());
        Assert.False(GameManager.IsGameLoaded());

        driver.WaitUntil(GameManager.IsGameLoaded);
        driver.Run(1);
        Assert.Equal(State.Complete, Registry.GetState());
        Assert.IsType<FirstScreen>(Assert.Single(WindowSystem.Windows));
        Assert.Equal(["Initialize", "InitializeLate", "InitializeAfterAuthPreBlock", "InitializeAfterAuthBlock", "InitializeAfterAuth"],
            log.texts.Where(line => line.StartsWith("Managers [")).Select(line => line.Split('[', ']')[1]));
    }

    /// <summary>Each step has its number, although the sign-in runs parallel to the managers.</summary>
    [Fact]
    public void TheStartTellsItsStepsInOrder()
    {
        driver.WaitUntil(GameManager.IsGameLoaded);
        driver.Run(1);
        string[] steps =
        [
            "application_open", "wait_for_start", "connection_checked", "entry_point_passed", "check_server_passed", "login_complete",
            "profile_data_received", "init_late_precessed", "after_auth_passed", "auth_complete", "loading_complete",
        ];
        Assert.Equal(steps.Select((step, index) => $"{index + 1:00}_{step}"), log.texts.Where(line => line.Contains("] technical step="))
            .Select(line => line.Split("step=")[1].Split(' ')[0]));
    }

    [Fact]
    public void AFullRestartLeadsBackToTheFirstScreenWithNewManagers()
    {
        driver.WaitUntil(GameManager.IsGameLoaded);
        driver.Run(1);
        var (screen, manager) = (WindowSystem.Current, GameManager.instance);
        GameManager.FullRestart();
        driver.WaitUntil(() => GameManager.instance != manager && GameManager.IsGameLoaded());
        driver.Run(1);

        Assert.IsType<FirstScreen>(Assert.Single(WindowSystem.Windows));
        Assert.NotSame(screen, WindowSystem.Current);
        Assert.NotSame(manager, GameManager.instance);
        Assert.True(GameManager.IsGameLoaded());
    }

    [Fact]
    public void AFullRestartWhileTheGameStillLoadsLeavesOffAndBeginsAnew()
    {
        Endless.Register(false);
        driver.Run(1);
        GameManager.FullRestart();
        driver.WaitUntil(GameManager.IsGameLoaded);
        driver.Run(1);

        Assert.IsType<FirstScreen>(Assert.Single(WindowSystem.Windows));
        Assert.DoesNotContain(log.texts, line => line.Contains("failed"));
    }

    [Fact]
    public void FailedLoadingCanBeRetried()
    {
        Fragile.isBroken = true;
        Fragile.Register(false);
        driver.WaitUntil(WindowSystem.IsOpen<InfoScreen>);

        Fragile.isBroken = false;
        driver.Key(Key.Enter);
        driver.WaitUntil(GameManager.IsGameLoaded);
        driver.Run(1);
        Assert.IsType<FirstScreen>(Assert.Single(WindowSystem.Windows));
    }

    internal sealed class Fragile : BaseManager<Fragile>
    {
        public static bool isBroken { get; set; }

        public override IEnumerator InitializeLate(Action? callback)
            => isBroken ? throw new InvalidOperationException("broken") : base.InitializeLate(callback);
    }

    private sealed class Endless : BaseManager<Endless>
    {
        public override IEnumerator Initialize(Action? callback)
        {
            while (true) yield return null;
        }
    }

    private sealed class FirstScreen : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
    }
}
