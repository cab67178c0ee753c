using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using Stage.Testing;
using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

public sealed class DefaultPageBackgroundTests
{
    private readonly Pictures pictures = GameContent.Load();
    private readonly Driver driver = new();

    /// <summary>A season can end while a page is open. Before the server has sent any season there must also be a land.</summary>
    [Fact]
    public void PagesUseTheLandscapeOfTheCurrentSeason()
    {
        Assert.Null(SocialUtils.player.challenges.GetBattlePass());
        WindowSystem.Show<Page>();
        driver.Settle();
        AssertGrass();
        BeginSeason(1);
        Assert.True(LookAtMeadow() is { Red: > 200, Blue: > 200 }, "There is no snow in January");
        BeginSeason(5);
        AssertGrass();

        void AssertGrass()
        {
            var meadow = LookAtMeadow();
            Assert.True(meadow.Green > meadow.Blue + 40, $"{meadow} is no grass");
        }
    }

    /// <summary>
    /// No frame may wait for the grass to be painted, also when the land's picture was removed from the cache for others. If the machine has no time
    /// for a frame, the grass can be first, but not every time.
    /// </summary>
    [Fact]
    public void APageDoesntWaitForItsGrass()
    {
        using var own = new Pictures(ContentFolder.Of("pictures"));
        _ = SocialUtils.player;
        WindowSystem.Show<Page>();
        foreach (var scale in new[] { 1, 0.9f }) // another scale makes all pictures invalid
        {
            driver.Resize(1280, 720, scale);
            driver.Settle();
            var grass = Look(); // a single picture waits for the grass
            AssertComes(() =>
            {
                own.Dispose(); // frees the cache
                return !LookLive().SequenceEqual(grass);
            }, "The page waits for its grass");
            AssertComes(() => LookLive().SequenceEqual(grass), "The grass never came");
        }

        byte[] LookLive()
        {
            driver.stage.Step(0.02f, realSeconds: 0.02);
            driver.stage.End();
            return Look();
        }

        byte[] Look()
        {
            using var picture = driver.Draw(own);
            return picture.Bytes;
        }

        static void AssertComes(Func<bool> what, string error) => Assert.True(SpinWait.SpinUntil(what, TimeSpan.FromSeconds(60)), error);
    }

    private static void BeginSeason(int number) => SocialUtils.player.challenges.SetInfo(new ChallengesTO
    {
        items = [new() { id = ChallengesTO.BattlePass, phase = (int)ChallengePhase.Active, seasonId = number }],
    });

    private SKColor LookAtMeadow()
    {
        using var picture = driver.Draw(pictures);
        return picture.GetPixel(640, 560);
    }

    private sealed class Page : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Page("");
    }
}
