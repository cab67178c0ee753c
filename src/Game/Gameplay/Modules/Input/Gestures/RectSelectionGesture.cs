using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Selects all of the player's buildings in a rectangle.</summary>
/// <param name="pressed">
/// The building where the rectangle began, or null. With <paramref name="toggles"/> the rectangle ignores this building, because the press has
/// already selected or deselected it.
/// </param>
/// <param name="toggles">
/// Whether the rectangle toggles the buildings in it and leaves all others as they are. Otherwise it replaces the selection.
/// </param>
public sealed class RectSelectionGesture(PlayerInput playerInput, Vector2 begin, PointInfo? pressed, bool toggles) : Gesture(playerInput, 0)
{
    private readonly List<PointInfo> selected = playerInput.selection.points;
    private readonly PointInfo[] before = [.. playerInput.selection.points];
    private readonly BattleParametersInfo.Input parameters = playerInput.player.battle.parameters.input;

    public Rect rect
    {
        get
        {
            var size = pointer - begin;
            return new(MathF.Min(begin.x, pointer.x), MathF.Min(begin.y, pointer.y), MathF.Abs(size.x), MathF.Abs(size.y));
        }
    }

    public override void Update()
    {
        if (toggles && before.Length == 0) return; // there is no selection to change
        selected.Clear();
        foreach (var point in player.battle.gameplay.points)
            if (IsInside(point) && !(toggles && before.Contains(point))) selected.Add(point);
        foreach (var point in before)
            if (toggles && point.Obeys(player) && !IsInside(point)) selected.Add(point);
    }

    /// <summary>If no building is selected in the end, selects the player's building where the rectangle began, if there is one.</summary>
    public override void Complete()
    {
        Update();
        if (selected.Count == 0 && player.battle.gameplay.GetNearestPoint(begin, parameters.clickNearestThreshold) is { } nearest
            && nearest.Obeys(player)) selected.Add(nearest);
        if (selected.Count == 0 && pressed?.Obeys(player) == false) playerInput.orders.ShowRefusal(pressed, "Order|NotYours");
    }

    /// <summary>Whether the rectangle selects a building, because it touches the circle in which a click selects that building.</summary>
    private bool IsInside(PointInfo point)
    {
        if (!point.Obeys(player) || (toggles && point == pressed)) return false;
        var center = point.position - new Vector2(0, parameters.pointClickShifting);
        var nearest = Vector2.Max(rect.position, Vector2.Min(center, rect.position + rect.size));
        return Vector2.Distance(center, nearest) <= parameters.clickNearestThreshold;
    }
}
