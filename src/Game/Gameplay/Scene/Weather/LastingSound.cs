using KX.Content;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Is heard as long as something lasts: it sounds anew before it has quite died away.</summary>
internal sealed class LastingSound(Battle battle, SoundId sound, float seconds)
{
    private float left;

    public void Update(bool isHeard, float elapsed)
    {
        if (battle.status != Battle.Status.Started) return;
        left -= elapsed;
        if (!isHeard || left > 0) return;
        AudioManager.Play(sound);
        left = seconds;
    }
}
