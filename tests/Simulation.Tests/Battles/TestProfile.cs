using VL2.Gameplay.Host;

namespace Simulation.Tests.Battles;

/// <summary>A machine with these local players.</summary>
internal sealed class TestProfile(params long[] users) : ILocalPlayers
{
    public bool IsLocalUser(long userId) => users.Contains(userId);
}
