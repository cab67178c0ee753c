using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// The steps of a reward road, side by side on a progress bar. If there isn't enough width for all of them, the road scrolls, and only the visible
/// steps are created.
/// </summary>
internal sealed class RoadStripComponent : ScrollComponent
{
    private const float BarHeight = 20, ScrollBarHeight = 14;

    /// <summary>Space before the first step and after the last, for the marker.</summary>
    private readonly float edge;

    private readonly float rewardSize, minWidth;
    private readonly ProgressComponent bar = new();
    private readonly RoadPointsComponent? points;
    private readonly Dictionary<int, RoadStepComponent> shown = [];
    private readonly ObjectPool parts;
    private readonly List<SharedFontSize> texts = [];
    private RoadComponent.Step[] steps = [];
    private int reached;

    /// <summary>
    /// The width of the view in the last layout. When the width changes, the road scrolls to the next reward again, so that no step is cut off.
    /// </summary>
    private float settledWidth;

    /// <summary>The player's position on the bar, in steps.</summary>
    private float place;

    /// <summary>The index of the step to which the road scrolls by itself.</summary>
    private int next;

    public RoadStripComponent(float rewardSize, bool hasMark) : base(horizontal: true, vertical: false)
    {
        this.rewardSize = rewardSize;
        parts = new(this);
        edge = hasMark ? RoadPointsComponent.Width / 2 : 0;
        minWidth = rewardSize + (hasMark ? RoadPointsComponent.Width : Theme.smallGap);
        Add(bar);
        if (hasMark) points = Add(new RoadPointsComponent());
    }

    protected override bool isLayoutIsland => true;

    /// <summary>The number of complete steps that fit side by side.</summary>
    private int inView => int.Clamp((int)((size.x - 2 * edge) / minWidth), 1, int.Max(1, steps.Length));

    private float stepWidth => MathF.Max(minWidth, (size.x - 2 * edge) / inView);

    public bool IsLong(float width) => GetLength(minWidth) > width;

    public void SetInfo(RoadComponent.Step[] steps, int reached, int start)
    {
        (this.steps, this.reached) = (steps, reached);
        place = FindPlace([start, .. steps.Select(step => step.goal)]);
        bar.AnimateTo(place / int.Max(1, steps.Length));
        points?.SetValue(reached);
        var last = next;
        next = FindNext();
        foreach (var index in shown.Keys.ToArray())
            if (index < steps.Length) Show(index);
            else Release(index);
        if (steps.Length > 0) Make(next); // the road needs the height of at least one step
        if (next != last) Lead(next);
        InvalidateLayout();
        (parent as WindowObject)?.InvalidateLayout();
    }

    /// <summary>Scrolls smoothly to the step.</summary>
    public void Lead(int step) => Reveal(new(GetStart(step), 0, size.x, 0));

    /// <summary>
    /// The index of the step to which the button on this side of the road leads; null if there is none. It is outside the view: preferably the step
    /// with the next reward, or else the nearest step with a chest, hero or look.
    /// </summary>
    public int? FindWorthy(NavigationSide side)
    {
        if (steps.Length == 0) return null;
        var (first, end) = ((offset.x - edge) / stepWidth, (offset.x + size.x - edge) / stepWidth);
        var isBefore = side == NavigationSide.Left;
        if (isBefore ? next + 0.5f < first : next + 0.5f > end) return next;
        var hidden = int.Clamp((int)MathF.Round(first), 0, steps.Length);
        var worthy = isBefore
            ? Array.FindLastIndex(steps, int.Max(0, hidden - 1), hidden, IsOpened)
            : Array.FindIndex(steps, int.Clamp((int)MathF.Round(end), 0, steps.Length), IsOpened);
        return worthy < 0 ? null : worthy;

        static bool IsOpened(RoadComponent.Step step) => Array.Exists(step.rewards, reward => IsWorthy(reward.things.FirstOrDefault()));
    }

    /// <summary>The reward that represents a step: a chest, hero or look if there is one, or else the first reward.</summary>
    public CargoTO? GetReward(int step) => steps[step].rewards.SelectMany(reward => reward.things.Take(1)).MaxBy(IsWorthy);

    public override Vector2 Measure(Vector2 available)
    {
        var width = float.IsPositiveInfinity(available.x) ? GetLength(minWidth) : available.x;
        var height = shown.Values.Select(step => step.Measure(new(minWidth, float.PositiveInfinity)).y).DefaultIfEmpty(rewardSize).Max();
        return new(width, height + (IsLong(width) ? ScrollBarHeight : 0));
    }

    /// <summary>Scrolls to the next reward when the road is shown.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        settledWidth = 0;
    }

    protected override void ArrangeParts()
    {
        SetContentSize(new(GetLength(stepWidth), size.y));
        if (size.x != settledWidth && steps.Length > 0)
        {
            settledWidth = size.x;
            var longest = contentSize.x - size.x;
            if (longest > 0) normalizedPosition = new(GetStart(next) / longest, 1);
        }
        PlaceContent();
    }

    protected override void PlaceContent()
    {
        if (steps.Length == 0 || size.x <= 0) return;
        var (first, last) = (GetStep(offset.x), GetStep(offset.x + size.x));
        var start = edge - offset.x;
        foreach (var index in shown.Keys.ToArray())
            if (index < first || index > last) Release(index);
        for (var index = first; index <= last; index++)
            Make(index).Arrange(new(start + index * stepWidth, 0, stepWidth, size.y));
        PlaceBar(start, first);
        points?.Arrange(new(start + FindMark() - RoadPointsComponent.Width / 2, (rewardSize - RoadPointsComponent.Height) / 2,
            RoadPointsComponent.Width,
            RoadPointsComponent.Height));
    }

    /// <summary>
    /// Places the bar. Only the part around the view is drawn, since the picture of a whole road could exceed the texture size of some graphics
    /// cards.
    /// </summary>
    private void PlaceBar(float start, int firstInView)
    {
        var length = int.Min(steps.Length, (int)MathF.Ceiling(size.x / stepWidth) + 3);
        var first = int.Clamp(firstInView - 1, 0, steps.Length - length);
        bar.part = (first / (float)steps.Length, (first + length) / (float)steps.Length);
        bar.Arrange(new(start + first * stepWidth, (rewardSize - BarHeight) / 2, length * stepWidth, BarHeight));
    }

    private RoadStepComponent Make(int index)
    {
        if (shown.TryGetValue(index, out var part)) return part;
        shown[index] = part = parts.Spawn(CreateStep);
        Show(index);
        return part;
    }

    private RoadStepComponent CreateStep()
    {
        var step = new RoadStepComponent(rewardSize);
        SharedFontSize.Join(step, texts);
        return step;
    }

    private void Show(int index) => shown[index].SetInfo(steps[index], reached, isNext: index == Array.FindIndex(steps, step => step.goal > reached));

    private void Release(int index)
    {
        if (shown.Remove(index, out var part)) parts.Despawn(part);
    }

    private int GetStep(float x) => int.Clamp((int)((x - edge) / stepWidth), 0, steps.Length - 1);

    /// <summary>The scroll position at which the step is in the middle, as far as possible, and no step is cut off.</summary>
    private float GetStart(int step) => int.Clamp(step - (inView - 1) / 2, 0, int.Max(0, steps.Length - inView)) * stepWidth;

    private float GetLength(float stepWidth) => steps.Length * stepWidth + 2 * edge;

    private static bool IsWorthy(CargoTO? cargo)
        => cargo is { chest: not null } or { hero: not null } || (cargo != null && ProfileSkin.Of(cargo) != null);

    private int FindNext()
    {
        var ready = Array.FindIndex(steps, step => step.CountReady(reached) > 0);
        var ahead = Array.FindIndex(steps, step => step.goal > reached);
        return ready >= 0 ? ready : ahead >= 0 ? ahead : int.Max(0, steps.Length - 1);
    }

    /// <summary>The player's position on the bar, in steps. Each step is in the middle of its section.</summary>
    /// <param name="goals">The points at the start of the road, followed by the points of the steps.</param>
    private float FindPlace(int[] goals)
    {
        var passed = goals.Count(goal => goal <= reached);
        if (passed == goals.Length) return steps.Length;
        if (passed == 0) return 0;
        var share = (reached - goals[passed - 1]) / (float)(goals[passed] - goals[passed - 1]);
        return passed == 1 ? share / 2 : passed - 1.5f + share;
    }

    /// <summary>The position of the marker. It is between two rewards, so that it covers neither of them.</summary>
    private float FindMark()
    {
        var gap = MathF.Floor(place + 0.5f); // rewards are at 0.5, 1.5 and so on, and the gaps at whole numbers
        var free = MathF.Max(0, (stepWidth - rewardSize - RoadPointsComponent.Width) / 2);
        var first = gap == 0 ? 0 : gap * stepWidth - free;
        return float.Clamp(place * stepWidth, first, gap * stepWidth + free);
    }
}
