using Server.Battles.Matchmaking;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class EmotionTests
{
    private readonly Life life = new();

    /// <summary>The number of emotions that can be won. Everyone starts with six others.</summary>
    private const int Winnable = 6;

    [Fact]
    public void EachNewOneIsWonOnceAndThenOnlyGoldIsLeft()
    {
        var gold = life[Currency.Gold];
        int[] won = [.. Enumerable.Range(0, Winnable).Select(_ => Assert.Single(Win().slots!).emotion!.id)];
        Assert.Equal([.. life.economy.start.emotions, .. won], life.profile.availableEmotions!);
        Assert.Equal(life.economy.start.emotions.Length + Winnable, life.profile.availableEmotions!.Distinct().Count());
        Assert.Equal(gold, life[Currency.Gold]);
        Assert.Null(Assert.Single(Win().slots!).emotion);
        Assert.Equal(gold + life.economy.worth.GetGold(new Emotions()), life[Currency.Gold]);
    }

    [Fact]
    public void HeroesShowOnlyWhatTheirPlayerHas()
    {
        var request = new SetEmotionTO { heroId = 1, slotId = 2, emotionId = 9 };
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Heroes.SetEmotion, request));
        life.Change(person => person.emotions.Add(9));
        life.player.Call(Calls.Heroes.SetEmotion, request);
        Assert.Equal([1, 2, 9, 4, 5, 6], life.profile.heroes![0].emotions!);
        request.slotId = 0; // quick players select it again before they see it in its first slot
        life.player.Call(Calls.Heroes.SetEmotion, request);
        Assert.Equal([9, 2, 1, 4, 5, 6], life.profile.heroes![0].emotions!);
        Assert.Equal([9, 2, 1, 4, 5, 6], FindInMatch());
        life.Change(person => person.heroes[0].emotions = new int[6]);
        Assert.Equal(life.economy.start.emotions, FindInMatch());

        int[] FindInMatch()
            => life.player.server.matches.ReadSeeker(life.player.id, new() { heroClientId = 1, exact = RulesHash.Current })!.user.hero.emotions;
    }

    /// <summary>Wins an emotion with the pass of the hero's first rank.</summary>
    private DropItemResponseTO Win()
    {
        life.Change(person =>
        {
            var hero = person.heroes[0];
            (hero.roadPoints, hero.passes, hero.passTaken) = (200, [1], []);
        });
        var request = new HeroTrophyRoadClaimRewardRequestTO { heroId = 1, rank = 1, stepIndex = [3], withPass = true };
        return life.player.Call(Calls.Leagues.TakeForHero, request).drops![0];
    }
}
