using KX;
using KX.Content;
using VL2.Database.Camera;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Host;

/// <summary>The services that a match uses from outside. All of them are optional.</summary>
public sealed class BattleServices
{
    internal static readonly Nothing nobody = new();

    public IBattleClock clock = new ManualClock();
    public IBattleView view = nobody;
    public IMatchServer server = nobody;
    public ILocalPlayers localPlayers = nobody;
    public IBattleWatchdog watchdog = nobody;

    /// <summary>Creates the module for a slot; null if the slot stays empty.</summary>
    public Func<ModuleSlot, Battle, ModuleBase?> createModule = (_, _) => null;

    /// <summary>
    /// Returns whether a frame that has simulated this many ticks may simulate another one. A client limits the ticks of a frame, so that it keeps
    /// responding when many are due.
    /// </summary>
    public Func<int, bool> canSimulateMore = _ => true;

    internal sealed class Nothing : IBattleView, IMatchServer, ILocalPlayers, IBattleWatchdog;
}

/// <summary>The slots for modules that the simulation itself doesn't need, in the order in which they run.</summary>
public enum ModuleSlot
{
    Shadows,
    Effects,
    Deaths,
    SleepTimeout,
    Performance,
    Zones,
    VisualBullets,
    VisualBlood,
    Input,
    AI,
    Editor,
    FogOfWar,
}

/// <summary>The clock that a match follows, in milliseconds.</summary>
public interface IBattleClock
{
    long now { get; }
}

/// <summary>A clock that only changes when it is set.</summary>
public sealed class ManualClock : IBattleClock
{
    public long now { get; set; }
}

/// <summary>Receives the events of a match that can't be read from its state afterwards, such as sounds, shots and deaths.</summary>
public interface IBattleView
{
    /// <param name="player">The player whom the sound concerns; null for all players.</param>
    /// <param name="position">The position on the map from which the sound comes. Without a position, other players don't hear it.</param>
    void PlaySound(SoundId sound, Player? player, Vector2? position = null) { }

    /// <summary>Called when a building is attacked or hit.</summary>
    /// <param name="attacker">The player who attacks; null if unknown.</param>
    void OnPointAttacked(PointInfo point, Player? attacker = null) { }

    /// <summary>Called when a building is captured.</summary>
    void OnPointCaptured(PointInfo point, Player oldOwner, Player newOwner) { }

    /// <summary>Called when a soul rises to the sky at a building where units have died.</summary>
    void OnSoulReleased(Player unitOwner, Vector2 position) { }

    void OnUnitShot(Unit unit, Unit target) { }

    /// <summary>Called when a unit has died on its way and its soul rises to the sky.</summary>
    void OnUnitKilled(Unit unit, DeathCause effect) { }

    /// <summary>Called when an event at this position should shake the camera.</summary>
    void ShakeCamera(CameraShakeInfo shake, Vector2 position) { }

    /// <summary>Called when this client has rejoined a match.</summary>
    void OnReconnected() { }
}

/// <summary>The connection to the match server.</summary>
public interface IMatchServer
{
    /// <summary>Sends a command of a local player to the other clients, as soon as possible.</summary>
    void SendCommand(NetworkPackage command) { }

    /// <summary>Tells the server that a single player has paused or resumed a match against computer players.</summary>
    /// <param name="gameStartTime">The time of the first tick, postponed by the length of all pauses.</param>
    void SetClock(long gameStartTime, bool isPaused) { }

    /// <summary>Sends the hash of a state, which the server compares with those of the other clients.</summary>
    void SendStateData(long tick, int hash) { }

    /// <summary>Reports that a local player has cast a skill.</summary>
    void OnSkillUsed(Player owner, long tick, int slotIndex) { }

    /// <summary>Withdraws the report of a cast that was undone by a late command.</summary>
    void OnSkillReverted(Player owner, long tick, int slotIndex) { }

    /// <summary>Tries to reconnect to the server after the connection was lost.</summary>
    void Reconnect(Action onConnected) { }

    /// <summary>Requests all commands since a tick. They arrive like all other commands.</summary>
    /// <param name="onComplete">Called when all commands have arrived, or with the reason why this client can't continue.</param>
    void MatchReconnect(long lastTick, Action<string?> onComplete) { }
}

/// <summary>The players at this machine.</summary>
public interface ILocalPlayers
{
    bool IsLocalUser(long userId) => false;

    /// <summary>Reports the statistics of the first human player at this machine in the match so far.</summary>
    void UpdateStatistics(PlayerStatistic ofMatch, bool isMatchOver) { }

    /// <summary>Called once for each multiplayer match that the local player has won.</summary>
    void AddMultiplayerWin() { }
}

/// <summary>
/// Watches how much computing time a match takes. The match calls these methods regularly, so that they can stop it by throwing an exception.
/// </summary>
public interface IBattleWatchdog
{
    /// <summary>Called at the start of each tick, including repeated ones.</summary>
    void OnTick() { }

    /// <summary>Called many times per tick, and also while the match is loading.</summary>
    void OnStep() { }
}
