using KX.Content;
using KX.Engine;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Is heard as long as something lasts: it sounds anew again and again.</summary>
/// <param name="seconds">Seconds after which the sound begins anew: always another number, or one would hear a clock.</param>
internal sealed class LastingSound(Battle battle, SoundId sound, (float least, float most) seconds)
{
    private float left;

    public void Update(bool isHeard, float elapsed)
    {
        if (battle.status != Battle.Status.Started) return;
        left -= elapsed;
        if (!isHeard || left > 0) return;
        AudioManager.Play(sound);
        left = GlobalRandom.Range(seconds.least, seconds.most);
    }
}
