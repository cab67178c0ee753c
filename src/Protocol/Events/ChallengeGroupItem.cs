using VL2.Gameplay.Modules.Mods;

namespace VL2.ServerApi;

/// <summary>The sets of rules for an event's battles. After enough victories with one set, the next one applies.</summary>
public sealed class ChallengeGroupItem
{
    public int id;
    public int clientId;

    /// <summary>The id of the event to which the group belongs.</summary>
    public int challengeId;
    public byte phase;
    public int seconds;
    public byte level;
    public int lifes;
    public int lifesMax;
    public int cost;
    public ChallengeItem[]? challenges;
    public CargoTO[]? finalDrops;
    public CurrentStep? currentStep;

    public sealed class ChallengeItem
    {
        public int clientId;
        public Step[]? steps;
        public int[]? allowedHeroes;
        public int[]? allowedMaps;
        public ModType allowedModes;

        public sealed class Step
        {
            public byte status;
            public CargoTO? drop;
        }
    }

    public sealed class CurrentStep
    {
        public int challengeIndex;
        public int index;
    }
}
