using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules;

/// <summary>Lets towers find their targets, and flies their bullets.</summary>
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

    /// <summary>Towers without a target look for one. Each tick has two such rounds: after the units have moved, and at its end.</summary>
    public void UpdateTowers()
    {
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Tower) point.towerModule.FindTarget();
        foreach (var tower in battle.skills.FindEffects<PositionFlyingTower.Modificator>()) tower.FindTarget();
    }
}
