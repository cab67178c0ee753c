using KX;
using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>What one of the people at this machine draws on the land, and what they are told there.</summary>
internal sealed class PersonOrders : Node
{
    private readonly GameplayComponent root;
    private readonly PlayerInput person;
    private readonly SelectionRect frame;
    private readonly WayView ways;
    private readonly StayingMarks staying;
    private Refusal? refusal;

    public PersonOrders(GameplayComponent root, PlayerInput person)
    {
        (this.root, this.person) = (root, person);
        root.layers.flat.Add(new PadCursorView(root, person));
        frame = Add(new SelectionRect(root.battle.parameters.visual));
        ways = Add(new WayView(root));
        staying = Add(new StayingMarks(root));
    }

    private WayDrawing? way => person.gesture is WayDrawing { from.Count: > 0 } drawn ? drawn : null;

    public void ShowSent(IReadOnlyList<PointInfo> from, PointInfo target) => ways.Send(person.player, from, target);

    public void ShowStaying(List<PointInfo> points) => staying.ShowLeft(points);

    /// <summary>Over all boards, but for the one that says how to do it right: it is the answer to what the player has just done.</summary>
    /// <param name="place">Of the screen.</param>
    public void ShowRefusal(Vector2 place, string reason)
    {
        refusal?.Destroy();
        var (covered, tip) = (root.camera.coveredAbove, root.hud?.FindDown<DragTipComponent>(tip => tip.isVisible)?.placeOnStage);
        refusal = (root.hud ?? root.layers.signs).Add(new Refusal(reason, place, new(0, covered, root.size.x, root.size.y - covered), tip));
    }

    public bool IsPointedAt(PointInfo point) => person.pointedAt == point || (person.touch.multiSelect && point.Obeys(person.player));

    /// <summary>The colour in which the person sees what they are about to do to a building, if anything.</summary>
    public Color? FindTargetColor(PointInfo point)
        => way?.target == point || person.skills.aim?.targets.Contains(point) == true ? OrderColors.Find(person.player, point).Evaluate(1) : null;

    protected override void Update(float elapsed)
    {
        var player = person.player;
        ways.Show(player, way);
        staying.Show(person.gesture is WayDrawing drawn ? drawn.staying : []);
        if (person.gesture is RectSelection selection) frame.Show(selection.rect, player.race.GetColors(player.info).selectionColor);
        else frame.Hide();
    }
}
