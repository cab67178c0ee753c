using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Shows where units would go while the player draws an order, and lets the arrows fly when it is given.</summary>
public sealed class OrderPreview(GameplayComponent root) : Node
{
    private readonly List<DirectionVisualizerComponent> arrows = [];
    private readonly OrderUnitCount count = root.layers.signs.Add(new OrderUnitCount(root));

    /// <param name="order">The order that is being drawn, or null.</param>
    public void Show(Player actor, OrderGesture? order)
    {
        for (var i = arrows.Count - 1; i >= 0; i--)
        {
            if (order?.from.Contains(arrows[i].from) == true) continue;
            arrows[i].HideArrow();
            arrows.RemoveAt(i);
        }
        count.active = order != null;
        if (order == null) return;
        foreach (var from in order.from) FindArrow(actor, from).ShowArrow(order.pointer, order.target);
        count.Show(actor, order);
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

/// <summary>Shows next to the pointer how many units would leave, or the icon of the skill that the order would trigger instead.</summary>
public sealed class OrderUnitCount : Node
{
    /// <summary>The area that the number needs to the right of the pointer and above it.</summary>
    private static readonly Vector2 space = new(115, 55);

    private static readonly TextStyle style = new(30, TextWeight.Black) { outline = 5, outlineColor = Theme.outline };

    private const float CardSize = 46;

    private readonly GameplayComponent root;
    private readonly Label label;
    private readonly Sprite unit, card;

    public OrderUnitCount(GameplayComponent root)
    {
        this.root = root;
        active = false;
        unit = Add(new Sprite { position = new(26, -34), scale = new(0.75f, 0.75f) });
        card = Add(new Sprite { position = new(38, -34) });
        label = Add(new Label { style = style, position = new(62, -34) });
    }

    public void Show(Player actor, OrderGesture order)
    {
        var count = order.unitsCount;
        var skill = order.unitsCount > 0 ? null : order.skill?.skillInfo?.skillDescription;
        var pointer = root.camera.WorldToScreen(order.pointer);
        position = new(MathF.Min(pointer.x, root.size.x - space.x), MathF.Max(pointer.y, space.y)); // keeps the number on the screen
        unit.picture ??= root.pictures.Get(actor.GetSoldier().picture);
        unit.owner = actor.race.GetColors(actor.info).unitColor;
        label.text = count.ToString();
        label.color = count > 0 ? Theme.chalk : Theme.tooExpensive;
        card.active = skill != null;
        unit.active = skill == null;
        label.active = skill == null;
        if (skill == null) return;
        card.picture = root.pictures.Get(skill.iconResource);
        card.scale = Vector2.one * CardSize / card.size.x;
    }
}
