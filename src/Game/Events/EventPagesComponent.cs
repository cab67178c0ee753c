using Stage.Windows;
using Stage.Windows.Components;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>The pages of an event. If there are several, the player switches between them with tabs.</summary>
internal sealed class EventPagesComponent(ListComponent tabs) : WindowComponent
{
    private readonly Dictionary<EventPage, EventComponent> opened = [];
    private CurrentEvent current = null!;
    private EventPage? selected;

    /// <summary>Whether a page with rewards may be selected initially. Otherwise, the first page is.</summary>
    public bool opensAtRewards { get; set; } = true;

    /// <summary>Raised after the layout of the pages has changed.</summary>
    public event Action? LayoutChanged;

    /// <inheritdoc cref="EventComponent.isBusy"/>
    public bool isBusy => opened.Values.Any(part => part.isBusy);

    public void SetInfo(CurrentEvent current)
    {
        this.current = current;
        var pages = Array.FindAll(EventPage.all, page => page.HasContent(current));
        if (!pages.Contains(selected)) selected = FindFirst(pages);
        selected?.SetSeen(current);
        tabs.active = pages.Length > 1;
        tabs.Fill<ButtonComponent>(pages.Length, (tab, index) =>
        {
            var page = pages[index];
            tab.kind = page == selected ? ButtonKind.Card : ButtonKind.Quiet;
            tab.SetIcon(page.HasNews(current) ? "icon/new" : page.icon);
            tab.SetText(page.title);
            tab.SetCount(page.CountReady(current));
            tab.SetCallback(() => Select(page));
        });
        ShowSelected();
    }

    /// <summary>Removes all pages, so that they are created again for another event.</summary>
    public void Clear()
    {
        foreach (var part in opened.Values) RemovePart(part);
        opened.Clear();
        selected = null;
    }

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        LayoutChanged?.Invoke();
    }

    internal void Select(EventPage page)
    {
        if (page == selected) return;
        selected = page;
        SetInfo(current);
        opened[page].motion.Appear();
    }

    private EventPage? FindFirst(EventPage[] pages)
    {
        var rewards = opensAtRewards ? Array.Find(pages, page => page.holdsRewards) : null;
        var isWorthIt = rewards != null && (current.phase == ChallengePhase.Finished || rewards.CountReady(current) > 0);
        return isWorthIt ? rewards : pages.FirstOrDefault();
    }

    private void ShowSelected()
    {
        if (selected != null && !opened.ContainsKey(selected)) opened[selected] = AddPart(selected.Open());
        foreach (var (page, part) in opened) part.SetVisible(page == selected);
        if (selected != null) opened[selected].SetInfo(current);
    }
}
