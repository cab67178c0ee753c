using VL2.Gameplay.Host;

namespace VL2.Gameplay;

/// <summary>The one person at this machine.</summary>
public sealed class LocalProfile : IBattleProfile
{
    public const long UserId = 1;

    public bool IsLocalUser(long userId) => userId == UserId;
}
