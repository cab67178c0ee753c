using KX.Content;
using Stage.Sounds;
using Tools.Loudness;

namespace Content.Tests;

public class LoudnessCommandTests
{
    [Theory]
    [InlineData("music/defeat", true)]
    [InlineData("music/meadow", false)]
    public void FanfaresAreMeasuredAsLoudAsEffects(string piece, bool isFanfare)
    {
        var played = new List<SoundId>();
        Sound.Played += (sound, _) => played.Add(sound);
        Sound.music = default;

        LoudnessCommand.Play(piece);

        Assert.Equal(isFanfare, played.Contains(piece));
        Assert.Equal(!isFanfare, Sound.music == piece);
    }
}
