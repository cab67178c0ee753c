using VL2.Gameplay.Host;

namespace VL2.Managers.Multiplayer;

/// <summary>Lets all clients of a match follow the clock of the match server.</summary>
public sealed class ServerClock(TimeSyncClient time) : IBattleClock
{
    public long now => time.GetServerTime();
}
