using KX.Engine;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>The objects that commands refer to, and who may send commands to them.</summary>
internal sealed class CommandTargets(Battle battle)
{
    /// <summary>The objects by group, in the order of their registration.</summary>
    private readonly List<NetworkObject>[] networkObjects = [[], [], []];

    private long refused, nextLogged = 1;

    /// <returns>The id of the object within its group.</returns>
    public ushort Register(NetworkObject target)
    {
        networkObjects[(int)target.networkGroup].Add(target);
        return (ushort)networkObjects[(int)target.networkGroup].Count;
    }

    /// <summary>Runs a command if it is valid and allowed.</summary>
    public void Run(NetworkPackage command)
    {
        if (FindNetworkObject(command) is not { } target) return;
        if (CommandTable.Find(target, command.methodName) is not { } kind) LogRefusal("Unknown command", command);
        else if (!kind.Accepts(command.parameters)) LogRefusal("Wrong arguments", command);
        else if (!HasRight(kind.right, target, command.header.playerIndex)) LogRefusal("Not allowed", command);
        else kind.Run(target, command.parameters);
    }

    /// <summary>
    /// The index of the player who counts as the sender of a command to this object. This is the owner of the object, or the first local player if
    /// the object is a building whose owner isn't local.
    /// </summary>
    public byte GetIssuer(NetworkObject target)
    {
        var owner = GetOwner(target);
        return (byte)(target is Player || owner.isLocal ? owner : battle.players.firstLocalPlayer ?? owner).index;
    }

    /// <summary>
    /// Logs a refused command, but only the 1st, 10th, 100th and so on of a match. Otherwise a malicious client could fill the logs.
    /// </summary>
    private void LogRefusal(string reason, NetworkPackage command)
    {
        if (++refused < nextLogged) return;
        nextLogged *= 10;
        Log.Debug(refused == 1 ? $"{reason}: {command}" : $"{reason}: {command}. {refused} commands were refused in this match");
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
