using KX.Content;
using KX.Engine;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>A sound that is repeated while something lasts.</summary>
/// <param name="seconds">The range of seconds between two repetitions, which vary so that they don't sound like a clock.</param>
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
