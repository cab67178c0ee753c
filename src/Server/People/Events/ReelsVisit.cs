using Server.Economy;

namespace Server.People;

/// <summary>Somebody at the machine of the merchant who has come with an event. Whoever comes later can still spend their tokens for two days.</summary>
internal sealed class ReelsVisit(Turn turn, Event rules)
{
    public readonly Reels reels = rules.reels!;

    private int gathered => turn.person.prizePieces.GetValueOrDefault(rules.number);

    public bool hasAll => gathered >= reels.pieces * reels.prizes.Length;

    /// <summary>What the next pieces belong to. Who has all prizes sees the last one.</summary>
    public Reward prize => reels.prizes[Math.Min(gathered / reels.pieces, reels.prizes.Length - 1)];

    /// <summary>Of that.</summary>
    public int pieces => hasAll ? reels.pieces : gathered % reels.pieces;

    /// <summary>What comes is drawn first, and then one of the ways in which the reels can show it.</summary>
    /// <returns>Where they stop.</returns>
    public int[] Spin(Loot loot)
    {
        turn.PayTokens(rules.number, reels.tokens);
        var line = reels.Draw(turn.chance);
        if (line.isPiece && !hasAll) AddPiece(loot);
        else loot.Add(line.reward);
        var stops = reels.FindStops(line);
        return stops[turn.chance.Next(stops.Length)];
    }

    private void AddPiece(Loot loot)
    {
        var whole = prize;
        turn.person.prizePieces[rules.number] = gathered + 1;
        if (pieces == 0 || hasAll) loot.Add(whole);
    }
}
