using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Rewards;

/// <summary>
/// The counters of a window, mostly in the corner of its page: <c>ui.Page(...).Corner(new ResourcesPanelModule(ResourceType.Gold))</c>. What was won
/// flies to them. For what they don't count another one appears for a while.
/// </summary>
public sealed class ResourcesPanelModule : WindowModule
{
    private readonly PassingCounters tempList = new();
    private readonly CounterList list = new(Theme.smallGap);
    private readonly List<ResourceEffectItem> items = [];

    public ResourcesPanelModule(params ResourceEffectItem[] items)
    {
        layout = LineLayout.Row(0);
        Add(tempList);
        Add(list);
        SetInfo(items);
    }

    /// <summary>Whether things may land here for which the window has no counter yet.</summary>
    public bool useInSearch { get; set; } = true;

    /// <summary>Sets which resources are counted, and in which order.</summary>
    public void SetInfo(params ResourceEffectItem[] items)
    {
        this.items.Clear();
        this.items.AddRange(items);
        UpdateInfo();
    }

    /// <summary>Shows a counter until all windows that have asked for it begin to hide.</summary>
    internal ResourceTargetHandler AddTempResourceItem(LayoutWindow window, ResourceEffectItem item)
    {
        var counter = tempList.Children.OfType<ResourceItemComponent>().FirstOrDefault(counter => counter.item == item) ?? AddTemp();
        counter.SetInfo(item);
        counter.AddReference(window);
        counter.Show();
        return counter.landing;
    }

    /// <summary>Adds a counter for a while. Nothing else finds its way there, or the counter could be gone too early.</summary>
    private ResourceItemComponent AddTemp()
    {
        var counter = tempList.AddPart(new ResourceItemComponent { showOnStart = false }.Margin((0, 0, Theme.smallGap, 0)));
        counter.landing.useInSearch = false;
        return counter;
    }

    private void UpdateInfo() => list.Fill<ResourceItemComponent>(items.Count, (counter, i) => counter.SetInfo(items[i]));

    /// <summary>A list of counters. It has a class of its own, so that a search for the window's list doesn't find it.</summary>
    private class CounterList : ListComponent
    {
        public CounterList(float gap) => (template, layout) = (() => new ResourceItemComponent(), LineLayout.Row(gap, Align.Center));
    }

    /// <summary>
    /// Counters that are here for a while. The room for them comes and goes smoothly, since everything beside them can get narrower for it.
    /// </summary>
    private sealed class PassingCounters() : CounterList(0)
    {
        private Spring room = new(0);

        /// <summary>Wants the same however little room there is so far: where nothing else is counted, that begins with none at all.</summary>
        public override Vector2 Measure(Vector2 available)
        {
            var size = base.Measure(available with { x = float.PositiveInfinity });
            room.target = size.x;
            return size with { x = MathF.Min(room.value, available.x) };
        }

        /// <summary>Places the counters as if they had all their room already, beside those that stay.</summary>
        protected override void ArrangeParts()
        {
            var width = room.value > 1 ? room.target * size.x / room.value : room.target;
            ArrangeParts(new(size.x - width, 0, width, size.y));
        }

        protected override void Update(float elapsed)
        {
            base.Update(elapsed);
            if (room.isResting) return;
            room.Step(Frame.UnscaledDeltaTime, Theme.stiffness, damping: 1);
            InvalidateLayout();
        }
    }
}
