using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>How a command comes into the match: from whoever gives it here, or from another machine.</summary>
public sealed partial class Module
{
    private long lastRpcCallTick = -1;
    private ushort localPlayerOrderCounter;

    /// <summary>For how many ticks commands that are given here are held back, so that they reach all others in time.</summary>
    public int lead { get; set; }

    /// <summary>All commands so far, in the order in which they were played.</summary>
    public IReadOnlyList<NetworkPackage> playedCommands => eventsHistory.played;

    /// <summary>Takes a command into the match, unless it is there already.</summary>
    /// <param name="isLocal">Whether it was given here, for the next tick, and can't be late.</param>
    /// <returns>Whether it was new.</returns>
    public bool AddNetworkPackage(NetworkPackage command, bool isLocal)
    {
        var isNew = eventsHistory.Add(command);
        if (isNew && !isLocal && !IsOutOfReach(command.header.tick)) eventsHistory.MarkLate(command.header.tick);
        return isNew;
    }

    /// <summary>
    /// Gives a command. In a match on this machine alone it is carried out at once. Those that computer players give during a tick wait for the
    /// next one, as all do where others play: so a recorded match can be played again without its computer players.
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

    /// <summary>Whether a late command can wait: a player who is away gets all that was missed when coming back.</summary>
    private bool IsOutOfReach(long tick)
        => battle.session.isOffline && !battle.session.isReconnecting && tick < GetOldestEntryTick();

    /// <summary>
    /// The tick at which a command acts that is given now. Between the ticks people answer to the newest that they have seen, also when the match
    /// has just been set back. After a long frame the others are far ahead: then it is the last that this frame will play, or the past of all
    /// others would change.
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
