using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Rewards for playing on several days, grouped into named series.</summary>
public sealed class ProfileStreakData
{
    public StreakDataTO[] items { get; private set; } = [];

    public void SetData(StreakDataTO[]? data) => items = data ?? items;

    public StreakDataTO.Rewards[] GetAllItems(string name) => Array.Find(items, streak => streak.name == name)?.items ?? [];

    /// <summary>Returns the rewards of a series that the player can claim now.</summary>
    public CargoTO[] GetNotCollectedItems(string name)
        => [.. GetAllItems(name).Where(day => day.isAvailable && !day.isCollected).SelectMany(day => day.cargoes ?? [])];
}
