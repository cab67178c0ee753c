namespace VL2.ServerApi;

/// <summary>Chest rules and contents.</summary>
public sealed class ChestDataTO : ModelTO
{
    public float gemSeconds;
    public int videoSeconds;
    public int videoCharges;
    public float chargeGems;
    public Capacity? capacity;
    public Chest[]? chests;

    public sealed class Capacity : ModelTO
    {
        public int free;
        public int slots;
    }

    /// <summary>A kind of chest, with its possible contents.</summary>
    public sealed class Chest : ModelTO
    {
        public int id;
        public string? key;
        public float hours;
        public Chance? gold;
        public Chance? runes;
        public Chance? souls;
        public Cards? cards;
        public Chance? gems;
        public Chance? glyphs;
        public ChanceWithRarity[]? artifactShardChances;
        public Challenge[]? challengePoints;
        public Challenge[]? challengeTokens;
        public ChanceWithRarity[]? artifacts;
        public int onceIn;
        public float[]? leagueWeight;
    }

    public class Range : ModelTO
    {
        public int min;
        public int max;
    }

    public class Chance : Range
    {
        public int chance;
    }

    public sealed class ChanceWithRarity : Chance
    {
        public int rarity;
    }

    public sealed class Cards : Range
    {
        public Range? kind;
    }

    public sealed class Challenge : Range
    {
        public int challengeId;
    }
}
