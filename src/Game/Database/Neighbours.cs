using VL2.Database.Managers;

namespace VL2.Database;

/// <summary>The computer players whom everybody knows.</summary>
public static class Neighbours
{
    /// <returns>None for people, and for computer players who only fill a seat.</returns>
    public static BotFriendInfo? Find(long userId) => DatabaseManager.GetFilteredFirst<BotFriendInfo>(info => info.userId == userId);
}
