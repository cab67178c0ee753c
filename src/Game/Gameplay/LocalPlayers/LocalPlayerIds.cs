using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Gameplay;

/// <summary>
/// The ids of the players at this machine. The first player has the id of their profile, or 1 without a profile. The ids of guests are derived from
/// it. In old recordings, the players have the ids 1 to 4.
/// </summary>
public sealed class LocalPlayerIds : ILocalPlayers
{
    /// <summary>The id of the first player if they have no profile.</summary>
    public const long First = 1;

    /// <summary>The id of the first player: <see cref="First"/> until a server has assigned one.</summary>
    public static long UserId => long.Max(SocialUtils.player.serverUserId, First);

    /// <param name="place">0 for the first player.</param>
    public static long GetId(int place) => LocalGuestId.Of(UserId, place);

    public static int GetIndex(long userId) => (int)(userId is > 0 and <= LocalPlayers.Room ? userId - 1 : LocalGuestId.GetChannel(userId));

    /// <summary>The number of a player as shown on the screen, starting with 1.</summary>
    public static int GetNumber(long userId) => GetIndex(userId) + 1;

    public static bool IsLocal(long userId)
    {
        var first = LocalGuestId.GetPerson(userId);
        return userId > 0 && (first is > 0 and <= LocalPlayers.Room || first == UserId);
    }

    /// <summary>Whether the id can belong to a profile on a server.</summary>
    public static bool CanHaveProfile(long userId) => userId > LocalPlayers.Room && GetIndex(userId) == 0;

    /// <summary>Raised from time to time during a match, with the statistics of the first player so far.</summary>
    public static event Action<PlayerStatistic>? onCounted;

    public bool IsLocalUser(long userId) => IsLocal(userId);

    public void UpdateStatistics(PlayerStatistic ofMatch, bool isMatchOver)
    {
        if (!isMatchOver) onCounted?.Invoke(ofMatch);
    }
}
