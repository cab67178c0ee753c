using Stage.Sounds;
using Stage.Windows;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The buildings to which the player's next order applies.</summary>
public sealed class PointSelection(PlayerInput person)
{
    private readonly Player player = person.player;

    /// <summary>The id of the last effect that has selected its buildings.</summary>
    private int lastSelecting;

    /// <summary>The buildings in the order in which they were selected.</summary>
    public List<PointInfo> points { get; } = [];

    /// <summary>
    /// The building from which the player has last dragged, which they have upgraded, or whose menu was open. It stays selected for keys and for
    /// orders against others. But a right click on another own building opens its menu instead of sending an army there by mistake.
    /// </summary>
    internal PointInfo? borrowed { get; set; }

    /// <summary>
    /// Called when the left button is pressed. If the building is one of several that are selected, all stay selected, since the player may drag them
    /// together. A press on a building of another player keeps the selection, too: the player is about to send units there.
    /// </summary>
    /// <param name="toggles">Whether the selection is extended instead of replaced.</param>
    internal void Select(PointInfo? point, bool toggles)
    {
        if (point?.Obeys(player) == false) return;
        borrowed = null;
        var isSelected = point != null && points.Contains(point);
        if (!toggles && !isSelected) points.Clear();
        if (point == null) return;
        Sound.Play(Theme.selectSound);
        if (!isSelected) points.Add(point);
        else if (toggles) points.Remove(point);
    }

    /// <summary>Selects this building and no other.</summary>
    internal void Choose(PointInfo point)
    {
        points.Clear();
        Select(point, toggles: false);
    }

    /// <summary>Selects a building only for the current action.</summary>
    internal void Borrow(PointInfo? point)
    {
        Select(point, toggles: false);
        borrowed = point;
    }

    internal void Update()
    {
        points.RemoveAll(point => !point.Obeys(player) || !player.battle.multiscreen.IsPointInsideScreen(player, point));
        TakeFromSkills();
    }

    /// <summary>A skill that waits for an order can select its buildings for that.</summary>
    private void TakeFromSkills()
    {
        foreach (var effect in player.battle.skills.FindEffects<PointsModificatorBase>())
        {
            var isNew = effect.values.isUsed && effect.values.uniqueId > lastSelecting;
            if (!isNew || effect.owner != player || effect.infoBase is not SkillPointModificatorInfoBase { autoselectPoints: true }) continue;
            lastSelecting = effect.values.uniqueId;
            borrowed = null;
            points.Clear();
            points.AddRange(effect.points);
        }
    }
}
