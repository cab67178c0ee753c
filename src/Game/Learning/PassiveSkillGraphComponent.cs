using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Learning;

/// <summary>Draws the skills of a tree and the links between them.</summary>
public sealed class PassiveSkillGraphComponent : ListComponent
{
    private const float LargestItem = 112, ItemShare = 0.8f;

    private readonly LearnedLight light = new();
    private PassiveSkillGraph? graph;

    public PassiveSkillGraphComponent() => template = () => new PassiveSkillGraphItemComponent();

    /// <summary>Tells of the skill that the player looks at.</summary>
    public PassiveSkillInfoComponent? info { get; set; }

    /// <summary>What the tree is painted on.</summary>
    public IDrawing? ground { get; set; }

    public IEnumerable<PassiveSkillGraphItemComponent> items => Enumerable.Range(0, Count).Select(GetItem<PassiveSkillGraphItemComponent>);

    public void SetGraph(PassiveSkillGraph graph)
    {
        this.graph = graph;
        Fill<PassiveSkillGraphItemComponent>(graph.nodes.Length, (item, index) =>
        {
            item.SetInfo(graph.nodes[index]);
            item.SetCallback(() => info?.Press(item));
        });
        InvalidateLayout();
    }

    /// <summary>The player has just learned this skill.</summary>
    public void Celebrate(PassiveSkillGraphItemComponent item)
    {
        Sound.Play("learned");
        light.Begin(item);
    }

    /// <summary>Keys and gamepads show at once what they come to.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (LastDevice.isSelecting && part is PassiveSkillGraphItemComponent item) info?.Show(item);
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
        if (ground != null) painter.Draw(ground, new(0, 0, size.x, size.y), Color.white);
        foreach (var node in graph?.nodes ?? [])
            foreach (var next in node.next)
                if (next == light.item?.node && node.isLearned) light.DrawRun(painter, FindMiddle(node), FindMiddle(next));
                else painter.DrawLink(FindMiddle(node), FindMiddle(next), node.isLearned, next.isLearned);
    }

    protected override void DrawOver(Painter painter)
    {
        if (light.item is { node: { } node } item) light.DrawBurst(painter, FindMiddle(node), item.size.x);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        light.Step();
    }

    private Vector2 GetCell() => new((size.x - padding.width) / graph!.size.x, (size.y - padding.height) / graph.size.y);

    /// <summary>Where a skill stands on it.</summary>
    public Vector2 FindMiddle(PassiveSkillNode node)
    {
        var cell = GetCell();
        return new(padding.left + (node.place.x + 0.5f) * cell.x, padding.top + (node.place.y + 0.5f) * cell.y);
    }
}
