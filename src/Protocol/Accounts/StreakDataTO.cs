namespace VL2.ServerApi;

/// <summary>The gifts for a new player's first days of play.</summary>
public sealed class StreakDataTO : ModelTO
{
    public string? name;
    public Rewards[]? items;

    public struct Rewards
    {
        public int indexCondition;
        public CargoTO[]? cargoes;
        public bool isAvailable;
        public bool isCollected;
    }
}
