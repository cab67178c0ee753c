namespace VL2.Gameplay.Host;

/// <summary>The people at this machine.</summary>
public interface IBattleProfile
{
    bool IsLocalUser(long userId) => false;
}
