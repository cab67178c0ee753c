using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules;

/// <summary>Lets towers find their targets, and flies their bullets.</summary>
public sealed partial class TowersModule(Battle battle) : ModuleBase(battle)
{
    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>All buildings by their indexes, and behind them what else the map has to shoot at.</summary>
    internal IBulletTarget[] bulletTargets { get; private set; } = [];

    public override void OnLoadEnd()
    {
        bulletTargets = [.. battle.gameplay.points, .. battle.walls.objects];
        if (battle.environment.flyBomb is { } flyBomb) bulletTargets = [.. bulletTargets, flyBomb];
    }

    public override void AdvanceTick(float deltaTime)
    {
        AdvanceBullets(deltaTime);
        UpdateTowers();
    }

    /// <summary>Towers without a target look for one. Each tick has two such rounds: after the units have moved, and at its end.</summary>
    public void UpdateTowers()
    {
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower) point.towerModule.FindTarget();
        foreach (var tower in battle.skills.FindEffects<PositionFlyingTower.Modificator>()) tower.FindTarget();
    }
}
