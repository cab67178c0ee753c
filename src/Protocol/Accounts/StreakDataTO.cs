namespace VL2.ServerApi;

/// <summary>A login streak.</summary>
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
