using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>
/// Marks the chosen buildings whose way is closed, while the player draws an order and for a moment after it has gone out without them.
/// </summary>
internal sealed class StayingMarks(GameplayComponent root) : Node
{
    private const float ReadingTime = 1.7f;

    private readonly RoofMark?[] marks = new RoofMark?[root.battle.gameplay.points.Count];
    private List<PointInfo> left = [];
    private float time;

    public void ShowLeft(List<PointInfo> points) => (left, time) = (points, ReadingTime);

    /// <param name="staying">Those that would stay if the order went out now.</param>
    public void Show(IReadOnlyList<PointInfo> staying)
    {
        for (var i = 0; i < marks.Length; i++)
        {
            var point = root.points[i];
            var isShown = staying.Contains(point.info) || (time > 0 && left.Contains(point.info));
            if (isShown) marks[i] ??= root.layers.signs.Add(new RoofMark(root, point, "sign/closed") { depth = Layers.AlarmDepth });
            marks[i]?.isShown = isShown;
        }
    }

    protected override void Update(float elapsed) => time -= elapsed;
}
