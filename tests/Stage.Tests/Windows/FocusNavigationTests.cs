using Stage.Input;
using Stage.Testing;
using Stage.Tests.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Tests.Windows;

public class FocusNavigationTests
{
    private readonly Driver driver = new();
    private readonly List<string> pressed = [];

    /// <summary>A window with four buttons in a square, and a wide one below them.</summary>
    private sealed class Pad : LayoutWindow
    {
        public Action<string>? pressed;
        public string? first;
        public Action? onActive;

        public override void OnWindowActive()
        {
            base.OnWindowActive();
            onActive?.Invoke();
        }

        public override WindowObject? GetNavigationDefault() => FindAllInChildren<ButtonComponent>().FirstOrDefault(button => button.name == first);

        protected override void BuildLayout(UiBuilder ui)
            => ui.Page("", ui.Row(Button(ui, "A"), Button(ui, "B")), ui.Row(Button(ui, "C"), Button(ui, "D")), Button(ui, "wide"));

        private ButtonComponent Button(UiBuilder ui, string name)
        {
            var button = ui.Button();
            button.name = name;
            button.SetValue(name);
            button.SetCallback(() => pressed?.Invoke(name));
            return button;
        }
    }

    /// <summary>A window with a menu, and beside it a page with a button at its top and one at its end.</summary>
    private sealed class MenuAndPage : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui)
            => ui.Page("", ui.Row(
                ui.Column(Button(ui, "one"), Button(ui, "two"), Button(ui, "three"), Button(ui, "four")),
                ui.Column(Button(ui, "top"), new Group().MinHeight(150), Button(ui, "end"))));

        private static ButtonComponent Button(UiBuilder ui, string name)
        {
            var button = ui.Button();
            button.name = name;
            return button;
        }
    }

    /// <summary>Two rows, each with a button beside a part that uses the left and right keys itself.</summary>
    private sealed class RowsWindow : LayoutWindow
    {
        /// <summary>The height of the content below the rows.</summary>
        public float below;

        protected override void BuildLayout(UiBuilder ui)
        {
            var chooser = new VariantsComponent { name = "chooser" };
            chooser.SetItems(() => ["one", "two"]);
            ui.Page("", ui.Row(chooser, Button(ui, "beside chooser")), ui.Row(new InputFieldComponent { name = "field" }, Button(ui, "beside field")),
                new Group().MinHeight(below));
        }

        private static ButtonComponent Button(UiBuilder ui, string name)
        {
            var button = ui.Button();
            button.name = name;
            return button;
        }
    }

    private Pad Show(string? first = null)
    {
        var window = WindowSystem.Show<Pad>()!;
        (window.pressed, window.first) = (pressed.Add, first);
        driver.Settle();
        return window;
    }

    [Fact]
    public void IgnoreKeysBrieflyEndsAfterPauseOrRepeatedPresses()
    {
        Show("A");
        driver.Key(Key.Down); // the first press only shows the selection
        WindowInput.IgnoreKeysBriefly();
        driver.Key(Key.Enter);
        Assert.Empty(pressed);
        driver.Run(1);
        driver.Key(Key.Enter);
        Assert.Single(pressed);
        WindowInput.IgnoreKeysBriefly();
        for (var press = 0; press < 6; press++)
        {
            driver.Run(0.4f);
            driver.Key(Key.Enter);
        }
        Assert.InRange(pressed.Count, 2, 3);
    }

    [Fact]
    public void FirstKeySelectsButtonOfKindNext()
    {
        Show().FindAllInChildren<ButtonComponent>().Single(button => button.name == "C").kind = ButtonKind.Next;
        driver.Key(Key.Down);
        Assert.Equal("C", WindowInput.Selected!.name);
    }

    /// <summary>After using the mouse, nothing is selected.</summary>
    [Theory]
    [InlineData("Enter", ButtonKind.Next, "C")]
    [InlineData("Enter after a click elsewhere", ButtonKind.Next, "C")]
    [InlineData("Enter", ButtonKind.Quiet, null)]
    [InlineData("Enter where a press decides something", ButtonKind.Next, null)]
    [InlineData("Enter too early", ButtonKind.Next, null)]
    [InlineData("gamepad", ButtonKind.Next, null)]
    public void FirstEnterPressesOnlyHarmlessNextButton(string how, ButtonKind kind, string? end)
    {
        var window = WindowSystem.Show<Pad>()!;
        window.pressed = pressed.Add;
        var next = window.FindAllInChildren<ButtonComponent>().Single(button => button.name == "C");
        (next.kind, next.isHarmless) = (kind, !how.EndsWith("decides something"));
        if (how != "Enter too early") driver.Settle();
        if (how.EndsWith("elsewhere")) driver.Click(window.FindAllInChildren<ButtonComponent>().Single(button => button.name == "A"));
        pressed.Clear();
        if (how == "gamepad") driver.PressPad(PadButton.South);
        else driver.Key(Key.Enter);
        Assert.Equal(end, pressed.SingleOrDefault());
        Assert.NotNull(WindowInput.Selected);
    }

    /// <summary>Keys still lead to such a button, and pressing it tells why it's disabled.</summary>
    [Fact]
    public void FirstKeyDoesntSelectDisabledButton()
    {
        var next = Show().FindAllInChildren<ButtonComponent>().Single(button => button.name == "C");
        (next.kind, next.explainDisabled) = (ButtonKind.Next, () => pressed.Add("excuse"));
        next.SetDisabled();
        driver.Key(Key.Down);
        Assert.Equal("A", WindowInput.Selected!.name);
        driver.Key(Key.Down);
        driver.Key(Key.Enter);
        Assert.Equal(["excuse"], pressed);
    }

    [Theory]
    [InlineData("C", "A Right Down Left")]
    [InlineData("D", "B Down")]
    [InlineData("A", "A Left Up")] // there is nothing on that side
    [InlineData("wide", "B Right")] // not directly beside it, but the only one on that side
    [InlineData("wide", "A Down Down")]
    [InlineData("B", "A Tab")]
    [InlineData("A", "wide Tab")]
    public void KeysMoveTheSelectionToTheNearestPart(string end, string way)
    {
        var steps = way.Split(' ');
        Show(steps[0]);
        driver.Key(Key.Down); // the first press only shows the selection
        Assert.Equal(steps[0], WindowInput.Selected!.name);
        foreach (var step in steps.Skip(1)) driver.Key(Enum.Parse<Key>(step));
        driver.Key(Key.Enter);
        Assert.Equal([end], pressed);
    }

    [Fact]
    public void KeysGoDownAPageAndNotIntoTheMenuBesideIt()
    {
        var window = WindowSystem.Show<MenuAndPage>()!;
        driver.Settle();
        WindowInput.Select(window.FindAllInChildren<ButtonComponent>().Single(button => button.name == "top"));
        driver.Key(Key.Down);
        Assert.Equal("end", WindowInput.Selected!.name);
    }

    [Theory]
    [InlineData("chooser", Key.Up, "beside chooser")]
    [InlineData("chooser", Key.Right, "chooser")]
    [InlineData("chooser", Key.Down, "field")]
    [InlineData("field", Key.Down, "beside field")]
    [InlineData("beside field", Key.Down, "beside field")] // here, left and right already move the selection
    public void VerticalKeysReachNeighbourOfPartThatUsesSidewaysKeys(string from, Key key, string end)
    {
        var window = WindowSystem.Show<RowsWindow>()!;
        driver.Settle();
        driver.Key(Key.Tab);
        WindowInput.Select(window.FindAllInChildren<WindowObject>().Single(part => part.name == from));
        driver.Key(key);
        Assert.Equal(end, WindowInput.Selected!.name);
    }

    [Fact]
    public void DownKeyScrollsToPageEndBeforeItMovesInRow()
    {
        var window = WindowSystem.Show<RowsWindow>(rowsWindow => rowsWindow.below = 1000)!;
        driver.Settle();
        driver.Key(Key.Tab);
        WindowInput.Select(window.FindAllInChildren<WindowObject>().Single(part => part.name == "field"));
        var page = window.FindInChildren<ScrollComponent>()!;
        var read = 0f;
        while (WindowInput.Selected!.name == "field")
        {
            read = page.offset.y + page.size.y;
            driver.Key(Key.Down);
            driver.Run(1);
        }
        Assert.Equal(("beside field", page.contentSize.y), (WindowInput.Selected.name, MathF.Round(read)));
    }

    [Fact]
    public void SelectionFrameIsHiddenWhenPartIsScrolledAway()
    {
        using var pictures = new PictureFolder();
        var window = WindowSystem.Show<RowsWindow>(rowsWindow => rowsWindow.below = 1000)!;
        driver.Settle();
        driver.Key(Key.Tab);
        WindowInput.Select(window.FindAllInChildren<WindowObject>().Single(part => part.name == "beside chooser"));
        var page = window.FindInChildren<ScrollComponent>()!;
        Assert.NotEmpty(FindFrame());
        page.normalizedPosition = new(0, 1 - 150 / (page.contentSize.y - page.size.y));
        Assert.Empty(FindFrame());

        IEnumerable<string> FindFrame()
        {
            var selected = WindowInput.Selected;
            driver.Run(1);
            using var framed = driver.Draw(pictures.pictures);
            WindowInput.Select(null);
            driver.Run(1);
            using var bare = driver.Draw(pictures.pictures);
            WindowInput.Select(selected);
            return [.. PixelDifferences.Find(framed, bare).Take(5)];
        }
    }

    [Fact]
    public void SelectionFrameFadesInWithItsWindow()
    {
        using var pictures = new PictureFolder();
        driver.Key(Key.Tab);
        WindowSystem.Show<RowsWindow>();
        driver.Run();
        using var opening = driver.Draw(pictures.pictures);
        Assert.DoesNotContain(opening.Pixels, pixel => pixel.Red > 200); // otherwise there would be a frame around nothing
    }

    [Fact]
    public void SelectionFrameFadesInWithItsPartOfWindow()
    {
        using var pictures = new PictureFolder();
        var window = WindowSystem.Show<MenuAndPage>()!;
        driver.Key(Key.Tab);
        driver.Settle();
        var part = window.FindAllInChildren<ButtonComponent>().Single(button => button.name == "top");
        var page = (WindowComponent)part.parent!;
        page.SetVisible(false);
        WindowInput.Select(null);
        driver.Run();
        using var without = driver.Draw(pictures.pictures);
        page.Show();
        WindowInput.Select(part);
        driver.Run();
        using var opening = driver.Draw(pictures.pictures);
        Assert.True(without.Pixels.Zip(opening.Pixels).Max(pair => Math.Abs(pair.First.Red - pair.Second.Red)) < 100); // the frame is still fading in
    }

    [Fact]
    public void SelectionFrameDoesntMoveInFromHiddenPage()
    {
        using var pictures = new PictureFolder();
        var window = WindowSystem.Show<MenuAndPage>()!;
        driver.Key(Key.Tab);
        var parts = window.FindAllInChildren<ButtonComponent>().ToDictionary(part => part.name);
        WindowInput.Select(parts["end"]);
        driver.Settle();
        ((WindowComponent)parts["end"].parent!).SetVisible(false);
        WindowInput.Select(parts["one"]);
        driver.Run();
        using var coming = driver.Draw(pictures.pictures);
        driver.Run(1);
        using var there = driver.Draw(pictures.pictures);
        Assert.Empty(PixelDifferences.Find(coming, there));
    }

    [Fact]
    public void AGamepadSelectsAndPressesAndRepeatsWhileHeld()
    {
        Show("A");
        driver.PressPad(PadButton.Down);
        driver.Send(new(InputKind.PadStick) { position = new(0.1f, 0.9f) });
        Assert.Equal("C", WindowInput.Selected!.name);
        driver.Run(0.5f);
        driver.Send(new(InputKind.PadStick) { position = new(0, 0) });
        driver.PressPad(PadButton.South);
        Assert.Equal(["wide"], pressed);
    }

    [Fact]
    public void AWindowRemembersItsSelectionWhileItIsCovered()
    {
        var below = Show("D");
        driver.Key(Key.Tab);
        var above = Show("B");
        above.Get<ButtonComponent>();
        Assert.Same(above, WindowInput.Selected!.window);
        above.Hide();
        Assert.Equal((below, "D"), (WindowInput.Selected!.window, WindowInput.Selected.name));
    }

    /// <summary>For example, the selected item was the last of its kind, and has just been sold.</summary>
    [Fact]
    public void SelectionMovesBesidePartRemovedWhileCovered()
    {
        var below = Show();
        driver.Click("D");
        var above = Show();
        driver.Key(Key.Tab);
        below.FindAllInChildren<ButtonComponent>().Single(button => button.name == "D").active = false;
        above.Hide();
        Assert.Equal((below, "C"), (WindowInput.Selected!.window, WindowInput.Selected.name));
    }

    [Theory]
    [InlineData("D", "C")]
    [InlineData("C D", "B")] // the nearest one in the next row
    public void SelectionMovesBesideSelectedPartThatDisappears(string gone, string end)
    {
        var window = Show("D");
        driver.Key(Key.Tab);
        foreach (var button in window.FindAllInChildren<ButtonComponent>()) button.active = !gone.Contains(button.name);
        driver.Run(0.1f);
        driver.Key(Key.Enter); // shows where the selection is now
        Assert.Equal(end, WindowInput.Selected!.name);
    }

    [Fact]
    public void SelectionGoesToWindowOpenedOnActivation()
    {
        var below = Show();
        driver.Key(Key.Down);
        var cover = Show();
        below.onActive = () =>
        {
            below.onActive = null;
            WindowSystem.Show<Pad>();
        };
        cover.Hide();
        driver.Settle();
        Assert.Same(WindowSystem.Current, WindowInput.Selected!.window);
        Assert.NotSame(below, WindowSystem.Current);
    }

    [Fact]
    public void KeysContinueAtLastClickedPartAfterOtherWindow()
    {
        var below = Show("A");
        driver.Click("D");
        var above = Show();
        driver.Key(Key.Tab);
        above.Hide();
        Assert.Equal((below, "D"), (WindowInput.Selected!.window, WindowInput.Selected.name));
    }

    [Fact]
    public void LastInputDeviceReportsEachChange()
    {
        var devices = new List<InputDevice>();
        LastInputDevice.Changed += devices.Add;
        driver.Key(Key.A);
        driver.PressPad(PadButton.Start);
        driver.Move(new(5, 5));
        driver.Move(new(6, 6));
        driver.Send(new(InputKind.PointerDown) { pointer = 1 });
        Assert.Equal([InputDevice.Keyboard, InputDevice.Gamepad, InputDevice.Mouse, InputDevice.Touch], devices);
    }

    [Fact]
    public void NobodyHearsKeysWhileInputIsBlockedOrTheLoaderIsShown()
    {
        Show("A");
        driver.Key(Key.Tab);
        WindowInput.blocksInput = true;
        driver.Key(Key.Enter);
        driver.ClickAt(WindowInput.Selected!.placeOnStage.center);
        WindowInput.blocksInput = false;
        Loader.Show();
        driver.Key(Key.Enter);
        Assert.Empty(pressed);
        Loader.Hide();
        driver.Key(Key.Enter);
        driver.Click("B");
        Assert.Equal(2, pressed.Count);
    }
}
