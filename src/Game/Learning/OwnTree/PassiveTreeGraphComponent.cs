using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Learning;

/// <summary>The player's own skill tree: a continuous landscape with one tier above the other, and a panel for the selected skill.</summary>
public sealed class PassiveTreeGraphComponent : WindowComponent
{
    private const float InfoWidth = 310, MinHeight = 240, ArrowSize = 40;

    /// <summary>Seconds after learning a skill until the next one is selected.</summary>
    private const float Celebration = 1;

    private readonly ListComponent tiers = new() { template = () => new PassiveTierComponent(), layout = LineLayout.Column(0) };
    private readonly ScrollComponent land;
    private readonly LoadingComponent loading;
    private readonly PassiveSkillInfoComponent info = new();
    private readonly ButtonComponent up = new(), down = new();

    public PassiveTreeGraphComponent()
    {
        var page = new Group { layout = LineLayout.Row(Theme.gap) };
        loading = Add(new LoadingComponent(page));
        var frame = page.Add(new FrameComponent().Grow());
        land = frame.Add(new ScrollComponent(tiers) { barRoom = 0, maxPreferredHeight = MinHeight });
        var arrows = frame.Add(new Group { layout = LineLayout.Row(4) }.Margin(Theme.smallGap)
            .Align(Align.End, Align.Start));
        arrows.Add(up.MinWidth(0).MinHeight(0).Size(ArrowSize, ArrowSize)).SetIcon("icon/up");
        arrows.Add(down.MinWidth(0).MinHeight(0).Size(ArrowSize, ArrowSize)).SetIcon("icon/down");
        up.SetCallback(() => Scroll(-1));
        down.SetCallback(() => Scroll(1));
        var all = info.AddCorner(new ButtonComponent());
        all.SetIcon("icon/scroll");
        all.SetCallback(() => WindowSystem.Show<PassiveSkillTreeFullStatsScreen>(screen => screen.OnParametersPass(SocialUtils.player)));
        page.Add(info.Width(InfoWidth));
        info.onLearned = item => Coroutines.RunWaitSeconds(() => SelectNext(item), Celebration, this);
        this.Follow(Refresh, CallbackEventType.PassiveSkillsChanged, CallbackEventType.ResourcesChanged);
    }

    /// <summary>The components of all tiers, the highest tier first.</summary>
    private PassiveTierComponent[] shown => [.. Enumerable.Range(0, tiers.Count).Select(tiers.GetItem<PassiveTierComponent>)];

    /// <summary>The index in <see cref="shown"/> of the tier that is mostly visible.</summary>
    private int place
        => tiers.Count == 0 ? 0 : int.Clamp((int)MathF.Round(land.offset.y / tiers.GetItem<PassiveTierComponent>(0).size.y), 0, tiers.Count - 1);

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        LookAtNext(atOnce: true);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (tiers.Count == 0) loading.Load(Fetch);
    }

    /// <summary>
    /// Makes each tier as high as the visible area, so that exactly one tier fits into it. The same tier stays visible when the size of the window
    /// changes.
    /// </summary>
    protected override void ArrangeParts()
    {
        var seen = land.normalizedPosition;
        var height = float.Max(size.y - FrameComponent.Height, MinHeight);
        var changes = shown.Any(tier => tier.box.height != height);
        foreach (var tier in shown) tier.Height(height);
        base.ArrangeParts();
        if (changes) land.normalizedPosition = seen;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        up.SetEnabledState(place > 0);
        down.SetEnabledState(place < tiers.Count - 1);
    }

    private void Scroll(int step) => LookAt(shown[int.Clamp(place + step, 0, shown.Length - 1)]);

    private void Refresh()
    {
        var graph = PassiveSkillsManager.GetGraph().Reverse().ToArray();
        tiers.Fill<PassiveTierComponent>(graph.Length, (tier, index) =>
        {
            tier.SetInfo(graph[index]);
            tier.board.info = info;
            tier.onTaken = () => LookAtNext();
        });
        info.Refresh();
        if (graph.Length > 0) loading.SetFilled();
    }

    private void Fetch(Action<bool> callback) => ServerTables.instance.passiveSkills.Fetch(isLoaded =>
    {
        Refresh();
        LookAtNext(atOnce: true);
        callback(isLoaded);
    });

    /// <summary>Scrolls to the tier in which the player can continue.</summary>
    private void LookAtNext(bool atOnce = false)
    {
        var current = Array.FindLast(shown, tier => !tier.tier!.isComplete || tier.tier.isRewardReady) ?? shown.FirstOrDefault();
        if (current != null) LookAt(current, atOnce);
    }

    /// <summary>
    /// Called a moment after the player has learned a skill, to select the next skill of the same tier or take the tier's reward. Does nothing if the
    /// player has selected another skill in the meantime.
    /// </summary>
    private void SelectNext(PassiveSkillGraphItemComponent learned)
    {
        if (info.chosen != learned || learned.FindInParents<PassiveTierComponent>() is not { tier: { } tier } part) return;
        if (tier.isRewardReady || (!tier.isComplete && (tier.number > 1 || tier.CountAffordable() > 0))) LookAt(part);
    }

    /// <summary>Scrolls to a tier, selects its next skill, and takes its reward if possible.</summary>
    private void LookAt(PassiveTierComponent part, bool atOnce = false)
    {
        land.Center(part, atOnce);
        var next = part.tier!.FindNext();
        info.Show(part.board.items.First(item => item.node == next));
        part.TakeReward();
    }

    /// <summary>The wooden frame around the landscape.</summary>
    private sealed class FrameComponent : PanelComponent
    {
        private const float Side = 12, Lower = 19;

        public const float Height = Side + Lower;

        public FrameComponent() : base(PanelKind.Wood) => padding = (Side, Side, Side, Lower);

        protected override void DrawOver(Painter painter) => painter.Stroke(padding.Inside(rect), Theme.outline, Theme.line, 4);
    }
}
