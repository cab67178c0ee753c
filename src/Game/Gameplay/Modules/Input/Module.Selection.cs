using KX.Engine;
using Stage.Sounds;
using Stage.Windows;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

// Which buildings the next order concerns.
public sealed partial class Module
{
    private const double DoubleClickTime = 0.35;

    private readonly Dictionary<Player, List<PointInfo>> selectedPoints = [];
    private PointInfo? lastClicked;
    private double lastClickTime;

    /// <summary>The number of the last effect that has selected its buildings.</summary>
    private int lastSelecting;

    /// <summary>
    /// The building from which the player has dragged last, or whose menu was open. It stays selected, for the keys and for orders against
    /// others. But the right button on another own building means the menu of that: nobody loses an army by wanting a menu.
    /// </summary>
    internal PointInfo? borrowed { get; set; }

    /// <summary>In the order in which they were selected.</summary>
    public List<PointInfo> GetSelectedPoints(Player actor)
    {
        if (!selectedPoints.TryGetValue(actor, out var selected)) selectedPoints.Add(actor, selected = []);
        return selected;
    }

    /// <summary>The left button went down. An own building that is selected with others stays so: the player may drag them all.</summary>
    /// <param name="toggles">The selection is changed instead of begun anew.</param>
    internal void Select(Player actor, PointInfo? point, bool toggles)
    {
        borrowed = null;
        var selected = GetSelectedPoints(actor);
        var isSelected = point != null && selected.Contains(point);
        if (!toggles && !isSelected) selected.Clear();
        if (point?.owner != actor) return;
        Sound.Play(Theme.selectSound);
        if (!isSelected) selected.Add(point);
        else if (toggles) selected.Remove(point);
    }

    /// <summary>Selects a building for nothing but what the player does with it now.</summary>
    internal void Borrow(Player actor, PointInfo? point)
    {
        Select(actor, point, toggles: false);
        borrowed = point;
    }

    /// <summary>It came up again at the same place.</summary>
    /// <returns>Whether it was the second click of a double one.</returns>
    internal bool Click(Player actor, PointInfo? point, double doubleClickTime = DoubleClickTime)
    {
        var isDoubleClick = point != null && point == lastClicked && Frame.RealTime - lastClickTime <= doubleClickTime;
        (lastClicked, lastClickTime) = (isDoubleClick ? null : point, Frame.RealTime);
        if (point == null) return false;
        GetSelectedPoints(actor).RemoveAll(other => other != point);
        if (isDoubleClick) UpgradeByDoubleClick(actor, point);
        else if (point.owner != actor) Refuse(point, "Order|HowToSend");
        return isDoubleClick;
    }

    /// <summary>A skill that waits for an order can select its buildings for that.</summary>
    private void SelectPointsByModificator(Player actor)
    {
        foreach (var effect in battle.skills.FindEffects<PointsModificatorBase>())
        {
            if (effect.owner != actor || effect.values is not { isUsed: true, uniqueId: var id } || id <= lastSelecting
                || effect.infoBase is not SkillPointModificatorInfoBase { autoselectPoints: true }) continue;
            (lastSelecting, borrowed) = (id, null);
            var selected = GetSelectedPoints(actor);
            selected.Clear();
            selected.AddRange(effect.points);
        }
    }

    private void DropLostPoints(Player actor)
    {
        var selected = GetSelectedPoints(actor);
        for (var i = selected.Count - 1; i >= 0; i--)
            if (selected[i].owner != actor) selected.RemoveAt(i);
    }
}
