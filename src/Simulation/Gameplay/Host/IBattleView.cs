using KX;
using KX.Content;

namespace VL2.Gameplay.Host;

/// <summary>
/// Hears what happens in a match at one moment and can't be read from its state afterwards: sounds, shots, deaths. It never
/// answers, so a match goes on in the same way whoever watches. A repeated tick tells it nothing again.
/// </summary>
public interface IBattleView
{
    /// <param name="player">Whose sound it is; others may hear it more quietly or not at all.</param>
    void PlaySound(SoundId sound, Player? player, Vector2? position = null) { }
}
