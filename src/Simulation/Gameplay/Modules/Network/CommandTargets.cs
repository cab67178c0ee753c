using KX.Engine;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>The objects of a match that commands address, and who may do so.</summary>
internal sealed class CommandTargets(Battle battle)
{
    /// <summary>The objects by their groups, in the order in which they came into the match.</summary>
    private readonly List<NetworkObject>[] networkObjects = [[], [], []];

    private long refused, nextTold = 1;

    /// <returns>The number of the object within its group.</returns>
    public ushort Register(NetworkObject target)
    {
        networkObjects[(int)target.networkGroup].Add(target);
        return (ushort)networkObjects[(int)target.networkGroup].Count;
    }

    /// <summary>Carries a command out, if all about it is right.</summary>
    public void Run(NetworkPackage command)
    {
        if (FindNetworkObject(command) is not { } target) return;
        if (CommandTable.Find(target, command.methodName) is not { } kind) Refuse("Unknown command", command);
        else if (!kind.Accepts(command.parameters)) Refuse("Wrong arguments", command);
        else if (!HasRight(kind.right, target, command.header.playerIndex)) Refuse("Not allowed", command);
        else kind.Run(target, command.parameters);
    }

    /// <summary>The index of the player who gives an order: for a player that player, for a building somebody at this machine.</summary>
    public byte GetIssuer(NetworkObject target)
    {
        var owner = GetOwner(target);
        return (byte)(target is Player || owner.isLocal ? owner : battle.players.firstLocalPlayer ?? owner).index;
    }

    /// <summary>
    /// Notes a command that isn't carried out. Whoever sends one such command can send any number, and begin one match after the other for that. So
    /// the first of a match stands in the log, then the tenth, the hundredth and so on, and servers, which keep their logs for months, leave them
    /// out.
    /// </summary>
    private void Refuse(string reason, NetworkPackage command)
    {
        if (++refused < nextTold) return;
        nextTold *= 10;
        Log.Debug(refused == 1 ? $"{reason}: {command}" : $"{reason}: {command}. It is number {refused} of this match");
    }

    private bool HasRight(CommandRight right, NetworkObject target, byte sender) => right switch
    {
        CommandRight.Server => sender == RPCHeader.Server,
        CommandRight.ThisMachine => !battle.isMultiplayer,
        _ => sender == GetOwner(target).index,
    };

    private NetworkObject? FindNetworkObject(NetworkPackage command)
    {
        var group = (int)command.networkGroup;
        return group < networkObjects.Length ? networkObjects[group].ElementAtOrDefault(command.networkId - 1) : null;
    }

    private static Player GetOwner(NetworkObject target) => target as Player ?? ((Gameplay.PointInfo)target).owner;
}
