namespace VL2.Gameplay.Host;

/// <summary>Leads to the other clients of a match.</summary>
public interface IMatchServer
{
    /// <summary>For those who compare whether all clients still play the same match.</summary>
    void SendStateData(long tick, int hash) { }
}
