using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>What the players at this machine know about enemies on their way to a building of their side.</summary>
/// <param name="count">The number of attackers to show; 0 if no number is shown.</param>
internal readonly record struct IncomingAttacks(bool isRaised, int count)
{
    /// <summary>
    /// With <see cref="BattleFlags.ShowSos"/>, players are warned of all units that attack their own buildings, except for hidden units. Other alarms
    /// need a skill.
    /// </summary>
    public static IncomingAttacks Find(GameplayComponent root, PointInfo point)
    {
        var battle = root.battle;
        var alarm = point.GetFirstOrDefaultModificator<PlayersNotifyAttacks.Modificator>();
        if (alarm?.isShowingAmount == true) return new(true, point.fight.CountAttackers());
        var isRaised = alarm != null;
        var marked = 0;
        var isEasy = point.owner.isLocalNotBot && battle.ContainsFlag(BattleFlags.ShowSos);
        foreach (var group in battle.units.groups)
        {
            if (group.toPoint != point || battle.players.InAlliance(group.owner, point.owner)) continue;
            foreach (var unit in group.units)
            {
                if (unit.values.isDead) continue;
                var mark = unit.marks.Find<UnitsExploring>();
                if (mark?.showAttakingUnitsAmount == true) marked++;
                isRaised = isRaised || mark != null || (isEasy && !root.perception.IsHidden(unit));
            }
        }
        return new(isRaised, marked);
    }
}
