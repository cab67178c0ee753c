using KX;
using KX.Content;
using VL2.Database.Camera;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Host;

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
