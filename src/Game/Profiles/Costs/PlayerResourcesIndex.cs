namespace VL2.Profiles;

/// <summary>What the player can pay with.</summary>
public enum PlayerResourcesIndex
{
    GOLD = 0,
    GEMS = 1,
    RUNES = 2,
    SPARE_PARTS = 3,
    LIVE_ACTIVITIES_TOKENS = 4,
}
