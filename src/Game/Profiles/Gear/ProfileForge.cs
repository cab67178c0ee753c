using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The player's forge, and the artifact and the chest on which the smith is working.</summary>
public sealed class ProfileForge : ProfileSection<ProfileResponseTO.ForgeTO>
{
    public int level => int.Max(1, data.level);

    public ProfileForgeState state => data.buildingArtifact is null ? ProfileForgeState.Idle
        : secondsLeft > 0 ? ProfileForgeState.Building : ProfileForgeState.Ready;

    /// <summary>Seconds until the artifact is ready.</summary>
    public double secondsLeft => GetSeconds(data.buildingArtifact?.buildEndSeconds ?? 0);

    /// <summary>The state of the chest that the player has left at the forge.</summary>
    public ProfileForgeState chestState => data.leftChest is null ? ProfileForgeState.Idle
        : chestSecondsLeft > 0 ? ProfileForgeState.Building : ProfileForgeState.Ready;

    public double chestSecondsLeft => GetSeconds(data.leftChest?.readySeconds ?? 0);

    public bool hasSomethingReady => ProfileForgeState.Ready == state || ProfileForgeState.Ready == chestState;

    /// <summary>Seconds until the artifact or the chest is ready, whichever comes first; null if the forge has neither.</summary>
    public double? secondsToNext => (state, chestState) switch
    {
        (ProfileForgeState.Idle, ProfileForgeState.Idle) => null,
        (ProfileForgeState.Idle, _) => chestSecondsLeft,
        (_, ProfileForgeState.Idle) => secondsLeft,
        _ => double.Min(secondsLeft, chestSecondsLeft),
    };

    protected override IEnumerable<double> times => [data.buildingArtifact?.buildEndSeconds ?? 0, data.leftChest?.readySeconds ?? 0];

    public int CountShards(HeroInventoryItemRarity rarity) => data.shards?.ElementAtOrDefault((int)rarity) ?? 0;
}

public enum ProfileForgeState
{
    Idle,
    Building,
    Ready,
}
