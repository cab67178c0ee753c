using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Learning;

/// <summary>The player's own tree: a way that leads up through one land, part by part, and what the chosen skill does.</summary>
public sealed class PassiveTreeGraphComponent : WindowComponent
{
    private const float InfoWidth = 330, LeastHeight = 330;

    private readonly ListComponent tiers = new() { template = () => new PassiveTierComponent(), layout = new LineLayout(true, 0) };
    private readonly ScrollComponent land;
    private readonly PassiveSkillInfoComponent info = new();

    public PassiveTreeGraphComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        land = Add(new ScrollComponent(tiers) { barRoom = 0, mostWanted = LeastHeight }.Grow());
        Add(info.Width(InfoWidth));
        this.Follow(Refresh, CallbackEventType.PassiveSkillsChanged, CallbackEventType.ResourcesChanged);
    }

    private IEnumerable<PassiveTierComponent> shown => Enumerable.Range(0, tiers.Count).Select(tiers.GetItem<PassiveTierComponent>);

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        LookAtNext();
    }

    protected override void ArrangeParts()
    {
        foreach (var tier in shown) tier.Height(float.Max(size.y, LeastHeight));
        base.ArrangeParts();
    }

    private void Refresh()
    {
        var graph = PassiveSkillsManager.GetGraph().Reverse().ToArray();
        tiers.Fill<PassiveTierComponent>(graph.Length, (tier, index) =>
        {
            tier.SetInfo(graph[index]);
            tier.board.onChosen -= info.Choose;
            tier.board.onChosen += info.Choose;
        });
        info.Refresh();
    }

    /// <summary>Where the player goes on learning.</summary>
    private void LookAtNext()
    {
        var current = shown.LastOrDefault(tier => !tier.tier!.isComplete || tier.tier.isRewardReady) ?? shown.FirstOrDefault();
        if (current == null) return;
        land.Center(current, atOnce: true);
        var next = current.tier!.FindNext();
        info.Choose(current.board.items.First(item => item.node == next));
    }
}
