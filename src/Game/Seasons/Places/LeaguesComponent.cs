using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Seasons.Places;

/// <summary>
/// The banners of all leagues, and behind the highest one that of the whole season. What hangs in the middle for a moment is chosen, so whoever turns
/// on doesn't have to look at each league on the way.
/// </summary>
internal sealed class LeaguesComponent : CarouselComponent
{
    private const float SelectionWaitTime = 0.1f, Settled = 0.01f;

    private LeaguesItemComponent[] items = [];
    private Action<int> onSelect = _ => { };
    private int currentSelection = -1;
    private float selectionElapsedTime;

    public LeaguesComponent() => itemWidth = LeaguesItemComponent.Width;

    /// <summary>The banner in the middle.</summary>
    public LeaguesItemComponent? current => items.ElementAtOrDefault(selectedIndex);

    /// <param name="leagueInfos">None for the whole season.</param>
    /// <param name="onSelect">Hears what shall be shown.</param>
    public void SetInfo(LeagueInfo?[] leagueInfos, Action<int> onSelect)
    {
        this.onSelect = onSelect;
        items = [.. leagueInfos.Select(league => AddItem(new LeaguesItemComponent(league)))];
        foreach (var (index, item) in items.Index()) item.SetCallback(() => Choose(index));
    }

    /// <summary>So far the player has come. That is shown at once.</summary>
    public void StandAt(int index)
    {
        foreach (var (other, item) in items.Index()) item.isCurrent = other == index;
        value = index;
        Select(index);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isSettled = MathF.Abs(value - selectedIndex) < Settled;
        selectionElapsedTime = isSettled && selectedIndex != currentSelection ? selectionElapsedTime + elapsed : 0;
        if (selectionElapsedTime >= SelectionWaitTime) Select(selectedIndex);
    }

    /// <summary>Also whoever has looked at something else comes back by pressing the banner in the middle.</summary>
    private void Choose(int index)
    {
        MoveTo(index);
        if (index == currentSelection) onSelect(index);
    }

    private void Select(int index)
    {
        (currentSelection, selectionElapsedTime) = (index, 0);
        onSelect(index);
    }
}
