using Server.Battles.Matchmaking;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class EmotionTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>The number of emotions that can be won. Everyone starts with six others.</summary>
    private const int Winnable = 6;

    [Fact]
    public void EachEmotionIsWonOnceAndThenReplacedByGold()
    {
        var gold = simulation[Currency.Gold];
        int[] won = [.. Enumerable.Range(0, Winnable).Select(_ => Assert.Single(Win().slots!).emotion!.id)];
        Assert.Equal([.. simulation.economy.start.emotions, .. won], simulation.profile.availableEmotions!);
        Assert.Equal(simulation.economy.start.emotions.Length + Winnable, simulation.profile.availableEmotions!.Distinct().Count());
        Assert.Equal(gold, simulation[Currency.Gold]);
        Assert.Null(Assert.Single(Win().slots!).emotion);
        Assert.Equal(gold + simulation.economy.worth.GetGold(new Emotions()), simulation[Currency.Gold]);
    }

    [Fact]
    public void HeroesUseOnlyOwnedEmotions()
    {
        var request = new SetEmotionTO { heroId = 1, slotId = 2, emotionId = 9 };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Heroes.SetEmotion, request));
        simulation.Change(person => person.emotions.Add(9));
        simulation.player.Call(Calls.Heroes.SetEmotion, request);
        Assert.Equal([1, 2, 9, 4, 5, 6], simulation.profile.heroes![0].emotions!);
        request.slotId = 0; // quick players select it again before they see it in its first slot
        simulation.player.Call(Calls.Heroes.SetEmotion, request);
        Assert.Equal([9, 2, 1, 4, 5, 6], simulation.profile.heroes![0].emotions!);
        Assert.Equal([9, 2, 1, 4, 5, 6], FindInMatch());
        simulation.Change(person => person.heroes[0].emotions = new int[6]);
        Assert.Equal(simulation.economy.start.emotions, FindInMatch());

        int[] FindInMatch()
            => simulation.player.server.matches.ReadSeeker(simulation.player.id,
            new() { heroClientId = 1, exact = RulesHash.Current })!.user.hero.emotions;
    }

    /// <summary>Wins an emotion with the pass of the hero's first rank.</summary>
    private DropItemResponseTO Win()
    {
        simulation.Change(person =>
        {
            var hero = person.heroes[0];
            (hero.roadPoints, hero.passes, hero.passTaken) = (200, [1], []);
        });
        var request = new HeroTrophyRoadClaimRewardRequestTO { heroId = 1, rank = 1, stepIndex = [3], withPass = true };
        return simulation.player.Call(Calls.Leagues.TakeForHero, request).drops![0];
    }
}
