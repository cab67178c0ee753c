using VL2.Gameplay;
using static VL2.Gameplay.Battle.Results;

namespace Server.Battles;

/// <summary>How a match stands at the start of a tick, as the server itself has found.</summary>
internal sealed class Standing(Battle battle)
{
    public readonly long tick = battle.tick;

    /// <summary>Covers all there is in the match.</summary>
    public readonly ulong fullHash = battle.currentState.GetFullHash();

    /// <summary>The short one, which clients tell the server.</summary>
    public readonly int stateHash = battle.currentState.GetStateHash();

    /// <summary>Nothing can change the end any more.</summary>
    public readonly bool isOver = battle.isOver;

    /// <summary>In the order of the seats.</summary>
    public readonly Side[] sides = [.. battle.players.players.Select(player => new Side(player))];
}

/// <summary>One player of a match.</summary>
internal sealed class Side(Player player)
{
    public readonly bool won = player.values.winner;

    /// <summary>Fights no more.</summary>
    public readonly bool isOut = player.values.dead;

    /// <summary>Why, unless they still fight, have won, or nobody has.</summary>
    public readonly DefeatStatus reason = player.status.defeatStatus;
    public readonly PlayerStatistic counts = new(player);
}
