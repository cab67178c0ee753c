using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>Makes towers find targets, and moves their bullets.</summary>
public sealed class TowersModule(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    internal Bullets bullets { get; } = new(battle);

    public override void OnLoadEnd() => bullets.FindTargets();

    public override void AdvanceTick(float deltaTime)
    {
        bullets.AdvanceTick(deltaTime);
        UpdateTowers();
    }

    /// <summary>
    /// Makes idle towers look for a target. Called twice per tick: after the units have moved, and again after the bullets have moved.
    /// </summary>
    public void UpdateTowers()
    {
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower) point.towerModule.FindTarget();
        foreach (var tower in battle.skills.FindEffects<PositionFlyingTower.Modificator>()) tower.FindTarget();
    }
}

/// <summary>All bullets in flight. Each has a fixed flight time, after which its target is hit wherever it is.</summary>
internal sealed class Bullets(Battle battle)
{
    private StatePool<BulletInfo> bullets => battle.currentState.bullets;

    private ref StateList list => ref battle.currentState.lists.value.bullets;

    /// <summary>All possible targets other than units. The buildings come first, in the order of their indexes.</summary>
    public IBulletTarget[] targets { get; private set; } = [];

    public void FindTargets()
    {
        targets = [.. battle.gameplay.points, .. battle.walls.objects];
        if (battle.environment.flyBomb is { } flyBomb) targets = [.. targets, flyBomb];
    }

    public ref BulletInfo Add() => ref bullets[bullets.Add(ref list)];

    public void AdvanceTick(float deltaTime)
    {
        foreach (var slot in bullets.In(list))
        {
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
        if (bullet.target != 0) targets[bullet.target - 1].OnProjectileAttack(bullet, owner);
        else if (battle.units.GetUnitById(bullet.unitId) is { values.isDead: false } unit) OnUnitKill(bullet, unit);
        (battle.skills.catalog.GetEffect(bullet.effect) as PointsChargeTower)?.Explode(owner, bullet.willAtPosition);
    }

    private void OnUnitKill(in BulletInfo bullet, Unit unit)
    {
        var (owner, isMartyr) = (battle.players.GetByIndex(bullet.owner)!, unit.marks.isMartyr);
        var tower = bullet.point < 0 ? null : battle.gameplay.points[bullet.point];
        var reaper = tower?.GetFirstOrDefaultModificator<PointsReaver.Modificator>(effect => effect.values.isUsed);
        unit.values.targeted = false;
        if (!unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, bullet.firePoint, noSoul: reaper != null)) return;
        reaper?.Take(tower!, unit);
        ChangeMorale(owner, unit, isMartyr);
        if (owner == battle.players.neutral) return;
        if (tower != null) tower.towerModule.values.killCount++;
        owner.stats.Add(PlayerStatistic.Key.UnitsKilledByPlayerTower, 1);
        if (!unit.group.isFake) owner.AddKills(unit.owner, 1);
    }

    private void ChangeMorale(Player owner, Unit unit, bool isMartyr)
    {
        var points = battle.parameters.morale.unitsToPointsCoefficient;
        owner.morale.AddBattlePoints(points);
        if (isMartyr) return;
        owner.morale.AddMoralePoints(points * owner.values.passiveSkills.moraleTowerUnit, unit, false, MoraleChangeSource.Tower);
        unit.owner.morale.SubtractMoralePoints(points, unit, cause: MoraleChangeSource.Tower);
    }
}

/// <summary>A bullet in flight.</summary>
public struct BulletInfo
{
    /// <summary>The index of the tower; -1 for a flying tower created by a skill.</summary>
    public int point;

    /// <summary>
    /// The effect that has created the flying tower or modified the bullet, by its index in the match's <see cref="SkillCatalog"/>.
    /// </summary>
    public int effect;

    /// <summary>The owner of the tower at the time of the shot, by player index.</summary>
    public int owner;
    public UnitId unitId;

    /// <summary>A target other than a unit: its index in <see cref="Bullets.targets"/> plus 1.</summary>
    public int target;

    /// <summary>The number of units killed if the bullet hits a building.</summary>
    public float damage;
    public Vector2 firePoint;

    /// <summary>The predicted position of the target at the time of the hit.</summary>
    public Vector2 willAtPosition;
    public float elapsedTime;
    public float flyTime;
}

/// <summary>A target for bullets that isn't a unit.</summary>
public interface IBulletTarget
{
    void OnProjectileAttack(in BulletInfo bullet, Player shooter);
}

/// <summary>A target that towers shoot at if they find no unit to shoot at.</summary>
public interface ITowerTarget : IBulletTarget
{
    /// <summary>Whether a bullet fired now can hit the target, and where.</summary>
    bool CanBeHit(ITowerModule tower, out Vector2 position);
}
