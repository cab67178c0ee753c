using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>How commands enter the match, from local players or from other machines.</summary>
public sealed partial class Module
{
    private long lastRpcCallTick = -1;
    private ushort localPlayerOrderCounter;

    /// <summary>The additional delay of local commands in ticks, so that other clients receive them in time.</summary>
    public int lead { get; set; }

    /// <summary>All commands executed so far, in their order.</summary>
    public IReadOnlyList<NetworkPackage> playedCommands => eventsHistory.played;

    /// <summary>Adds a command to the match, unless it is already there.</summary>
    /// <param name="isLocal">Whether the command is certain to be in time, like those given on this machine.</param>
    /// <returns>Whether the command was new.</returns>
    public bool AddNetworkPackage(NetworkPackage command, bool isLocal)
    {
        var isNew = eventsHistory.Add(command);
        if (isNew && !isLocal && !IsOutOfReach(command.header.tick)) eventsHistory.MarkLate(command.header.tick);
        return isNew;
    }

    /// <summary>Gives a command. Between the ticks of a local match it is executed at once, otherwise in a later tick.</summary>
    internal void Issue(NetworkObject target, string methodName, object?[] parameters)
    {
        if (battle.session.isOffline || battle.HasMode(Battle.Mode.Replay)) return;
        var isAtOnce = !battle.isMultiplayer && !battle.advanceTick;
        var tick = isAtOnce ? battle.tick : GetNextTick() + lead;
        var header = new RPCHeader(tick, targets.GetIssuer(target), GetLocalPlayerOrder(tick));
        var command = new NetworkPackage(header, target.networkGroup, target.networkId, methodName, parameters);
        if (isAtOnce)
        {
            eventsHistory.AddPlayed(command);
            RunAtOnce(command);
        }
        else if (AddNetworkPackage(command, true) && battle.isMultiplayer) battle.host.server.SendCommand(command);
    }

    private void RunAtOnce(NetworkPackage command)
    {
        battle.guard?.Check();
        battle.values.earlyCommands++;
        battle.advanceTick = true;
        targets.Run(command);
        battle.advanceTick = false;
        battle.guard?.Remember();
    }

    /// <summary>
    /// Whether the window has lost the focus, and the tick is older than all stored states. When the focus returns, this client fetches the commands
    /// that it has missed.
    /// </summary>
    private bool IsOutOfReach(long tick)
        => battle.session.isOffline && !battle.session.isReconnecting && tick < GetOldestEntryTick();

    /// <summary>
    /// The earliest tick for a new command. Between ticks, this is never a tick that has already been simulated, even if the match has just gone back
    /// in time. After a long frame, it is the last tick that is due, since other clients would have to simulate many ticks again for an earlier one.
    /// </summary>
    private long GetNextTick()
    {
        if (battle.advanceTick) return battle.tick + 1;
        var next = long.Max(battle.tick, battle.maxTick + 1) + 1;
        return battle.status == Battle.Status.Stopped ? next : long.Max(next, GetDueTick() - 1);
    }

    private ushort GetLocalPlayerOrder(long tick)
    {
        localPlayerOrderCounter = tick == lastRpcCallTick ? (ushort)(localPlayerOrderCounter + 1) : (ushort)0;
        lastRpcCallTick = tick;
        return localPlayerOrderCounter;
    }
}
