using VL2.Database;

namespace VL2.Gameplay.Modules.Environment;

public enum WormState : byte
{
    Underground,

    /// <summary>The ground shakes where it will come out.</summary>
    AwaitingExit,

    /// <summary>It looks out of its hole, and its army climbs out.</summary>
    SpawnArmy,
    OnTheGroundNoUnits,
    OnTheGroundCatchingUnits,
    OnTheGroundFullOfUnits,
    OnTheGroundPreparingToGoUnderground,
}

internal static class WormMoods
{
    /// <summary>What the worm does next while it crawls. It hurries when it sees somebody, and takes its time with a full mouth.</summary>
    public static WormState FindNext(this WormState state, bool hasEaten, bool seesSomebody)
        => hasEaten && state != WormState.OnTheGroundNoUnits ? WormState.OnTheGroundFullOfUnits
            : seesSomebody ? WormState.OnTheGroundCatchingUnits : WormState.OnTheGroundNoUnits;

    /// <summary>How fast the worm is, as a part of its usual speed.</summary>
    public static float GetSpeed(this WormState state, WormInfo info) => state switch
    {
        WormState.OnTheGroundCatchingUnits => info.onTheGroundCatchingUnitsCoefficient,
        WormState.OnTheGroundFullOfUnits => info.onTheGroundFullOfUnitsCoefficient,
        WormState.Underground => info.undergroundCoefficient,
        _ => info.onTheGroundNoUnitsCoefficient,
    };
}
