using VL2.Database;
using VL2.Gameplay.Host;

namespace VL2.Gameplay;

/// <summary>The one person at this machine.</summary>
public sealed class LocalProfile : IBattleProfile
{
    public const long UserId = 1;

    /// <summary>The side that the person leads in the match that was seated last; none in matches of others.</summary>
    public static PlayerInfo? side { get; set; }

    public bool IsLocalUser(long userId) => userId == UserId;
}
