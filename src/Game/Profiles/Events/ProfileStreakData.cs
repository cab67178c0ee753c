using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Gifts for days of play.</summary>
public sealed class ProfileStreakData
{
    public StreakDataTO[] items { get; private set; } = [];

    public void SetData(StreakDataTO[]? data) => items = data ?? items;
}
