/*
 * Keeps the shots in flight and settles what each one does on landing. A caller fills the entry
 * that Add returns; AdvanceTick then ages it, and Land passes the hit to a building or other map
 * target, or kills the unit. The entries lie in the battle's current state, but the targets array
 * does not, so FindTargets must run before a bullet with a non-zero target lands.
 */
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>All bullets in flight. Each flies for a set time, and then its target dies wherever it is.</summary>
internal sealed class Bullets(Battle battle)
{
    private StatePool<BulletInfo> bullets => battle.currentState.bullets;

    private ref StateList list => ref battle.currentState.lists.value.bullets;

    /// <summary>All buildings by their indexes, and behind them what else the map has to shoot at.</summary>
    public IBulletTarget[] targets { get; private set; } = [];

    public void FindTargets()
    {
        // Buildings come first so that their indexes match those in points. BulletInfo.target is
        // one higher: 3 means targets[2].
        targets = [.. battle.gameplay.points, .. battle.walls.objects];
        if (battle.environment.flyBomb is { } flyBomb) targets = [.. targets, flyBomb];
    }

    public ref BulletInfo Add() => ref bullets[bullets.Add(ref list)];

    public void AdvanceTick(float deltaTime)
    {
        foreach (var slot in bullets.In(list))
        {
            // By reference, so that the elapsed time is stored in the pool and not in a copy.
            ref var bullet = ref bullets[slot];
            bullet.elapsedTime += deltaTime;
            if (bullet.elapsedTime < bullet.flyTime) continue;
            Land(bullet);
            bullets.Remove(ref list, slot);
        }
    }

    private void Land(in BulletInfo bullet)
    {
        var owner = battle.players.GetByIndex(bullet.owner)!;
        // A unit that is already dead or gone is skipped, yet the explosion below still takes
        // place.
        if (bullet.target != 0) targets[bullet.target - 1].OnProjectileAttack(bullet, owner);
        else if (battle.units.GetUnitById(bullet.unitId) is { values.isDead: false } unit) OnUnitKill(bullet, unit);
        (battle.skills.catalog.GetEffect(bullet.effect) as PointsChargeTower)?.Explode(owner, bullet.willAtPosition);
    }

    private void OnUnitKill(in BulletInfo bullet, Unit unit)
    {
        var (owner, isMartyr) = (battle.players.GetByIndex(bullet.owner)!, unit.marks.isMartyr);
        var tower = bullet.point < 0 ? null : battle.gameplay.points[bullet.point];
        var reaper = tower?.GetFirstOrDefaultModificator<PointsReaver.Modificator>(effect => effect.values.isUsed);
        // Cleared before the kill, so a unit that survives it does not stay marked.
        unit.values.targeted = false;
        if (!unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, bullet.firePoint, noSoul: reaper != null)) return;
        reaper?.Take(tower!, unit);
        ChangeMorale(owner, unit, isMartyr);
        if (owner == battle.players.neutral) return;
        if (tower != null) tower.towerModule.values.killCount++;
        owner.stats.Add(PlayerStatistic.Key.UnitsKilledByPlayerTower, 1);
        if (!unit.group.isFake) owner.CountBeaten(unit.owner, 1);
    }

    private void ChangeMorale(Player owner, Unit unit, bool isMartyr)
    {
        var points = battle.parameters.morale.unitsToPointsCoefficient;
        owner.morale.AddBattlePoints(points);
        // For a martyr the shooter still gets battle points, but neither side's morale changes.
        if (isMartyr) return;
        owner.morale.AddMoralePoints(points * owner.values.passiveSkills.moraleTowerUnit, unit, false, MoraleChangeSource.Tower);
        unit.owner.morale.SubtractMoralePoints(points, unit, cause: MoraleChangeSource.Tower);
    }
}
