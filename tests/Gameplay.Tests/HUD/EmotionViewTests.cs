using KX.Content;
using Stage.Sounds;
using Stage.Testing;
using VL2.Database;
using VL2.Gameplay.HUD;

namespace Gameplay.Tests.HUD;

public sealed class EmotionViewTests : IDisposable
{
    private static readonly EmotionInfo joy = new() { motion = EmotionMotion.Hop, audioOnUse = "joy" };
    private static readonly EmotionInfo grief = new() { motion = EmotionMotion.Sob, audioOnUse = "grief" };

    private readonly Driver driver = new();
    private readonly EmotionView view;
    private readonly List<string> told = [];

    public EmotionViewTests()
    {
        Sound.Played += RecordSound;
        view = driver.stage.root.Add(new EmotionView());
    }

    public void Dispose() => Sound.Played -= RecordSound;

    private void RecordSound(SoundId sound, SoundPlace soundPlace) => told.Add(sound.ToString());

    [Fact]
    public void CallbackRunsOnceWhenEmotionEnds()
    {
        view.Play(joy, () => told.Add("over"), playSounds: true);
        driver.Run(1.4f);
        Assert.Equal(["joy"], told);
        driver.Run(5);
        Assert.Equal(["joy", "over"], told);
    }

    [Fact]
    public void TheNextEmotionTakesThePlaceOfTheLast()
    {
        view.Play(joy, () => told.Add("joy is over"), playSounds: false);
        driver.Run(0.5f);
        view.Play(grief, () => told.Add("grief is over"), playSounds: true);
        Assert.Equal(["grief"], told);
        driver.Run(5);
        Assert.Equal(["grief", "grief is over"], told);
    }

    [Fact]
    public void EndlessEmotionPlaysItsSoundOnce()
    {
        view.Play(grief, playSounds: true);
        driver.Run(10);
        Assert.Equal(["grief"], told);
    }
}
