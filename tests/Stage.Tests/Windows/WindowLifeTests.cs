using Stage.Testing;
using Stage.Windows;

namespace Stage.Tests.Windows;

public class WindowLifeTests
{
    private readonly Driver driver = new();

    /// <summary>A window that records the steps of its life, and those of its only part.</summary>
    private sealed class RecordingWindow : LayoutWindow
    {
        public readonly List<string> steps = [];

        public void OnParametersPass(string name) => steps.Add(name);
        public override void OnEmptyPass() => steps.Add("empty");
        public override void OnPreInit() => steps.Add("pre-init");
        public override void OnInit() => Note("init", base.OnInit);
        public override void OnShowBegin() => Note("show", base.OnShowBegin);
        public override void OnWindowLayoutComplete() => Note("layout", base.OnWindowLayoutComplete);
        public override void OnWindowOpen() => Note("open", base.OnWindowOpen);
        public override void OnWindowActive() => Note("active", base.OnWindowActive);
        public override void OnWindowInactive() => Note("inactive", base.OnWindowInactive);
        public override void OnShowEnd() => Note("shown", base.OnShowEnd);
        public override void OnHideBegin() => Note("hide", base.OnHideBegin);
        public override void OnHideEnd() => Note("hidden", base.OnHideEnd);

        public override void OnDeinit(Action? callback)
        {
            steps.Add("deinit");
            base.OnDeinit(callback);
        }

        protected override void BuildLayout(UiBuilder ui)
        {
            steps.Add("build");
            ui.Root(new Page(steps));
        }

        private void Note(string step, Action run)
        {
            run();
            steps.Add(step);
        }
    }

    private sealed class Page(List<string> steps) : WindowComponent
    {
        public override void OnInit() => steps.Add("part init");
        public override void OnShowBegin() => steps.Add($"part show {window!.state}");
    }

    /// <summary>A part that is added when its window is already open, and records the steps of its life.</summary>
    private sealed class LatePart(List<string> steps) : WindowComponent
    {
        public override void OnInit() => Note("init", base.OnInit);
        public override void OnShowBegin() => Note("show", base.OnShowBegin);
        public override void OnHideBegin() => Note("hide", base.OnHideBegin);

        public override void OnDeinit(Action? callback)
        {
            base.OnDeinit(callback);
            steps.Add("deinit");
        }

        private void Note(string step, Action run)
        {
            run();
            steps.Add(step);
        }
    }

    /// <summary>A window with only one button.</summary>
    private sealed class OneButtonWindow : LayoutWindow
    {
        public Action? answered;

        protected override void BuildLayout(UiBuilder ui)
        {
            var button = ui.Button();
            button.SetCallback(() => answered?.Invoke());
            ui.Root(button);
        }
    }

    private sealed class FailingWindow : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
        public override void OnHideBegin() => throw new InvalidOperationException("No");
    }

    private sealed class Other : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
    }

    /// <summary>A window that opens another one when it closes. That one fills the screen.</summary>
    private sealed class ReopeningWindow : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
        public override void OnHideBegin() => WindowSystem.Show<FullScreenWindow>();
    }

    private sealed class FullScreenWindow : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Root(new OpaquePart());
    }

    private sealed class OpaquePart : WindowComponent
    {
        public override bool isOpaque => true;
    }

    private static List<string> Taken(RecordingWindow window)
    {
        var steps = window.steps.ToList();
        window.steps.Clear();
        return steps;
    }

    [Fact]
    public void WindowLifecycleEventsComeInOrder()
    {
        var window = WindowSystem.Show<RecordingWindow>(window => window.OnParametersPass("parameters"))!;
        Assert.Equal(
            ["parameters", "pre-init", "build", "part init", "init", "part show Showing", "show", "layout", "open", "active"],
            Taken(window));
        driver.Settle();
        Assert.Equal(["shown"], Taken(window));

        window.Hide(() => window.steps.Add($"called back, destroyed {window.IsDestroyed}"));
        Assert.Equal(["hide", "inactive"], Taken(window));
        driver.Settle();
        Assert.Equal(["hidden", "called back, destroyed False", "deinit"], Taken(window));
        Assert.True(window.IsDestroyed);
        Assert.Empty(WindowSystem.Windows);
    }

    [Fact]
    public void LatePartIsInitializedAndRemovedPartIsDestroyed()
    {
        var steps = new List<string>();
        var window = WindowSystem.Show<Other>()!;
        var part = window.AddPart(new LatePart(steps));
        window.AddPart(part); // moved within the window
        Assert.Equal(["init", "show"], steps);
        window.RemovePart(part);
        driver.Run();
        Assert.Equal(["init", "show", "hide", "deinit"], steps);
        Assert.True(part.IsDestroyed);
    }

    [Fact]
    public void WindowWithoutParametersCallsOnEmptyPass() => Assert.Equal("empty", WindowSystem.Show<RecordingWindow>()!.steps[0]);

    [Fact]
    public void NothingIsShownWhenAValidationRefuses()
    {
        RecordingWindow? refused = null;
        WindowSystem.AddShowValidation(window => (refused = window as RecordingWindow) == null);
        Assert.Null(WindowSystem.Show<RecordingWindow>(window => window.OnParametersPass("never")));
        Assert.Empty(refused!.steps);
        Assert.NotNull(WindowSystem.Show<Other>());
    }

    [Fact]
    public void NewWindowIgnoresSecondPressOfDoubleClick()
    {
        var clicks = 0;
        var window = WindowSystem.Show<OneButtonWindow>()!;
        window.answered = () => clicks++;
        driver.Run();
        driver.ClickAt(window.size / 2);
        Assert.Equal(0, clicks);
        driver.Settle();
        driver.ClickAt(window.size / 2);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void OnlyTheTopmostWindowIsActive()
    {
        var below = WindowSystem.Show<RecordingWindow>()!;
        driver.Settle();
        Taken(below);
        var above = WindowSystem.Show<Other>()!;
        Assert.Equal((ActiveState.Inactive, ActiveState.Active, above), (below.activeState, above.activeState, WindowSystem.Current));
        above.Hide();
        Assert.Equal(["inactive", "active"], Taken(below));
        Assert.Same(below, WindowSystem.Current);
    }

    [Fact]
    public void HideAtOnceCallsAllCallbacksImmediately()
    {
        var hidden = 0;
        var window = WindowSystem.Show<RecordingWindow>()!;
        window.Hide(() => hidden++);
        window.HideAtOnce(() => hidden++);
        Assert.Equal((2, WindowState.Deinitializing), (hidden, window.state));
        window.Hide(() => hidden++);
        Assert.Equal(3, hidden);
        driver.Settle();
        Assert.Single(window.steps, "hidden");
    }

    [Fact]
    public void ClosingWindowStaysVisibleUntilNextOneCoversIt()
    {
        var reopeningWindow = WindowSystem.Show<ReopeningWindow>()!;
        driver.Settle();
        reopeningWindow.Hide();
        for (var fullScreenWindow = WindowSystem.Find<FullScreenWindow>()!; fullScreenWindow.state == WindowState.Showing; driver.Run())
            Assert.Equal(1, reopeningWindow.alpha);
        driver.Settle();
        Assert.True(reopeningWindow.IsDestroyed);
    }

    [Fact]
    public void HideAllClosesAllWindowsExceptKeptOne()
    {
        var kept = WindowSystem.Show<Other>();
        WindowSystem.Show<RecordingWindow>();
        WindowSystem.Show<RecordingWindow>();
        var closed = false;
        WindowSystem.HideAll(() => closed = true, keep: kept);
        driver.Settle();
        Assert.True(closed);
        Assert.Equal([kept], WindowSystem.Windows);
    }

    /// <summary>Otherwise, players couldn't leave a window that has failed.</summary>
    [Fact]
    public void HideAllAlsoRemovesWindowThatFailsToClose()
    {
        WindowSystem.Show<FailingWindow>();
        WindowSystem.Show<Other>();
        var closed = false;
        WindowSystem.HideAll(() => closed = true, atOnce: true);
        driver.Run();
        Assert.True(closed);
        Assert.Empty(WindowSystem.Windows);
    }
}
