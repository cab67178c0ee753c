using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player's forges against those of all enemies together.</summary>
public sealed class MyVsEnemiesSmithyCountCheck : EnemiesCheck
{
    protected override bool Holds(Player owner) => condition.Holds(Count(owner), GetSum(owner, Count));

    private static float Count(Player player) => player.values.smithies.smithyCount;
}
