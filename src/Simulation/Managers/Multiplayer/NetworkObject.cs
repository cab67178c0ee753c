using VL2.Gameplay;

namespace VL2.Managers.Multiplayer;

/// <summary>Something in a match that commands can address.</summary>
public abstract class NetworkObject(Battle battle)
{
    public Battle battle { get; } = battle;

    public NetworkGroup networkGroup { get; internal set; }

    /// <summary>Its number within the group, from 1 on.</summary>
    public ushort networkId { get; internal set; }

    /// <summary>Issues a command: every client calls the method of that name, with these arguments, at the same tick.</summary>
    protected void RPC(string methodName, params object[] parameters) => throw new NotImplementedException();
}

public enum NetworkGroup : byte
{
    Default,
    Players,
    Points,
}
