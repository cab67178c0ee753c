using KX;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Tests.Windows.Components;

public class WidgetTests
{
    private readonly FrameLoop loop = new();

    private sealed class EmptyWindow : LayoutWindow
    {
        protected override void BuildLayout(Ui ui) { }
    }

    private static PointerEvent At(float x, float y) => new(0, 0, new Vector2(x, y));

    private T Show<T>(T part) where T : WindowObject
    {
        var window = loop.root.Add(new EmptyWindow { size = new(400, 300) });
        window.Add(part);
        Run();
        return part;
    }

    private void Run(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            loop.Step(1 / 60f);
            loop.End();
        }
    }

    [Fact]
    public void Long_list_makes_only_the_rows_that_can_be_seen()
    {
        var made = 0;
        var list = Show(new ListViewComponent { rowHeight = 50, template = Row });
        list.SetItems<TextComponent>(10_000, (row, index) => row.SetValue($"row {index}"));
        Run();
        Assert.Equal([0, 1, 2, 3, 4, 5, 6], list.visibleRows);

        for (var i = 0; i <= 100; i++)
        {
            list.normalizedPosition = new(0, 1 - i / 100f);
            Run();
        }
        Assert.Equal(9_999, list.visibleRows.Last());
        Assert.Equal("row 9999", list.GetRow<TextComponent>(9_999)!.text);
        Assert.InRange(made, 7, 10);

        WindowComponent Row()
        {
            made++;
            return new TextComponent();
        }
    }

    [Fact]
    public void A_pinned_row_stays_until_the_next_pushes_it_away()
    {
        var list = Show(new ListViewComponent { rowHeight = 50, isPinned = row => row % 10 == 0, template = () => new TextComponent() });
        list.SetItems<TextComponent>(100, (_, _) => { });
        Run();
        ScrollTo(120);
        Assert.Equal(0, list.GetRow<TextComponent>(0)!.position.y, 2);
        ScrollTo(480);
        Assert.Equal(-30, list.GetRow<TextComponent>(0)!.position.y, 2);
        ScrollTo(500);
        Assert.Equal(0, list.GetRow<TextComponent>(10)!.position.y, 2);

        void ScrollTo(float offset)
        {
            list.normalizedPosition = new(0, 1 - offset / (5000 - 300));
            Run();
        }
    }

    [Theory]
    [InlineData(0, 10, true, 0.55f, 6)]
    [InlineData(0, 10, true, 0.54f, 5)]
    [InlineData(1, 10, true, -1, 1)]
    [InlineData(0, 4, false, 0.25f, 1)]
    public void Slider_keeps_to_its_steps(float minimum, float maximum, bool wholeSteps, float normalized, float value)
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

    [Theory]
    [InlineData(false, 2, 1, 2)]
    [InlineData(true, 2, 1, 0)]
    [InlineData(false, 0, -1, 0)]
    [InlineData(true, 0, -1, 2)]
    public void Selector_stops_or_goes_round_at_its_ends(bool repeats, int from, int step, int to)
    {
        var heard = new List<int>();
        var variants = new VariantsComponent { repeatAfterBorder = repeats };
        variants.SetItems(["low", "middle", "high"]);
        variants.Select(from);
        variants.SetCallback(heard.Add);
        if (step > 0) variants.MoveRight();
        else variants.MoveLeft();
        Assert.Equal([to], heard);
        Assert.Equal(new[] { "low", "middle", "high" }[to], variants.text.text);

        variants.SetDisabled();
        variants.MoveLeft();
        Assert.Equal([to], heard);
    }

    [Fact]
    public void Things_can_be_dragged_from_one_grid_to_another()
    {
        var (bag, table) = (Grid(), Grid());
        var both = new Group { layout = new LineLayout(true, 10) };
        both.Add(bag);
        both.Add(table);
        Show(both);
        var (sword, shield) = (new ImageComponent(), new ImageComponent());
        var (from, to, locked) = (bag.GetItem<SlotComponent>(0), table.GetItem<SlotComponent>(1), table.GetItem<SlotComponent>(0));
        from.SetContent(sword);
        to.SetContent(shield);
        locked.accepts = _ => false;
        Run();

        Drag(from, locked);
        Assert.Equal((sword, shield), (from.content, to.content));
        Drag(from, to);
        Assert.Equal((shield, sword), (from.content, to.content));
        Assert.Equal((from, to), (shield.parent, sword.parent));

        static ListComponent Grid()
        {
            var grid = new ListComponent { template = () => new SlotComponent(), layout = new GridLayout(92, 10) };
            grid.Fill<SlotComponent>(2, (_, _) => { });
            return grid;
        }

        void Drag(SlotComponent slot, SlotComponent target)
        {
            var (start, end) = (Middle(slot), Middle(target));
            Assert.True(slot.OnPointerDown(start));
            Assert.True(slot.OnDragBegin(start, end));
            slot.OnDragged(end);
            Run();
            slot.OnDragEnd(end);
            Run();
        }

        static PointerEvent Middle(WindowObject part)
        {
            var place = part.worldTransform.Apply(part.size / 2);
            return At(place.x, place.y);
        }
    }

    [Fact]
    public void Hidden_component_leaves_after_its_movement_and_then_calls_back()
    {
        var gone = 0;
        var text = Show(new TextComponent());
        text.Hide(onEnd: () => gone++);
        Assert.False(text.isVisible);
        Assert.True(text.active);
        Run(30);
        Assert.False(text.active);
        Assert.Equal(1, gone);
    }
}
