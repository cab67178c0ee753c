using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>
/// The resource counters of a window, usually in the corner of its page: <c>ui.Page(...).Corner(new ResourcesPanelModule(ResourceType.Gold))</c>.
/// Resources that the player gets fly to these counters. A resource without a counter gets a temporary one.
/// </summary>
public sealed class ResourcesPanelModule : WindowModule
{
    private readonly TemporaryCounters tempList = new();
    private readonly CounterList list = new(Theme.smallGap);
    private readonly List<ResourceEffectItem> items = [];

    public ResourcesPanelModule(params ResourceEffectItem[] items)
    {
        layout = LineLayout.Row(0);
        Add(tempList);
        Add(list);
        SetInfo(items);
        this.Follow(UpdateInfo, CallbackEventType.FeaturesChanged);
    }

    /// <summary>Whether temporary counters for other resources may be added to this panel.</summary>
    public bool useInSearch { get; set; } = true;

    /// <summary>Sets the resources to show, in this order.</summary>
    public void SetInfo(params ResourceEffectItem[] items)
    {
        this.items.Clear();
        this.items.AddRange(items);
        UpdateInfo();
    }

    /// <summary>Shows a temporary counter until all windows that have requested it begin to hide.</summary>
    internal ResourceTargetHandler AddTempResourceItem(LayoutWindow window, ResourceEffectItem item)
    {
        var counter = tempList.Children.OfType<ResourceItemComponent>().FirstOrDefault(counter => counter.item == item) ?? AddTemp();
        counter.SetInfo(item);
        counter.AddReference(window);
        counter.Show();
        return counter.landing;
    }

    /// <summary>Adds a temporary counter. Resources don't find it automatically, because it could disappear before they land.</summary>
    private ResourceItemComponent AddTemp()
    {
        var counter = tempList.AddPart(new ResourceItemComponent { showOnStart = false }.Margin((0, 0, Theme.smallGap, 0)));
        counter.landing.useInSearch = false;
        return counter;
    }

    /// <summary>Shows the counters, except those of resources that the player can't use yet.</summary>
    private void UpdateInfo()
    {
        var known = items.FindAll(item => !item.resource.isTooEarly);
        list.Fill<ResourceItemComponent>(known.Count, (counter, i) => counter.SetInfo(known[i]));
    }

    /// <summary>
    /// A list of counters. It is a separate class, so that <c>Get&lt;ListComponent&gt;()</c> finds the window's main list instead of this one.
    /// </summary>
    private class CounterList : ListComponent
    {
        public CounterList(float gap) => (template, layout) = (() => new ResourceItemComponent(), LineLayout.Row(gap, Align.Center));
    }

    /// <summary>Temporary counters. Their total width changes smoothly, so that the components beside them don't jump.</summary>
    private sealed class TemporaryCounters() : CounterList(0)
    {
        private Spring room = new(0);

        /// <summary>Measures with unlimited width, because the available width may be zero at first if there are no permanent counters.</summary>
        public override Vector2 Measure(Vector2 available)
        {
            var size = base.Measure(available with { x = float.PositiveInfinity });
            room.target = size.x;
            return size with { x = MathF.Min(room.value, available.x) };
        }

        /// <summary>Arranges the counters at their final width, beside the permanent counters.</summary>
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
