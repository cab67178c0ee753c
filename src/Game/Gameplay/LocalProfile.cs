using VL2.Gameplay.Host;
using VL2.Matches;

namespace VL2.Gameplay;

/// <summary>The people at this machine. They have numbers from 1 on, and mostly there is only the first.</summary>
public sealed class LocalProfile : IBattleProfile
{
    public const long UserId = 1;

    public static bool IsHere(long userId) => userId is >= UserId and < UserId + Sofa.Room;

    public bool IsLocalUser(long userId) => IsHere(userId);
}
