using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>What the people here know of enemies who come for a building of their side.</summary>
/// <param name="count">How many attackers the alarm tells of; 0 when it says only that somebody comes.</param>
internal readonly record struct AttackAlarm(bool isRaised, int count)
{
    /// <summary>In easy matches its owner is warned of all whom they could see. Else, as for an ally's, only skills raise an alarm.</summary>
    public static AttackAlarm Find(GameplayComponent root, PointInfo point)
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
