using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>How commands enter the match, from local players or from other machines.</summary>
public sealed partial class Module
{
    private long lastRpcCallTick = -1;
    private ushort localPlayerOrderCounter;

    /// <summary>By how many ticks local commands are delayed, so that they reach all other clients in time.</summary>
    public int lead { get; set; }

    /// <summary>All commands executed so far, in their order.</summary>
    public IReadOnlyList<NetworkPackage> playedCommands => eventsHistory.played;

    /// <summary>Adds a command to the match, unless it is already there.</summary>
    /// <param name="isLocal">Whether the command was given locally for a future tick, so that it can't be late.</param>
    /// <returns>Whether the command was new.</returns>
    public bool AddNetworkPackage(NetworkPackage command, bool isLocal)
    {
        var isNew = eventsHistory.Add(command);
        if (isNew && !isLocal && !IsOutOfReach(command.header.tick)) eventsHistory.MarkLate(command.header.tick);
        return isNew;
    }

    /// <summary>
    /// Gives a command. Between the ticks of a local match it is executed at once. Otherwise it waits for a later tick, in which other clients and
    /// replays can execute it, too.
    /// </summary>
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
    /// Whether a late command is older than all stored states and can be ignored for now. A player who is offline gets all missed commands after
    /// reconnecting.
    /// </summary>
    private bool IsOutOfReach(long tick)
        => battle.session.isOffline && !battle.session.isReconnecting && tick < GetOldestEntryTick();

    /// <summary>
    /// The tick at which a new command takes effect. Between ticks, players respond to the newest tick that they have seen, even if the match has
    /// just gone back in time. After a long frame, other clients are far ahead, so the command is scheduled for the last tick of this frame.
    /// Otherwise they would have to simulate many ticks again.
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
