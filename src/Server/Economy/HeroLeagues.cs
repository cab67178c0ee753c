namespace Server.Economy;

/// <summary>Small leagues in which heroes collect tokens for a week.</summary>
public sealed class HeroLeagues : Row
{
    /// <summary>The ratings of a hero at which they begin.</summary>
    public required int[] leagues;
    public required int days;
    public required int places;
    public required int winTokens;
    public required int defeatTokens;

    /// <summary>What each further win in a row adds, and the most that it can be.</summary>
    public required int rowTokens;
    public required int rowTokensMax;

    /// <summary>So many wins in a row lift a hero at once.</summary>
    public required int winsToRise;
    public required Prize[] prizes;

    /// <summary>For all places from the one before to this.</summary>
    public sealed class Prize
    {
        public required int place;
        public required Reward reward;
    }
}
