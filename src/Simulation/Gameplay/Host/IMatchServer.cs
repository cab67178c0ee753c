using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Host;

/// <summary>Leads to the other clients of a match.</summary>
public interface IMatchServer
{
    /// <summary>A player of this machine has given a command. The others need it as soon as possible.</summary>
    void SendCommand(NetworkPackage command) { }

    /// <summary>Somebody who plays alone with computer players has stopped the time of the match, or lets it go on.</summary>
    /// <param name="gameStartTime">When the first tick would have been without any pause.</param>
    void SetClock(long gameStartTime, bool isPaused) { }

    /// <summary>Tells the hash of a state, by which the server compares whether all clients still play the same match.</summary>
    void SendStateData(long tick, int hash) { }

    /// <summary>Somebody at this machine has cast a skill.</summary>
    void OnSkillUsed(Player owner, long tick, int slotIndex) { }

    /// <summary>A cast that was reported has never happened: an earlier command came late.</summary>
    void OnSkillReverted(Player owner, long tick, int slotIndex) { }

    /// <summary>Looks for a way back after the connection was lost. If the new one is lost as well, the match hears it as before.</summary>
    void Reconnect(Action onConnected) { }

    /// <summary>Asks for all commands from a tick on. They come as usual.</summary>
    /// <param name="onComplete">Called when all have come, with the reason if this client can't play on.</param>
    void MatchReconnect(long lastTick, Action<string?> onComplete) { }
}
