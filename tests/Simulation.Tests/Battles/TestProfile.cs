using VL2.Gameplay.Host;

namespace Simulation.Tests.Battles;

/// <summary>A machine at which these people sit.</summary>
internal sealed class TestProfile(params long[] users) : IBattleProfile
{
    public bool IsLocalUser(long userId) => users.Contains(userId);
}
