using KX;
using KX.Content;
using VL2.Database.Camera;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Host;

/// <summary>All that a match knows of the world around it. Without any of it a match runs just the same.</summary>
public sealed class BattleHost
{
    internal static readonly Nothing nobody = new();

    public IBattleClock clock = new ManualClock();
    public IBattleView view = nobody;
    public IMatchServer server = nobody;
    public IBattleProfile profile = nobody;
    public IWorkWatch work = nobody;

    /// <summary>Makes the modules that show a match or bring orders into it. A slot may stay empty.</summary>
    public Func<ModuleSlot, Battle, ModuleBase?> createModule = (_, _) => null;

    /// <summary>
    /// Whether a frame that has played so many ticks can play one more. Whoever shows a match may have to answer its player before it has played
    /// all that are due.
    /// </summary>
    public Func<int, bool> hasTimeAfter = _ => true;

    internal sealed class Nothing : IBattleView, IMatchServer, IBattleProfile, IWorkWatch;
}

/// <summary>The places among the modules of a match for those that the simulation doesn't need, in the order of their calls.</summary>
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

/// <summary>The time by which a match runs, in milliseconds. All clients of a match share it.</summary>
public interface IBattleClock
{
    long now { get; }
}

/// <summary>A clock that stands still until somebody moves it.</summary>
public sealed class ManualClock : IBattleClock
{
    public long now { get; set; }
}

/// <summary>
/// Hears what happens in a match at one moment and can't be read from its state afterwards: sounds, shots, deaths. It never
/// answers, so a match goes on in the same way whoever watches. When ticks are repeated, it hears only what is new.
/// </summary>
public interface IBattleView
{
    /// <param name="player">Whose sound it is; none for one that concerns everybody.</param>
    /// <param name="position">Where on the map others hear it too. Without it only the player does.</param>
    void PlaySound(SoundId sound, Player? player, Vector2? position = null) { }

    /// <summary>Units die within a building.</summary>
    /// <param name="attacker">Whose soldiers have come; none when it is struck from afar.</param>
    void OnPointAttacked(PointInfo point, Player? attacker = null) { }

    /// <summary>Somebody has captured a building.</summary>
    void OnPointCaught(PointInfo point, Player oldOwner, Player newOwner) { }

    /// <summary>The soul of somebody who has died in a building rises to the sky.</summary>
    void OnSoulReleased(Player unitOwner, Vector2 position) { }

    void OnUnitShot(Unit unit, Unit target) { }

    /// <summary>A unit has fallen on its way, and its soul rises to the sky.</summary>
    void OnUnitKilled(Unit unit, SoulEffect effect) { }

    /// <summary>A skill takes hold with such force that one feels it.</summary>
    void ShakeCamera(CameraShakeInfo shake, Vector2 position) { }

    /// <summary>This machine is back in a match that it had lost.</summary>
    void OnReconnected() { }
}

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

/// <summary>The people at this machine.</summary>
public interface IBattleProfile
{
    bool IsLocalUser(long userId) => false;

    /// <summary>Tells what the person here has done in this match so far, again and again with higher counts.</summary>
    void UpdateStatistics(PlayerStatistic ofMatch, bool isMatchOver) { }

    /// <summary>Tells once for each match against others that the person here has won it.</summary>
    void AddMultiplayerWin() { }
}

/// <summary>
/// Looks after how much work a match makes. Nobody can stop a tick from outside. So the match tells of its work again and again, and whoever has seen
/// enough ends it there by an exception.
/// </summary>
public interface IWorkWatch
{
    /// <summary>A tick begins, also one that is repeated.</summary>
    void OnTick() { }

    /// <summary>One of the many parts of a tick, or of the loading, is done.</summary>
    void OnStep() { }
}
