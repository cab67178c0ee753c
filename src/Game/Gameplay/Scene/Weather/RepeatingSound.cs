using KX.Content;
using KX.Engine;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>A sound that is repeated every few seconds, such as that of rain or gusts of wind.</summary>
/// <param name="seconds">The minimum and maximum number of seconds from one repetition to the next.</param>
internal sealed class RepeatingSound(Battle battle, SoundId sound, (float least, float most) seconds)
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
