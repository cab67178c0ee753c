using VL2.Managers;

namespace VL2.Accounts;

/// <summary>Brings the platform that the player signs in with.</summary>
public sealed class LocalSocialManager : BaseManager<LocalSocialManager>
{
    public LocalSocialPlatform platform { get; } = new();

    public override void UpdateTick(float deltaTime) => platform.GetLocalProfile(0).Update();
}
