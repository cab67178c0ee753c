/*
 * Plays a match from the list of maps to its result and collects the names of the sounds played on
 * the way. Sound.Played is static, so Dispose has to remove the handler, or it would go on
 * recording during other tests.
 */
using Game.Tests;
using KX.Content;
using KX.Engine;
using Stage.Sounds;
using Stage.Testing;
using Stage.Windows;
using VL2.Matches;

namespace Gameplay.Tests;

public sealed class MatchSoundTests : IDisposable
{
    private readonly Driver driver = new();
    private readonly List<string> heard = [];

    public MatchSoundTests() => Sound.Played += RecordSound;

    public void Dispose() => Sound.Played -= RecordSound;

    [Fact]
    public void MatchHasMusicFromStartToResult()
    {
        WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(GameContent.Load()));
        driver.Click(WindowSystem.Current!.FindAllInChildren<MapCard>().ElementAt(2)); // the first one after the cards for new maps
        driver.Click("Play");
        driver.Run(10);
        Assert.Equal("music/meadow", Sound.music);
        WindowSystem.Find<GameplayScreen>()!.gameplay.actor!.Surrender();
        driver.Run(5);
        // The meadow music shows up only in Sound.music and not among the played sounds, so the
        // defeat is the single entry that starts with music/.
        Assert.Equal("music/defeat", Assert.Single(heard, sound => sound.StartsWith("music/")));
        Assert.Equal("music/meadow", Sound.music); // the calm version, while the results are shown
        Assert.Equal(0, Sound.tension);
        Assert.All(heard, sound => Assert.True(File.Exists(ContentFolder.Of($"sounds/{sound}.json")), sound));
    }

    private void RecordSound(SoundId sound, SoundPlace soundPlace) => heard.Add(sound.ToString());
}
