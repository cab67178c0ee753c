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
    private readonly CounterList tempList = new(0), list = new(Theme.smallGap);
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
        var counter = tempList.AddPart(new ResourceItemComponent().Margin((0, 0, Theme.smallGap, 0)));
        counter.landing.useInSearch = false;
        return counter;
    }

    private void UpdateInfo() => list.Fill<ResourceItemComponent>(items.Count, (counter, i) => counter.SetInfo(items[i]));

    /// <summary>A list of counters. It has a class of its own, so that a search for the window's list doesn't find it.</summary>
    private sealed class CounterList : ListComponent
    {
        public CounterList(float gap) => (template, layout) = (() => new ResourceItemComponent(), LineLayout.Row(gap, Align.Center));
    }
}
