using KX;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Shows what the people at this machine point at, select and order.</summary>
public sealed class OrdersView : Node
{
    private readonly GameplayComponent root;
    private readonly PointMark[] marks;
    private readonly Dictionary<PlayerInput, PersonOrders> orders;

    public OrdersView(GameplayComponent root)
    {
        this.root = root;
        marks = [.. root.battle.gameplay.points.Select(point => root.layers.flat.Add(new PointMark(root.pictures, point)))];
        orders = root.people.ToDictionary(person => person, person => Add(new PersonOrders(root, person)));
    }

    /// <summary>Units set out: the arrows shoot off, and the buildings hop.</summary>
    public void ShowSent(PlayerInput person, IReadOnlyList<PointInfo> from, PointInfo target)
    {
        orders[person].ShowSent(from, target);
        foreach (var point in from) root.points[point.index].visual.view.OnSelect();
    }

    /// <summary>An order has gone out, but from these buildings no way is open.</summary>
    public void ShowStaying(PlayerInput person, List<PointInfo> points) => orders[person].ShowStaying(points);

    /// <param name="place">Of the screen.</param>
    public void ShowRefusal(PlayerInput person, Vector2 place, string reason) => orders[person].ShowRefusal(place, reason);

    protected override void Update(float elapsed)
    {
        foreach (var mark in marks)
        {
            mark.selectedBy = root.FindSelecting(mark.point);
            (mark.isPointedAt, mark.targetColor) = (false, null);
            foreach (var (_, person) in orders)
            {
                mark.isPointedAt |= person.IsPointedAt(mark.point);
                mark.targetColor ??= person.FindTargetColor(mark.point);
            }
        }
    }
}
