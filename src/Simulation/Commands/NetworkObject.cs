using VL2.Gameplay;

namespace VL2.Managers.Multiplayer;

/// <summary>An object in a match that commands can be addressed to.</summary>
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

    /// <summary>The id of the object within its group, from 1.</summary>
    public ushort networkId { get; }

    /// <summary>
    /// Issues a command: every client calls the method of that name with these arguments at the same tick. The match keeps the arguments without
    /// copying them, so the caller must not change a list after passing it.
    /// </summary>
    protected void RPC(string methodName, params object[] parameters) => battle.network.Issue(this, methodName, parameters);
}

public enum NetworkGroup : byte
{
    Default,
    Players,
    Points,
}
