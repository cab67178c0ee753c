using VL2.Gameplay.Host;

namespace VL2.Matches;

/// <summary>The people at this machine. They have numbers from 1 on, and mostly there is only the first.</summary>
public sealed class PeopleHere : IBattleProfile
{
    public const long UserId = 1;

    public static bool IsHere(long userId) => userId is >= UserId and < UserId + Sofa.Room;

    public bool IsLocalUser(long userId) => IsHere(userId);
}
