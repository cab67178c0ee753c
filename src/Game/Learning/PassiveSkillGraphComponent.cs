using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Learning;

/// <summary>Draws the skills of a tree and the links between them.</summary>
public sealed class PassiveSkillGraphComponent : ListComponent
{
    private const float LargestItem = 112, ItemShare = 0.8f;

    private PassiveSkillGraph? graph;

    public PassiveSkillGraphComponent() => template = () => new PassiveSkillGraphItemComponent();

    /// <summary>Hears which skill the player looks at.</summary>
    public event Action<PassiveSkillGraphItemComponent>? onChosen;

    public IEnumerable<PassiveSkillGraphItemComponent> items => Enumerable.Range(0, Count).Select(GetItem<PassiveSkillGraphItemComponent>);

    public void SetGraph(PassiveSkillGraph graph)
    {
        this.graph = graph;
        Fill<PassiveSkillGraphItemComponent>(graph.nodes.Length, (item, index) =>
        {
            item.SetInfo(graph.nodes[index]);
            item.SetCallback(() => onChosen?.Invoke(item));
        });
        InvalidateLayout();
    }

    /// <summary>Keys and gamepads show at once what they come to.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (LastDevice.isSelecting && part is PassiveSkillGraphItemComponent item) onChosen?.Invoke(item);
    }

    public override Vector2 Measure(Vector2 available) => Vector2.zero;

    protected override void ArrangeParts()
    {
        if (graph == null) return;
        var cell = GetCell();
        var side = MathF.Min(LargestItem, MathF.Min(cell.x, cell.y) * ItemShare);
        foreach (var item in items)
        {
            var middle = FindMiddle(item.node!);
            item.Arrange(new(middle.x - side / 2, middle.y - side / 2, side, side));
        }
    }

    protected override void Draw(Painter painter)
    {
        if (graph == null) return;
        foreach (var node in graph.nodes)
            foreach (var next in node.next)
                painter.Line([FindMiddle(node), FindMiddle(next)], Theme.outline, 14);
        foreach (var node in graph.nodes)
            foreach (var next in node.next)
                painter.Line([FindMiddle(node), FindMiddle(next)], node.isLearned && next.isLearned ? Theme.accent : node.isLearned ? Theme.parchment : Theme.hollow, 8);
    }

    private Vector2 GetCell() => new(size.x / graph!.size.x, size.y / graph.size.y);

    private Vector2 FindMiddle(PassiveSkillNode node)
    {
        var cell = GetCell();
        return new((node.place.x + 0.5f) * cell.x, (node.place.y + 0.5f) * cell.y);
    }
}
