using KX;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace Stage.Tests.Windows;

public class PointerTests
{
    private readonly Driver driver = new();
    private readonly List<string> seen = [];

    private sealed class Popup : LayoutWindow
    {
        public Action? pressed;

        protected override void BuildLayout(UiBuilder ui)
        {
            var button = ui.Button();
            button.SetValue("OK");
            button.SetCallback(() => pressed?.Invoke());
            ui.Popup(400, ui.Text(), button);
            ui.Module(new BackgroundCloseable());
        }
    }

    /// <summary>An empty window, to be filled by each test.</summary>
    private sealed class Empty : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
    }

    /// <summary>A square that records what is done to it.</summary>
    private sealed class RecordingPart : WindowComponent
    {
        private readonly List<string> seen;
        private readonly bool takesDrag;

        public RecordingPart(string name, List<string> seen, bool takesDrag = false)
        {
            (this.name, this.seen, this.takesDrag) = (name, seen, takesDrag);
            this.Size(200, 200).Align(Align.Start, Align.Start);
        }

        public override bool takesPointer => true;
        public override bool OnPointerDown(PointerEvent press) => Tell("down");
        public override void OnPointerUp(PointerEvent release) => Tell("up");
        public override bool OnPointerClicked(PointerEvent click) => Tell("click");
        public override void OnPointerCancelled(PointerEvent press) => Tell("cancelled");
        public override void OnPointerEntered(PointerEvent move) => Tell("entered");
        public override void OnPointerExited(PointerEvent move) => Tell("left");
        public override bool OnDragBegin(PointerEvent press, PointerEvent move) => takesDrag && Tell("drag");
        public override void OnDragEnd(PointerEvent release) => Tell("dropped");

        private bool Tell(string what)
        {
            seen.Add($"{name} {what}");
            return true;
        }
    }

    private Empty Show(params WindowObject[] parts)
    {
        var window = WindowSystem.Show<Empty>()!;
        foreach (var part in parts) window.AddPart(part);
        driver.Settle();
        return window;
    }

    [Fact]
    public void GlobalPointerEventsComeBeforeClick()
    {
        WindowInput.PointerDown += _ => seen.Add("any down");
        WindowInput.PointerUp += _ => seen.Add("any up");
        WindowSystem.Show<Popup>()!.pressed = () => seen.Add("clicked");
        driver.Click("OK");
        Assert.Equal(["any down", "any up", "clicked"], seen);
    }

    [Fact]
    public void ListenersMayChangeWhileTheyRun()
    {
        WindowInput.PointerDown += Once;
        WindowInput.PointerDown += _ => seen.Add("second");
        driver.ClickAt(new(5, 5));
        driver.ClickAt(new(5, 5));
        Assert.Equal(["once", "second", "second"], seen);

        void Once(PointerEvent press)
        {
            seen.Add("once");
            WindowInput.PointerDown -= Once;
        }
    }

    [Fact]
    public void PressBesidePopupClosesItIfBackgroundCloseable()
    {
        var popup = WindowSystem.Show<Popup>()!;
        popup.GetModule<BackgroundCloseable>()!.enabled = false;
        driver.Settle();
        driver.ClickAt(new(10, 10));
        driver.ClickAt(popup.Get<TextComponent>()!.placeOnStage.center);
        Assert.True(popup.isOnScreen);
        popup.GetModule<BackgroundCloseable>()!.enabled = true;
        driver.ClickAt(new(10, 10));
        Assert.False(popup.isOnScreen);
    }

    /// <summary>An earlier press would hit something that the player hasn't seen yet.</summary>
    /// <param name="way">How far the mouse has moved.</param>
    [Theory]
    [InlineData(0.2f, 100, false)] // a double click
    [InlineData(1.2f, 10, false)] // an unsteady hand
    [InlineData(1.6f, 0, true)]
    [InlineData(0.5f, 40, true)]
    [InlineData(0.5f, 0, true, true)] // pressing it can't do any harm
    public void NewlyUncoveredPartsIgnoreAnImmediatePress(float pause, float way, bool counts, bool isGift = false)
    {
        var below = WindowSystem.Show<Popup>()!;
        below.pressed = () => seen.Add("below");
        below.Get<ButtonComponent>()!.isGift = isGift;
        driver.Settle();
        var above = WindowSystem.Show<Popup>()!;
        above.pressed = () => above.HideAtOnce();
        driver.Settle();
        var place = driver.Find("OK").placeOnStage.center;
        driver.ClickAt(place);
        driver.Run(pause);
        driver.ClickAt(place + new Vector2(way, 0));
        Assert.Equal(counts ? ["below"] : [], seen);
    }

    /// <summary>Otherwise, a press made just before a window opens by itself would accept or close something that the player hasn't seen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // a window that the player has opened reacts at once
    public void WindowsThatOpenByThemselvesIgnoreEarlyPresses(bool comesByItself)
    {
        Action<Popup>[] ways =
        [
            popup => driver.ClickAt(popup.Get<ButtonComponent>()!.placeOnStage.center),
            _ => driver.ClickAt(new(10, 10)),
            _ => driver.Key(Key.Enter),
            _ => driver.Key(Key.Escape),
            _ => driver.PressPad(PadButton.South),
            _ => driver.PressPad(PadButton.East),
        ];
        foreach (var close in ways)
        {
            driver.Key(Key.Tab); // so that something is selected at once
            var popup = WindowSystem.Show<Popup>()!;
            (popup.pressed, popup.opensByItself) = (() => popup.Hide(), comesByItself);
            driver.Run(Theme.showTime + 0.1f);
            close(popup);
            Assert.Equal(comesByItself, popup.isOnScreen);
            driver.Settle();
            if (comesByItself) close(popup);
            Assert.False(popup.isOnScreen);
            driver.Run(2);
        }
    }

    [Fact]
    public void PressesBesideOnePopupAfterTheOtherCloseAll()
    {
        for (var count = 0; count < 3; count++) WindowSystem.Show<Popup>();
        driver.Settle();
        for (var count = 0; count < 3; count++)
        {
            driver.ClickAt(new(10, 10));
            driver.Run(0.5f);
        }
        Assert.Empty(WindowSystem.Windows);
    }

    [Fact]
    public void TooltipAppearsWhileMouseRestsOnPart()
    {
        Show(new RecordingPart("sign", seen) { meaning = "Friends" });
        driver.Move(new(50, 50));
        driver.Run(0.3f);
        Assert.DoesNotContain("Friends", driver.Dump());
        driver.Run(0.3f);
        Assert.Contains("Friends", driver.Dump());
        driver.Move(new(500, 500));
        driver.Settle();
        Assert.DoesNotContain("Friends", driver.Dump());
    }

    [Fact]
    public void TooltipReplacesExplanationOfPress()
    {
        Show(new RecordingPart("sign", seen) { meaning = "Friends" });
        Tips.Explain(WindowSystem.Current!.FindInChildren<RecordingPart>()!, "Neighbours");
        driver.Settle();
        Assert.Contains("Neighbours", driver.Dump());
        driver.Move(new(50, 50));
        driver.Run(1);
        Assert.Contains("Friends", driver.Dump());
        Assert.DoesNotContain("Neighbours", driver.Dump());
    }

    [Fact]
    public void TooltipDisappearsWhenMouseStaysIdle()
    {
        Show(new RecordingPart("sign", seen) { meaning = "Friends" });
        driver.Move(new(50, 50));
        driver.Run(12);
        Assert.DoesNotContain("Friends", driver.Dump());
        driver.Move(new(51, 50));
        driver.Run(0.6f);
        Assert.Contains("Friends", driver.Dump());
    }

    /// <summary>
    /// On a touchscreen, players can't point at something without pressing it. The explanation stays afterwards, since the hand was covering it.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0, "sign click")]
    [InlineData(0.6f, 0, "sign cancelled", true)]
    [InlineData(0.6f, 40, "sign click")] // the finger had moved away, and has come back
    public void LongTouchShowsTooltipInsteadOfClick(float seconds, float way, string end, bool reads = false)
    {
        Show(new RecordingPart("sign", seen) { meaning = "Friends" });
        driver.Touch(new(50, 50));
        driver.Slide(new(50 + way, 50));
        driver.Run(seconds);
        driver.Lift(new(50, 50));
        driver.Run(1);
        Assert.Equal(end, seen[^1]);
        Assert.Equal(reads, driver.Dump().Contains("Friends"));
        driver.Touch(new(500, 500));
        driver.Lift(new(500, 500));
        driver.Settle();
        Assert.DoesNotContain("Friends", driver.Dump());
    }

    [Fact]
    public void LongPressActionReplacesTouchTooltip()
    {
        var button = new ButtonComponent { meaning = "Friends" }.Size(200, 200).Align(Align.Start, Align.Start);
        button.LongPress += () => seen.Add("held");
        Show(button);
        driver.Touch(new(50, 50));
        driver.Run(1);
        Assert.Equal(["held"], seen);
        Assert.DoesNotContain("Friends", driver.Dump());
    }

    /// <summary>Otherwise, the part that the player has just pressed would show its tooltip on top of the result.</summary>
    [Fact]
    public void NoTooltipAppearsOverTheResultOfAPress()
    {
        Show(new RecordingPart("sign", seen) { meaning = "Friends" });
        driver.ClickAt(new(50, 50));
        Loader.Show();
        driver.Settle();
        Loader.Hide();
        driver.Run(1);
        Assert.DoesNotContain("Friends", driver.Dump());
    }

    /// <summary>
    /// Otherwise, a tooltip would appear after each drop, click and turn of the wheel, and cover what the player wants to press next.
    /// </summary>
    [Theory]
    [InlineData("click")]
    [InlineData("drag")]
    [InlineData("wheel")]
    [InlineData("carry")]
    public void TooltipsAppearOnlyAfterAMouseMovement(string deed)
    {
        var (start, end) = (new Vector2(20, 50), new Vector2(deed is "drag" or "carry" ? 120 : 20, 50));
        Show(new RecordingPart("ground", seen, takesDrag: true));
        driver.Move(start);
        if (deed == "wheel") driver.Send(new(InputKind.Wheel) { position = new(0, 1) });
        else driver.Press(start);
        driver.Move(end);
        if (deed is "click" or "drag") driver.Release(end);
        Show(new RecordingPart("thing", seen) { purpose = () => ("Runes", "They pay for knowledge") });
        driver.Run(1);
        Assert.DoesNotContain("Runes", driver.Dump());
        if (deed == "carry") driver.Release(end);
        driver.Run(1);
        Assert.DoesNotContain("Runes", driver.Dump());
        driver.Move(end + new Vector2(30, 0));
        driver.Run(0.6f);
        Assert.Contains("Runes", driver.Dump());
        Assert.Contains("They pay for knowledge", driver.Dump());
    }

    [Fact]
    public void BackKeyClosesPopupIfBackgroundCloseable()
    {
        var popup = WindowSystem.Show<Popup>()!;
        popup.GetModule<BackgroundCloseable>()!.enabled = false;
        driver.Settle();
        driver.Key(Key.Escape);
        Assert.True(popup.isOnScreen);
        popup.GetModule<BackgroundCloseable>()!.enabled = true;
        driver.Key(Key.Escape);
        Assert.False(popup.isOnScreen);
    }

    [Fact]
    public void OnlyTheUppermostElementIsPressed()
    {
        Show(new RecordingPart("lower", seen), new RecordingPart("upper", seen) { alpha = 0.5f }, new RecordingPart("unseen", seen) { alpha = 0 });
        driver.ClickAt(new(50, 50));
        Assert.Equal(["upper entered", "upper down", "upper up", "upper click"], seen);
        Assert.Throws<InvalidOperationException>(() => driver.Click("lower"));
    }

    [Fact]
    public void ReleaseOutsidePartIsNoClick()
    {
        Show(new RecordingPart("square", seen));
        driver.Drag(new(50, 50), new(500, 50));
        Assert.Equal(["square entered", "square down", "square left", "square up"], seen);
    }

    [Fact]
    public void DragGoesToParentThatAcceptsIt()
    {
        var list = new RecordingPart("list", seen, takesDrag: true);
        list.Add(new RecordingPart("row", seen));
        Show(list);
        driver.Move(new(50, 50));
        seen.Clear();
        driver.Drag(new(50, 50), new(50, 58)); // an unsteady hand
        Assert.Equal(["row down", "row up", "row click"], seen);
        seen.Clear();
        driver.Drag(new(50, 50), new(50, 150));
        Assert.Equal(["row down", "list drag", "row cancelled", "list dropped"], seen);
    }

    [Fact]
    public void APressEndsWithItsWindow()
    {
        var window = Show(new RecordingPart("square", seen));
        driver.Press(new(50, 50));
        window.HideAtOnce();
        driver.Release(new(50, 50));
        Assert.Equal(["square down", "square entered", "square cancelled", "square left"], seen);
    }

    [Fact]
    public void DumpListsVisibleWindowsAndTexts()
    {
        var popup = WindowSystem.Show<Popup>()!;
        popup.Get<TextComponent>()!.SetValue("No answer from the server");
        driver.Settle();
        Assert.Equal("Popup [Shown, Active]\n  text \"No answer from the server\"\n  button \"OK\"\n", driver.Dump());
    }

    [Fact]
    public void LetsPointerThroughPassesEventsToWindowBelow()
    {
        Show(new RecordingPart("battle", seen));
        Show(new RecordingPart("frame", seen).Align(Align.End, Align.End)).letsPointerThrough = true;
        driver.Move(new(50, 50));
        Assert.Equal(["battle entered"], seen);
    }
}
