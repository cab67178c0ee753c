using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events;

/// <summary>The pages that suit an event, and tabs to choose one if there are several.</summary>
internal sealed class EventPagesComponent : WindowComponent
{
    private readonly ListComponent tabs = new() { template = () => new ButtonComponent(), layout = new LineLayout(false, Theme.smallGap) };
    private readonly Group place = new();
    private readonly Dictionary<EventPage, EventComponent> opened = [];
    private CurrentEvent current = null!;
    private EventPage? selected;

    public EventPagesComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(tabs);
        Add(place.Grow());
    }

    /// <inheritdoc cref="EventComponent.isBusy"/>
    public bool isBusy => opened.Values.Any(part => part.isBusy);

    public void SetInfo(CurrentEvent current)
    {
        this.current = current;
        var pages = Array.FindAll(EventPage.all, page => page.Suits(current));
        if (!pages.Contains(selected)) selected = pages.FirstOrDefault();
        tabs.active = pages.Length > 1;
        tabs.Fill<ButtonComponent>(pages.Length, (tab, index) =>
        {
            var page = pages[index];
            tab.kind = page == selected ? ButtonKind.Card : ButtonKind.Quiet;
            tab.SetIcon(page.icon);
            tab.SetText(page.title);
            tab.SetCount(page.CountReady(current));
            tab.SetCallback(() => Select(page));
        });
        ShowSelected();
    }

    internal void Select(EventPage page)
    {
        if (page == selected) return;
        selected = page;
        SetInfo(current);
        opened[page].motion.Appear();
    }

    private void ShowSelected()
    {
        if (selected != null && !opened.ContainsKey(selected)) opened[selected] = place.AddPart(selected.Open());
        foreach (var (page, part) in opened) part.SetVisible(page == selected);
        if (selected != null) opened[selected].SetInfo(current);
    }
}
