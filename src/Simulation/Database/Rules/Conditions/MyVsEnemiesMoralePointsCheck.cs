using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player's morale against the highest among the enemies.</summary>
public sealed class MyVsEnemiesMoralePointsCheck : EnemiesCheck
{
    protected override bool Holds(Player owner) => condition.Holds(Get(owner), GetHighest(owner, Get));

    private static float Get(Player player) => player.morale.moralePoints;
}
