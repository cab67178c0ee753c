using Stage.Sounds;
using Stage.Windows;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The buildings to which the player's next order applies.</summary>
public sealed class BuildingSelection(PlayerInput playerInput)
{
    private readonly Player player = playerInput.player;

    /// <summary>The id of the last skill effect that has selected its buildings.</summary>
    private int lastSelecting;

    public List<PointInfo> points { get; } = [];

    /// <summary>
    /// The building that the player used last, by a drag from it, a double click or its menu. If only this building is selected, a right click on
    /// another own building opens the menu there instead of sending units.
    /// </summary>
    internal PointInfo? borrowed { get; set; }

    /// <summary>
    /// Selects the pressed building. If it is already selected, the others stay selected, too, because the player may drag units out of all of them.
    /// </summary>
    /// <param name="toggles">Whether to add the building to the selection or remove it, instead of replacing the selection.</param>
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

    /// <summary>Selects a building and marks it as <see cref="borrowed"/>.</summary>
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

    /// <summary>Selects the buildings on which a skill of the player has just taken effect, if the skill's data says so.</summary>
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
