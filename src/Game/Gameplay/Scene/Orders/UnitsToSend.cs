using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Beside the pointer: how many units would leave, or the skill that does something with the order instead.</summary>
public sealed class UnitsToSend : Node
{
    /// <summary>What it takes on the right of the pointer and above it.</summary>
    private static readonly Vector2 room = new(115, 55);

    private static readonly TextStyle style = new(30, TextWeight.Black) { outline = 5, outlineColor = Theme.outline };

    private const float CardSize = 46;

    private readonly GameplayComponent root;
    private readonly Label label;
    private readonly Sprite unit, card;

    public UnitsToSend(GameplayComponent root)
    {
        this.root = root;
        active = false;
        unit = Add(new Sprite { position = new(26, -34), scale = new(0.75f, 0.75f) });
        card = Add(new Sprite { position = new(38, -34) });
        label = Add(new Label { style = style, position = new(62, -34) });
    }

    public void Show(Player actor, WayDrawing way)
    {
        var (count, skill) = (way.unitsCount, way.unitsCount > 0 ? null : way.skill?.skillInfo?.skillDescription);
        var pointer = root.camera.WorldToScreen(way.pointer);
        position = new(MathF.Min(pointer.x, root.size.x - room.x), MathF.Max(pointer.y, room.y)); // never beyond the edge
        unit.picture ??= root.pictures.Get(actor.GetSoldier().picture);
        unit.owner = actor.race.GetColors(actor.info).unitColor;
        label.text = count.ToString();
        label.color = count > 0 ? Theme.chalk : Theme.tooDear;
        (card.active, unit.active, label.active) = (skill != null, skill == null, skill == null);
        if (skill == null) return;
        card.picture = root.pictures.Get(skill.iconResource);
        card.scale = Vector2.one * CardSize / card.size.x;
    }
}
