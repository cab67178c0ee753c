using Stage.Sounds;
using Stage.Windows;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Which buildings the player's next order concerns.</summary>
public sealed class PointSelection(PlayerInput person)
{
    private readonly Player player = person.player;

    /// <summary>The number of the last effect that has selected its buildings.</summary>
    private int lastSelecting;

    /// <summary>The buildings in the order in which they were selected.</summary>
    public List<PointInfo> points { get; } = [];

    /// <summary>
    /// The building from which the player has dragged last, that they have enlarged, or whose menu was open. It stays selected, for the keys and for
    /// orders against others. But the right button on another own building means the menu of that: nobody loses an army by wanting a menu.
    /// </summary>
    internal PointInfo? borrowed { get; set; }

    /// <summary>
    /// The left button went down. An own building that is selected with others stays so: the player may drag them all. And whoever presses one of
    /// others with it is about to send an army there, so the selection stays for that.
    /// </summary>
    /// <param name="toggles">The selection is changed instead of begun anew.</param>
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

    /// <summary>Selects a building for nothing but what the player does with it now.</summary>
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
