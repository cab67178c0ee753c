using Stage.Input;
using Stage.Testing;
using Stage.Tests.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Tests.Windows.Components;

public class WidgetTests
{
    private readonly Driver driver = new();

    /// <summary>A window whose content is chosen by each test.</summary>
    private sealed class ContentWindow : LayoutWindow
    {
        public Func<UiBuilder, WindowObject> content = ui => ui.Spacer();

        protected override void BuildLayout(UiBuilder ui) => ui.Root(content(ui));
    }

    private T Show<T>(Func<UiBuilder, T> content) where T : WindowObject
    {
        T? part = null;
        WindowSystem.Show<ContentWindow>(window => window.content = ui => part = content(ui));
        driver.Settle();
        return part!;
    }

    [Fact]
    public void AButtonThatVanishesTakesNoMorePresses()
    {
        var pressed = 0;
        var button = Show(ui => ui.Button());
        button.SetCallback(() =>
        {
            pressed++;
            button.Hide();
        });
        WindowInput.Select(button);
        var place = button.placeOnStage.center;
        driver.ClickAt(place);
        Assert.True(button.active);
        driver.ClickAt(place);
        driver.Key(Key.Enter);
        Assert.Equal(1, pressed);
    }

    [Fact]
    public void SharedFontSizeFollowsLongestTextThatFits()
    {
        var sharedFontSize = new SharedFontSize();
        var names = new[] { "Tunnel", "Forced-March-At-Night" }.Select(name =>
        {
            var text = new TextComponent { role = TextRole.Heading, maxLines = 1, bestFit = true, sharedFontSize = sharedFontSize };
            text.SetValue(name);
            return text;
        }).ToArray();
        Show(ui => ui.Row([.. names.Select(name => name.Size(150, 40))]));
        var small = sharedFontSize.FindSize();
        Assert.InRange(small, 1, Theme.heading.size * 0.7f);
        foreach (var name in new[] { "Hail", new string('m', 100) }) // the second one is too long at any size, so it doesn't count
        {
            names[1].SetValue(name);
            Assert.Equal(Theme.heading.size, sharedFontSize.FindSize());
        }
    }

    [Fact]
    public void LongListMakesOnlyTheRowsThatCanBeSeen()
    {
        var made = 0;
        var list = Show(ui => ui.ListView(Row));
        list.rowHeight = 100;
        list.SetItems<TextComponent>(10_000, (row, index) => row.SetValue($"row {index}"));
        driver.Settle();
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7], list.visibleRows);

        for (var i = 0; i <= 100; i++)
        {
            list.normalizedPosition = new(0, 1 - i / 100f);
            driver.Run();
        }
        Assert.Equal("row 9999", list.GetRow<TextComponent>(list.visibleRows.Last())!.text);
        Assert.InRange(made, 8, 10);

        WindowComponent Row()
        {
            made++;
            return new TextComponent();
        }
    }

    [Fact]
    public void PressReachesItsRowWhileRowsAreAdded()
    {
        var pressed = 0;
        var list = Show(ui => ui.ListView(() => new ButtonComponent()));
        Fill(3);
        driver.Settle();
        var place = list.GetRow<ButtonComponent>(2)!.placeOnStage.center;
        driver.Send(new(InputKind.PointerDown) { position = place });
        Fill(4);
        driver.Run();
        driver.Send(new(InputKind.PointerUp) { position = place });
        Assert.Equal(2, pressed);

        void Fill(int count) => list.SetItems<ButtonComponent>(count, (row, index) => row.SetCallback(() => pressed = index));
    }

    [Fact]
    public void ReusedRowsKeepTheirTemplate()
    {
        var rows = Show(ui => ui.ListView(() => new TextComponent()));
        rows.templateOf = row => row % 5 == 0 ? Heading : rows.template;
        rows.SetItems<WindowComponent>(500, (_, _) => { });
        for (var i = 0; i <= 50; i++)
        {
            rows.normalizedPosition = new(0, 1 - i / 50f);
            driver.Run();
            Assert.All(rows.visibleRows, row => Assert.Equal(row % 5 == 0, rows.GetRow<ButtonComponent>(row) != null));
        }
        Assert.InRange(rows.Children.Count, 10, 16);

        static WindowComponent Heading() => new ButtonComponent();
    }

    [Fact]
    public void ScrollRowCentersPartAndKnowsSideOfOthers()
    {
        ButtonComponent[] steps = [.. Enumerable.Range(0, 50).Select(_ => new ButtonComponent())];
        var row = Show(ui => ui.ScrollAcross([.. steps]));
        row.Center(steps[25], atOnce: true);
        Assert.Equal(row.placeOnStage.center.x, steps[25].placeOnStage.center.x, 1);
        Assert.Equal([NavigationSide.Left, NavigationSide.None, NavigationSide.Right], new[] { 0, 25, 49 }.Select(step => row.SideOf(steps[step])));
        driver.stage.Resize(driver.pixels, 1.6f);
        driver.Run();
        Assert.Equal(row.placeOnStage.center.x, steps[25].placeOnStage.center.x, 1);
        row.Center(steps[0]);
        driver.Run(1);
        Assert.Equal(0, row.offset.x, 1);
    }

    [Theory]
    [InlineData(120, 0, 0)]
    [InlineData(480, 0, -30)]
    [InlineData(500, 10, 0)]
    public void APinnedRowStaysUntilTheNextPushesItAway(float scrolled, int row, float top)
    {
        var list = Show(ui => ui.ListView(() => new TextComponent()));
        (list.rowHeight, list.isPinned) = (50, index => index % 10 == 0);
        list.SetItems<TextComponent>(100, (_, _) => { });
        driver.Settle();
        list.normalizedPosition = new(0, 1 - scrolled / (list.contentSize.y - list.size.y));
        driver.Run();
        Assert.Equal(top, list.GetRow<TextComponent>(row)!.position.y, 2);
    }

    /// <summary>A view whose content is longer than the view itself.</summary>
    private sealed class LongStrip(float excess) : ScrollComponent(horizontal: true, vertical: false)
    {
        protected override void ArrangeParts() => SetContentSize(new(size.x + excess, size.y));
    }

    /// <summary>A row with an extra part that only fits if everything is scaled down.</summary>
    private sealed class Row : WindowComponent
    {
        private readonly Group extra;

        public Row() => extra = Add(new Group());

        public int layouts { get; private set; }

        protected override void ArrangeParts()
        {
            layouts++;
            extra.active = size.x > WindowSystem.screen.width;
            base.ArrangeParts();
        }
    }

    [Fact]
    public void ScalingForEssentialButtonDoesntRepeatLayout()
    {
        var row = new Row();
        var scroll = Show(ui => new ScrollComponent(
            ui.Column(row.MinHeight(WindowSystem.screen.height), new ButtonComponent { isEssential = true })));
        Assert.InRange(scroll.content!.scale.y, 0.8f, 0.99f);
        var before = row.layouts;
        driver.Run(0.2f);
        Assert.Equal(before, row.layouts);
    }

    [Fact]
    public void ButtonThatBecomesNextScrollsIntoView()
    {
        var button = new ButtonComponent();
        Show(ui => new ScrollComponent(ui.Column(new Group().MinHeight(WindowSystem.screen.height), button)));
        Assert.True(button.placeOnStage.yMax > WindowSystem.screen.yMax);
        button.kind = ButtonKind.Next;
        driver.Run();
        Assert.InRange(button.placeOnStage.yMax, 0, WindowSystem.screen.yMax);
    }

    [Theory]
    [InlineData(0.001f, 0)]
    [InlineData(10, 1)]
    public void WhatIsTooLongOnlyByRoundingDoesNotScroll(float excess, float end)
    {
        var strip = Show(_ => new LongStrip(excess));
        strip.normalizedPosition = new(1, 1);
        Assert.Equal(end, strip.normalizedPosition.x);
    }

    [Fact]
    public void AListScrollsByWheelByHandAndByKeysButNotPastItsEnd()
    {
        var list = Show(ui => ui.ListView(() => new TextComponent()));
        list.name = "list";
        list.SetItems<TextComponent>(100, (_, _) => { });
        driver.Scroll("list", -1);
        driver.Run(1);
        Assert.Equal(Theme.wheelStep, list.offset.y, 1);
        driver.Drag(new(600, 600), new(600, 500));
        Assert.True(list.offset.y > Theme.wheelStep + 80);
        driver.Scroll("list", 100);
        driver.Run(1);
        Assert.Equal(0, list.offset.y, 1);
        WindowInput.Select(list);
        driver.Key(Key.Down);
        driver.Run(1);
        Assert.Equal(Theme.wheelStep, list.offset.y, 1);
        driver.Key(Key.End);
        driver.Run(1);
        Assert.Equal(0, list.normalizedPosition.y, 3);
    }

    [Fact]
    public void TheBarOfALongListCanBeDragged()
    {
        var list = Show(ui => ui.ListView(() => new TextComponent()));
        list.SetItems<TextComponent>(10_000, (_, _) => { });
        driver.Settle();
        driver.Drag(new(list.size.x - 4, 10), new(list.size.x - 4, list.size.y / 2));
        driver.Run(1);
        Assert.Equal(0.5f, list.normalizedPosition.y, 1);
    }

    [Fact]
    public void AListCanBeScrolledAgainAfterItsDragWasBrokenOff()
    {
        var list = Show(ui => ui.ListView(() => new TextComponent()));
        list.name = "list";
        list.SetItems<TextComponent>(100, (_, _) => { });
        driver.Settle();
        driver.Press(new(600, 600));
        driver.Move(new(600, 500));
        driver.Send(new(InputKind.FocusLost));
        driver.Run(1);
        var before = list.offset.y;
        driver.Scroll("list", -1);
        driver.Run(1);
        Assert.Equal(before + Theme.wheelStep, list.offset.y, 1);
    }

    [Fact]
    public void ACarouselTurnsToThePartThatIsPressed()
    {
        var carousel = Show(ui => ui.Carousel(200));
        foreach (var name in new[] { "left", "right" }) carousel.AddItem(new ButtonComponent()).SetValue(name);
        driver.Click("right");
        driver.Run(1);
        Assert.Equal((1, 1f), (carousel.selectedIndex, carousel.value));
    }

    /// <summary>A touchpad reports many small turns where a wheel reports a whole one, or several if it's fast.</summary>
    [Fact]
    public void ACarouselTurnsAsFarByATouchpadAsByAWheel()
    {
        var carousel = Show(ui => ui.Carousel(200));
        foreach (var name in new[] { "first", "second", "third", "last" }) carousel.AddItem(new ButtonComponent()).SetValue(name);
        driver.Scroll("first", -3);
        for (var i = 0; i < 10; i++) driver.Scroll("first", -0.125f);
        driver.Run(1);
        Assert.Equal(2, carousel.value);
    }

    [Theory]
    [InlineData(32)]
    [InlineData(10)]
    public void ProgressBarShowsValueAtAnyHeight(float height)
    {
        using var pictures = new PictureFolder();
        var bar = Show(ui => ui.Column(ui.Progress().MinHeight(height).Height(height))).FindInChildren<ProgressComponent>()!;
        bar.SetValue(0.5f);
        using var screen = driver.Draw(pictures.pictures);
        var (place, middle) = (bar.placeOnStage, (int)bar.placeOnStage.center.y);
        Assert.NotEqual(screen.GetPixel((int)(place.x + place.width / 4), middle), screen.GetPixel((int)(place.x + place.width * 3 / 4), middle));
    }

    [Theory]
    [InlineData(0, 10, true, 0.55f, 6)]
    [InlineData(0, 10, true, 0.54f, 5)]
    [InlineData(1, 10, true, -1, 1)]
    [InlineData(0, 4, false, 0.25f, 1)]
    public void SliderKeepsToItsSteps(float minimum, float maximum, bool wholeSteps, float normalized, float value)
    {
        var heard = new List<float>();
        var slider = new SliderComponent();
        slider.SetRange(minimum, maximum, wholeSteps);
        slider.SetCallback(heard.Add);
        slider.SetNormalized(normalized);
        slider.SetNormalized(normalized);
        Assert.Equal(value, slider.value);
        Assert.Equal(value == minimum ? [] : [value], heard);
    }

    [Fact]
    public void SliderFollowsPointerAndKeys()
    {
        var slider = Show(ui => ui.Slider(0, 10, true));
        driver.Drag(slider.placeOnStage.center, new(1280, 0));
        Assert.Equal(10, slider.value);
        WindowInput.Select(slider);
        driver.Key(Key.Left);
        Assert.Equal(9, slider.value);
    }

    /// <summary>A finger on a slider may only be scrolling the page.</summary>
    [Theory]
    [InlineData(0, 0, 5)]
    [InlineData(0, -200, 0)]
    [InlineData(700, 30, 10)]
    public void TouchSetsSliderOnlyByTapOrSidewaysDrag(float x, float y, float value)
    {
        var slider = Show(ui => ui.Slider(0, 10, true));
        var place = slider.placeOnStage.center;
        driver.Touch(place);
        Assert.Equal(0, slider.value);
        for (var i = 1; i <= 10; i++) driver.Slide(place + new KX.Vector2(x, y) * i / 10);
        driver.Lift(place + new KX.Vector2(x, y));
        Assert.Equal(value, slider.value);
    }

    [Theory]
    [InlineData(false, 2, Key.Right, 2)]
    [InlineData(true, 2, Key.Right, 0)]
    [InlineData(false, 0, Key.Left, 0)]
    [InlineData(true, 0, Key.Left, 2)]
    public void SelectorStopsOrGoesRoundAtItsEnds(bool repeats, int from, Key key, int to)
    {
        var heard = new List<int>();
        var variants = Show(ui => ui.Variants("low", "middle", "high"));
        variants.repeatAfterBorder = repeats;
        variants.Select(from);
        variants.SetCallback(heard.Add);
        WindowInput.Select(variants);
        driver.Key(key);
        Assert.Equal([to], heard);
        Assert.Equal(new[] { "low", "middle", "high" }[to], variants.text.text);
        Assert.Equal((repeats || to > 0, repeats || to < 2), (variants.left.icon.alpha == 1, variants.right.icon.alpha == 1));

        variants.SetEnabledState(false);
        driver.Key(key);
        Assert.Equal([to], heard);
    }

    [Fact]
    public void DropDownOpensAndTakesAChoiceByMouseOrKeys()
    {
        var heard = new List<int>();
        var dropDown = Show(ui => ui.Column(ui.DropDown("red", "green", "blue"))).FindInChildren<DropDownComponent>()!;
        dropDown.SetCallback(heard.Add);
        driver.Click("red");
        driver.Click("green");
        driver.Settle();
        Assert.DoesNotContain("blue", driver.Dump());

        WindowInput.Select(dropDown);
        driver.Key(Key.Enter);
        driver.Key(Key.Down);
        driver.Key(Key.Enter);
        Assert.Equal([1, 2], heard);
        Assert.Contains("blue", driver.Dump());

        driver.Click(dropDown);
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.DoesNotContain("green", driver.Dump());
    }

    [Fact]
    public void AFieldTakesWhatIsTypedOnceItIsPressed()
    {
        var (changes, ends) = (new List<string>(), new List<string>());
        var field = Show(ui => ui.Column(ui.InputField(maxLength: 3), ui.Button())).FindInChildren<InputFieldComponent>()!;
        field.Changed += changes.Add;
        field.EndEdit += ends.Add;
        driver.Type("x");
        driver.Click(field);
        driver.Type("abcd");
        driver.Key(Key.Backspace);
        Assert.Equal(["a", "ab", "abc", "ab"], changes);
        driver.ClickAt(new(640, 700));
        Assert.Equal(["ab"], ends);
    }

    [Fact]
    public void InputFieldScrollsBackWhenLongTextIsDeleted()
    {
        using var pictures = new PictureFolder();
        var field = Show(ui => ui.Column(ui.InputField())).FindInChildren<InputFieldComponent>()!;
        driver.Click(field);
        driver.Type(new('m', 200));
        driver.Draw(pictures.pictures).Dispose();
        for (var i = 0; i < 190; i++) driver.Key(Key.Backspace);
        driver.Draw(pictures.pictures).Dispose();
        driver.ClickAt(new(field.placeOnStage.xMin + 1, field.placeOnStage.center.y));
        driver.Type("A");
        Assert.StartsWith("A", field.text);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ItemsCanBeMovedBetweenSlotGrids(bool byKeys)
    {
        var grids = Show(ui => ui.Column(ui.Slots(2), ui.Slots(2)));
        var slots = grids.FindAllInChildren<ItemSlotComponent>().ToArray();
        var (sword, shield) = (new ImageComponent(), new ImageComponent());
        slots[0].SetContent(sword);
        slots[3].SetContent(shield);
        slots[2].accepts = _ => false;

        Move(slots[0], slots[2]);
        Assert.Equal((sword, null), (slots[0].content, slots[2].content));
        Assert.Equal(slots[0].placeOnStage.center, sword.placeOnStage.center);
        Move(slots[0], slots[3]);
        Assert.Equal((shield, sword), (slots[0].content, slots[3].content));
        Assert.Equal((slots[0], slots[3]), (shield.parent, sword.parent));
        Assert.Equal(slots[3].placeOnStage.center, sword.placeOnStage.center);

        void Move(ItemSlotComponent from, ItemSlotComponent to)
        {
            driver.Settle();
            if (!byKeys) driver.Drag(from.placeOnStage.center, to.placeOnStage.center);
            foreach (var slot in byKeys ? new[] { from, to } : [])
            {
                WindowInput.Select(slot);
                driver.Key(Key.Enter);
            }
        }
    }

    [Fact]
    public void HiddenComponentLeavesAfterItsMovementAndThenCallsBack()
    {
        var gone = 0;
        var text = Show(ui => ui.Text());
        text.Hide(onEnd: () => gone++);
        Assert.Equal((false, true, 0), (text.isVisible, text.active, gone));
        driver.Run(0.5f);
        Assert.Equal((false, 1), (text.active, gone));
    }

    /// <summary>Otherwise, a page that opens without one of its parts would be laid out again a moment later.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ComponentHiddenBeforeItWasVisibleLeavesAtOnce(bool wasThereBefore)
    {
        var page = Show(ui => ui.Stack());
        var text = page.AddPart(new TextComponent());
        if (wasThereBefore)
        {
            driver.Run();
            page.SetVisible(false);
            driver.Run();
            page.SetVisible(true);
        }
        text.Hide();
        Assert.False(text.active);
    }

    [Fact]
    public void TallPopupScrollsButKeepsLastButtonVisible()
    {
        var small = new Driver(1280, 720, 1.6f);
        small.PressPad(PadButton.Down); // so that something is selected when the window opens
        WindowSystem.Show<TallPopup>();
        small.Settle();
        Assert.True(small.Find("8").placeOnStage.yMin > 450);
        small.Click("9");
        small.Scroll("popup", -10);
        small.Run(1);
        small.Click("8");
    }

    [Fact]
    public void SheetWithTooManyRowsFitsScreenAndScrolls()
    {
        var place = Show(ui => ui.Column(ui.Sheet(300, [.. Enumerable.Range(0, 40).Select(_ => ui.Button())]), ui.Text()));
        var (sheet, rows) = (place.FindInChildren<PanelComponent>()!, place.FindInChildren<ScrollComponent>()!);
        Assert.Equal(sheet.placeOnStage, sheet.placeOnStage.Intersect(WindowSystem.screen));
        Assert.True(rows.contentSize.y > rows.size.y && rows.size.y < sheet.size.y);
    }

    private sealed class TallPopup : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui)
            => ui.Popup(400, [.. Enumerable.Range(0, 10).Select(number => Numbered(ui, number))]).name = "popup";

        public override WindowObject GetNavigationDefault() => FindAllInChildren<ButtonComponent>().Last();

        private static ButtonComponent Numbered(UiBuilder ui, int number)
        {
            var button = ui.Button();
            button.SetValue(number.ToString());
            return button;
        }
    }
}
