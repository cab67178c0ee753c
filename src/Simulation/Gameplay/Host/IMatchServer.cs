using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Host;

/// <summary>Leads to the other clients of a match.</summary>
public interface IMatchServer
{
    /// <summary>A player of this machine has given a command. The others need it as soon as possible.</summary>
    void SendCommand(NetworkPackage package) { }

    /// <summary>False when this machine has no network.</summary>
    bool isReachable => true;

    /// <summary>For those who compare whether all clients still play the same match.</summary>
    void SendStateData(long tick, int hash) { }
}
