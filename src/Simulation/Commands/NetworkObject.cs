using VL2.Gameplay;

namespace VL2.Managers.Multiplayer;

/// <summary>Something in a match that commands can address.</summary>
public abstract class NetworkObject
{
    protected NetworkObject(Battle battle)
    {
        this.battle = battle;
        networkGroup = this is Player ? NetworkGroup.Players : NetworkGroup.Points;
        networkId = battle.network.targets.Register(this);
    }

    public Battle battle { get; }

    public NetworkGroup networkGroup { get; }

    /// <summary>The number of the object within its group, from 1 on.</summary>
    public ushort networkId { get; }

    /// <summary>
    /// Issues a command: every client calls the method of that name, with these arguments, at the same tick. The match keeps the
    /// arguments, so lists among them must not be used again.
    /// </summary>
    protected void RPC(string methodName, params object[] parameters) => battle.network.Issue(this, methodName, parameters);
}

public enum NetworkGroup : byte
{
    Default,
    Players,
    Points,
}
