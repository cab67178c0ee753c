/*
 * Gives subclasses the frame for comparing a player with living enemies: IsValid waits until the
 * player list is full, then calls the subclass's Holds, which can draw on GetSum or GetHighest.
 */
using VL2.Gameplay;
using static VL2.Gameplay.Modules.PlayersModule;

namespace VL2.Database.CustomRules;

/// <summary>Compares the player with those enemies who are still there.</summary>
public abstract class EnemiesCheck : ICustomCondition
{
    public Comparison condition;

    /// <summary>Before everybody is there, there is nothing to compare.</summary>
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
        // Starting at 0 also hides negative counts: -2 and -5 give 0, not -2.
        var highest = 0f;
        foreach (var player in owner.battle.players.players)
            if (IsEnemy(player, owner)) highest = float.Max(highest, count(player));
        return highest;
    }

    /// <summary>
    /// The dead flag is tested first, so dead players drop out before relations are compared.
    /// </summary>
    protected static bool IsEnemy(Player player, Player owner)
        => !player.values.dead && owner.battle.players.CompareMyRelations(player, owner, PlayersFilter.Enemies);
}
