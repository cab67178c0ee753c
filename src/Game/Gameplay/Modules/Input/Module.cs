using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Turns what the people at this machine do into selections and orders. It changes the match by commands only.</summary>
public sealed class Module(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    private readonly List<PointInfo> selected = [];

    public IReadOnlyList<PointInfo> selectedPoints => selected;

    public void OnPointerDown(PointerEvent press)
    {
        if (press.button != 0) return;
        selected.Clear();
        if (FindAt(press) is { } point && point.owner == root.actor) selected.Add(point);
    }

    public void OnPointerUp(PointerEvent release)
    {
        if (release.button == 1 && FindAt(release) is { } target) root.actor?.MoveUnits(selected, target, 1);
    }

    private PointInfo? FindAt(PointerEvent at)
        => battle.gameplay.GetNearestPoint(root.ScreenToWorld(at.position), battle.parameters.input.clickNearestThreshold);
}
