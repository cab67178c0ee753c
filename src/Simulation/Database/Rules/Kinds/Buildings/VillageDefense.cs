using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Strengthens the defence of the player's buildings.</summary>
public sealed class VillageDefense : CustomRule
{
    public PointInfo.Type types;
    public float factor = 1;

    /// <summary>Whether <see cref="isInAnyTowerRange"/> is taken into account.</summary>
    public bool useSpecialCheck;

    /// <summary>Whether the building has to be in range of a tower of the same owner.</summary>
    public bool isInAnyTowerRange;

    /// <summary>Whether the factor grows with the difference between the hero's level and the lowest hero level in the match.</summary>
    public bool usePlayerHeroDiffFactor;

    private bool isForGuarded => useSpecialCheck && isInAnyTowerRange;

    public override float GetVillageDefense(float value, PointInfo point)
        => (types & point.type) != 0 && (!isForGuarded || IsGuarded(point)) ? Strengthen(value, point.owner) : value;

    public override float GetAllVillagesDefense(float value, Player player)
        => types == PointInfo.Type.All && !isForGuarded ? Strengthen(value, player) : value;

    private float Strengthen(float value, Player owner) => value * factor * (usePlayerHeroDiffFactor ? owner.heroLevelDiffFactor.factor : 1);

    private static bool IsGuarded(PointInfo point)
    {
        foreach (var tower in point.battle.gameplay.points)
            if (tower.type == PointInfo.Type.Tower && tower.owner == point.owner && tower.towerModule.range.Contains(point.position)) return true;
        return false;
    }
}
