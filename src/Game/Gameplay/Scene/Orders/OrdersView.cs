using KX;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Shows what the player points at, selects and orders.</summary>
public sealed class OrdersView : Node
{
    private readonly GameplayComponent root;
    private readonly PointMark[] marks;
    private readonly SelectionRect frame;
    private readonly WayView ways;
    private Refusal? refusal;

    public OrdersView(GameplayComponent root)
    {
        this.root = root;
        marks = [.. root.battle.gameplay.points.Select(point => root.layers.flat.Add(new PointMark(root.pictures, point)))];
        root.layers.flat.Add(new PadCursorView(root));
        frame = Add(new SelectionRect(root.battle.parameters.visual));
        ways = Add(new WayView(root));
    }

    /// <summary>Units set out: the arrows shoot off, and the buildings hop.</summary>
    public void ShowSent(Player actor, IReadOnlyList<PointInfo> from, PointInfo target)
    {
        ways.Send(actor, from, target);
        foreach (var point in from) root.points[point.index].visual.view.OnSelect();
    }

    /// <param name="place">Of the screen.</param>
    public void ShowRefusal(Vector2 place, string reason)
    {
        refusal?.Destroy();
        refusal = root.layers.signs.Add(new Refusal(reason, place, root.size));
    }

    protected override void Update(float elapsed)
    {
        if (root.controls is not { player: var actor } controls) return;
        var way = controls.gesture is WayDrawing { from.Count: > 0 } drawn ? drawn : null;
        ways.Show(actor, way);
        foreach (var mark in marks)
        {
            mark.isSelected = controls.selection.points.Contains(mark.point);
            mark.isPointedAt = controls.pointedAt == mark.point || (controls.touch.multiSelect && mark.point.owner == actor);
            mark.targetColor = way?.target == mark.point || controls.skills.aim?.targets.Contains(mark.point) == true
                ? OrderColors.Find(actor, mark.point).Evaluate(1) : null;
        }
        if (controls.gesture is RectSelection selection) frame.Show(selection.rect, actor.race.GetColors(actor.info).selectionColor);
        else frame.Hide();
    }
}
