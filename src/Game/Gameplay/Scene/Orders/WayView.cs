using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Shows where units would go while the player draws an order, and lets the arrows fly when it goes out.</summary>
public sealed class WayView(GameplayComponent root) : Node
{
    private readonly List<DirectionVisualizerComponent> arrows = [];
    private readonly UnitsToSend count = root.layers.signs.Add(new UnitsToSend(root));

    /// <param name="way">None while no order is being drawn.</param>
    public void Show(Player actor, WayDrawing? way)
    {
        for (var i = arrows.Count - 1; i >= 0; i--)
        {
            if (way?.from.Contains(arrows[i].from) == true) continue;
            arrows[i].HideArrow();
            arrows.RemoveAt(i);
        }
        count.active = way != null;
        if (way == null) return;
        foreach (var from in way.from) FindArrow(actor, from).ShowArrow(way.pointer, way.target);
        count.Show(actor, way);
    }

    public void Send(Player actor, IReadOnlyList<PointInfo> from, PointInfo target)
    {
        foreach (var point in from)
        {
            var arrow = FindArrow(actor, point);
            arrow.ShowArrow(target.position, target);
            arrow.Send();
            arrows.Remove(arrow);
        }
    }

    private DirectionVisualizerComponent FindArrow(Player actor, PointInfo from)
    {
        foreach (var arrow in arrows)
            if (arrow.from == from) return arrow;
        var created = Add(new DirectionVisualizerComponent(root, actor, from));
        arrows.Add(created);
        return created;
    }
}
