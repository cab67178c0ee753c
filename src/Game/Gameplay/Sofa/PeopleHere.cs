using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Gameplay;

/// <summary>
/// The people at this machine. The first has the number of their profile. The numbers of their guests are made from it and their place on the sofa,
/// so that nobody else in the world has them. Matches from before there were profiles know them as 1, 2, 3, 4: no server has such small numbers.
/// </summary>
public sealed class PeopleHere : IBattleProfile
{
    /// <summary>The first person, whoever they are. Only matches that nobody keeps may know them by this. Any thread may ask for it.</summary>
    public const long First = 1;

    /// <summary>The number of the first person: <see cref="First"/> before any server has given them one.</summary>
    public static long UserId => long.Max(SocialUtils.player.serverUserId, First);

    /// <param name="place">0 for the first person.</param>
    public static long GetId(int place) => GuestId.Of(UserId, place);

    public static int GetPlace(long userId) => (int)(userId is > 0 and <= Sofa.Room ? userId - 1 : GuestId.GetChannel(userId));

    /// <summary>The number of a person as people count: the first is 1.</summary>
    public static int GetNumber(long userId) => GetPlace(userId) + 1;

    public static bool IsHere(long userId)
    {
        var first = GuestId.GetPerson(userId);
        return userId > 0 && (first is > 0 and <= Sofa.Room || first == UserId);
    }

    /// <summary>Whether a server can know somebody by this number. All others mean people at one machine, and only there.</summary>
    public static bool CanHaveProfile(long userId) => userId > Sofa.Room && GetPlace(userId) == 0;

    /// <summary>What the first person has done in their match so far; now and then while it goes on.</summary>
    public static event Action<PlayerStatistic>? onCounted;

    public bool IsLocalUser(long userId) => IsHere(userId);

    public void UpdateStatistics(PlayerStatistic ofMatch, bool isMatchOver)
    {
        if (!isMatchOver) onCounted?.Invoke(ofMatch);
    }
}
