using KX.Content;
using Stage.Particles;
using Stage.Sounds;
using VL2.Gameplay;
using VL2.Managers;
using static VL2.Gameplay.GenericMoraleChangeSource;

namespace Gameplay.Tests.HUD;

public sealed class MoraleTipsTests
{
    private readonly PlayedMatch match = new();

    public MoraleTipsTests() => UsersManager.instance.settings.drawTipsMorale = true;

    [Fact]
    public void StarAppearsWhereMoraleLevelWasWonOrLost()
    {
        Change(2.1f, match.points[4]);
        Assert.Equal((1, 0), stars);
        Change(2.6f, match.points[4]); // still the same level
        Assert.Equal((1, 0), stars);
        Change(1.2f, match.points[4]);
        Assert.Equal((1, 1), stars);
        Change(0.8f, Cooldown); // morale that falls over time is still an effect of that loss
        Assert.Equal((1, 2), stars);
        Change(3, Generic); // this change has no place on the map
        Assert.Equal((1, 2), stars);
    }

    /// <summary>Late commands roll a match back and forward again within one frame, and that reports each change again.</summary>
    [Fact]
    public void OnlyMoraleChangeAtEndOfFrameIsShown()
    {
        match.me.morale.SetMoraleLevel(2, match.points[4]);
        match.me.morale.SetMoraleLevel(0, match.points[4]);
        Change(0, match.points[4]);
        Assert.Equal((0, 0), stars);
        match.me.morale.SetMoraleLevel(2, match.points[4]);
        match.me.morale.SetMoraleLevel(0, match.points[4]);
        Change(2, match.points[4]);
        Assert.Equal((1, 0), stars);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(200, 0)] // more than three seconds pass in one frame
    public void MoraleChangesDuringCatchUpAreNotShown(float pace, int told)
    {
        var heard = 0;
        Sound.Played += CountSound;
        match.battle.clock.timeScale = pace;
        match.me.morale.SetMoraleLevel(1.5f, match.points[4]);
        match.driver.Run();
        match.battle.clock.timeScale = 1;
        match.driver.Run(0.5f);
        Sound.Played -= CountSound;
        Assert.Equal((told, 0), stars);
        Assert.Equal(told, heard);

        void CountSound(SoundId sound, SoundPlace place) => heard += sound == "morale/star" ? 1 : 0;
    }

    [Fact]
    public void MoraleTipsCanBeDisabled()
    {
        UsersManager.instance.settings.drawTipsMorale = false;
        Change(2, match.points[4]);
        Assert.Equal((0, 0), stars);
    }

    private (int won, int lost) stars => (Count("morale/won"), Count("morale/lost"));

    private int Count(string picture)
        => match.gameplay.FindAllInChildren<Emitter>().Where(emitter => emitter.spray.picture == picture).Sum(emitter => emitter.Count);

    private void Change(float level, IMoraleChangeSource source)
    {
        match.me.morale.SetMoraleLevel(level, source);
        match.driver.Run(0.1f);
    }
}
