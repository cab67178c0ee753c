using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Turns what the people at this machine do into selections and orders. It changes the match by commands only.</summary>
public sealed class Module(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    private readonly Dictionary<Player, List<PointInfo>> selectedPoints = [];
    private readonly Dictionary<Player, float> percents = [];

    /// <summary>In the order in which they were selected.</summary>
    public List<PointInfo> GetSelectedPoints(Player actor)
    {
        if (!selectedPoints.TryGetValue(actor, out var selected)) selectedPoints.Add(actor, selected = []);
        return selected;
    }

    /// <summary>The share of a garrison that the player's next order sends.</summary>
    public float GetPercent(Player actor) => percents.GetValueOrDefault(actor, 1);

    /// <summary>The player has chosen another share.</summary>
    public void OnPercentChanged(Player actor, float value) => percents[actor] = value;

    public void OnPointerDown(PointerEvent press)
    {
        if (press.button != 0 || root.actor is not { } actor) return;
        var selected = GetSelectedPoints(actor);
        selected.Clear();
        if (FindAt(press) is { } point && point.owner == actor) selected.Add(point);
    }

    public void OnPointerUp(PointerEvent release)
    {
        if (release.button != 1 || root.actor is not { } actor || FindAt(release) is not { } target) return;
        var selected = GetSelectedPoints(actor);
        if (selected is [var own] && own == target) root.hud?.OnTogglePoint(actor, target);
        else actor.MoveUnits(selected, target, GetPercent(actor));
    }

    private PointInfo? FindAt(PointerEvent at)
        => battle.gameplay.GetNearestPoint(root.ScreenToWorld(at.position), battle.parameters.input.clickNearestThreshold);
}
