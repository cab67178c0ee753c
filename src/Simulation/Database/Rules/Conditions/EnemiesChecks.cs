using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.PlayersModule;

namespace VL2.Database.CustomRules;

// Conditions that compare the player with their enemies.

/// <summary>Compares the player with those enemies who are still in the match.</summary>
public abstract class EnemiesCheck : ICustomCondition
{
    public Comparison condition;

    /// <summary>Never holds while the players are still being created, because it needs all of them.</summary>
    public bool IsValid(Player owner) => owner.battle.players.isFull && Holds(owner);

    protected abstract bool Holds(Player owner);

    protected static float GetSum(Player owner, Func<Player, float> count)
    {
        var sum = 0f;
        foreach (var player in owner.battle.players.players)
            if (IsEnemy(player, owner)) sum += count(player);
        return sum;
    }

    /// <returns>0 without enemies.</returns>
    protected static float GetHighest(Player owner, Func<Player, float> count)
    {
        var highest = 0f;
        foreach (var player in owner.battle.players.players)
            if (IsEnemy(player, owner)) highest = float.Max(highest, count(player));
        return highest;
    }

    protected static bool IsEnemy(Player player, Player owner)
        => !player.values.dead && owner.battle.players.CompareMyRelations(player, owner, PlayersFilter.Enemies);
}

/// <summary>Compares the player's army with those of all enemies together.</summary>
public sealed class MyVsEnemiesUnitsCountCheck : EnemiesCheck
{
    protected override bool Holds(Player owner) => condition.Holds(Count(owner), GetSum(owner, Count));

    private static float Count(Player player) => player.values.army.currentUnitsCount;
}

/// <summary>
/// Compares how many buildings of a type the player has with the highest number of any enemy. Disabled buildings don't count. The condition has to
/// hold for each of <see cref="pointTypes"/>.
/// </summary>
public sealed class MyVsEnemiesPointsCountCheck : EnemiesCheck
{
    public PointInfo.Type pointTypes;

    protected override bool Holds(Player owner)
    {
        for (var kind = 1; kind <= (int)PointInfo.Type.Special10; kind <<= 1)
            if (((int)pointTypes & kind) != 0 && !Holds(owner, (PointInfo.Type)kind)) return false;
        return pointTypes != 0;
    }

    private bool Holds(Player owner, PointInfo.Type kind)
    {
        var highest = 0;
        foreach (var player in owner.battle.players.players)
            if (IsEnemy(player, owner)) highest = int.Max(highest, player.buildings.CountWorking(kind));
        return condition.Holds(owner.buildings.CountWorking(kind), highest);
    }
}

/// <summary>Compares the player's forges with those of all enemies together.</summary>
public sealed class MyVsEnemiesSmithyCountCheck : EnemiesCheck
{
    protected override bool Holds(Player owner) => condition.Holds(Count(owner), GetSum(owner, Count));

    private static float Count(Player player) => player.values.smithies.smithyCount;
}

/// <summary>Compares the player's morale with the highest among the enemies.</summary>
public sealed class MyVsEnemiesMoralePointsCheck : EnemiesCheck
{
    protected override bool Holds(Player owner) => condition.Holds(Get(owner), GetHighest(owner, Get));

    private static float Get(Player player) => player.morale.moralePoints;
}
