using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Builders begin to work on one of the player's buildings by themselves. In every tick, so it needs a time.</summary>
public sealed class UpgradeRandomPointFree : CustomRule
{
    public override void AdvanceTick(Player player, float deltaTime)
    {
        var count = 0;
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player && point.upgradeRules.CanUpgradeToNextLevelFree()) count++;
        if (count == 0) return;
        var chosen = player.battle.random.GetInt(0, count);
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player && point.upgradeRules.CanUpgradeToNextLevelFree() && chosen-- == 0)
            {
                point.upgrade.UpgradeFree();
                return;
            }
    }
}
