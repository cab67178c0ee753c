/*
 * Checks how the server accepts, composes and settles matches of different types, and which
 * requests it refuses. Player simulations share one server when built from an earlier one. The
 * tests turn a player's request into a seeker with ReadSeeker, where null means refusal, and pass
 * seekers to a composer. Two of them then play the match to its end and settle it before they read
 * history, gold or ratings. The helpers at the end write statistics directly, so a player's
 * experience is set without playing.
 */
using Server.Battles.Judging;
using Server.Battles.Matchmaking;
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

/// <summary>Tests all types of matches, from the player's choice to the rewards.</summary>
[Collection(nameof(NonParallelTests))]
public sealed class MatchTypeTests
{
    /// <summary>Each match keeps its rules, even if a client asks for an easier way to win.</summary>
    [Theory]
    [InlineData(1, BattleType.Rating, ModType.Conquest, 2)]
    [InlineData(2, BattleType.FFA1x1, ModType.Conquest, 2)]
    [InlineData(2, BattleType.Domination, ModType.Domination, 2)]
    [InlineData(1, BattleType.KingOfTheHill, ModType.KingOfTheHill, 2)]
    [InlineData(1, BattleType.FFA1x1x1x1, ModType.Conquest, 4)]
    [InlineData(2, BattleType.Unranked2x2, ModType.Conquest, 4)]
    [InlineData(2, BattleType.BattleRoyal, ModType.Conquest, 8)]
    public async Task EachMatchTypeKeepsItsRulesAndGivesItsRewards(int peopleCount, BattleType type, ModType winMode, int seats)
    {
        // The others are built from the first one and so live on its server. With a peopleCount of
        // 1 the range is empty and computer players take the remaining seats.
        var first = new PlayerSimulation();
        PlayerSimulation[] lives = [first, .. Enumerable.Range(1, peopleCount - 1).Select(_ => new PlayerSimulation(first))];
        foreach (var simulation in lives) Play(simulation, matches: 50); // unlocks everything
        // Read before the match, because the last assertion compares the new balance with this one
        // plus the reward.
        var gold = Array.ConvertAll(lives, simulation => simulation[Currency.Gold]);
        var server = first.player.server;
        // The same wish for conquest with two players goes out whatever the type. Domination must
        // still come out as domination, and BattleRoyal with 8 seats.
        var parameters = new Matching.Parameters { matcher = (int)type, winMode = ModType.Conquest, playersCount = 2, exact = RulesHash.Current };
        var composer = new MatchComposer(SeededMatch.records, server.economy, new(1));
        var match = composer.Compose([.. lives.Select(simulation => server.matches.ReadSeeker(simulation.player.id, parameters)!)]);
        Assert.Equal((type, winMode, seats), ((BattleType)match.matcher, match.winMode, match.players));

        var standing = await new LiveMatch(match).PlayToTheEnd();
        Assert.Contains(standing.sides, side => side.won);
        // One call with the first player's id settles the match for everybody; the loop below
        // finds a history record for the second person, too.
        await new MatchSettlement(server, match).Settle(first.player.id, standing);
        foreach (var (i, simulation) in lives.Index())
        {
            // Assert.Single also proves that settling wrote one record per person, not two.
            var ownResult = Assert.Single(server.history.Of(simulation.player.id).GetBlocking()).players!
                .Single(player => player.userInfo!.userId == simulation.player.id);
            // The sides stand in the order of connectedPlayers, so a player's index there finds
            // the side.
            Assert.Equal(standing.sides[Array.FindIndex(match.connectedPlayers, player => player.user.id == simulation.player.id)].won,
                ownResult.win);
            // The balance must grow by exactly the gold in the record. Hero score above zero is
            // expected from a rated victory; a rated defeat or a won duel must not show any.
            Assert.Equal((gold[i] + ownResult.gold, ownResult.win && type == BattleType.Rating),
                (simulation[Currency.Gold], ownResult.heroScore > 0));
        }
    }

    /// <summary>A player who has chosen "Surprise me" is told that the match is rated, one who has chosen a duel isn't.</summary>
    [Fact]
    public async Task SurpriseMatchIsRatedWhateverItsType()
    {
        var (ann, matchmakingQueue) = (new PlayerSimulation(), new MatchmakingQueue());
        var bob = new PlayerSimulation(ann);
        foreach (var (simulation, type) in new[] { (ann, BattleType.Rating), (bob, BattleType.FFA1x1) })
        {
            // Both start from the same known rating, so any change after the match is visible.
            simulation.Change(person => person.heroes[0].eloRating = 100);
            matchmakingQueue.Add(ann.player.server.matches.ReadSeeker(simulation.player.id, CreateParameters(type))!);
        }
        var server = ann.player.server;
        // Single fails unless the queue forms exactly one group, which shows that a rated seeker
        // and a duel seeker are put together.
        var match = new MatchComposer(SeededMatch.records, server.economy,
            new(1)).Compose(matchmakingQueue.TakeReadyGroups(server.matches.now, canOthersCome: true).Single());
        // The concrete type wins over the open choice: the match itself is a duel, and Ann's
        // rating changes below although its type isn't Rating.
        Assert.Equal((int)BattleType.FFA1x1, match.matcher);
        await new MatchSettlement(server, match).Settle(ann.player.id, await new LiveMatch(match).PlayToTheEnd());
        Assert.NotEqual(100, ann.profile.heroes![0].eloRating);
        Assert.Equal(100, bob.profile.heroes![0].eloRating);
    }

    /// <summary>A client can ask for types that aren't open yet, and the server refuses them.</summary>
    [Theory]
    [InlineData(BattleType.Rating, null)]
    [InlineData(BattleType.FFA1x1, null)]
    [InlineData(BattleType.KingOfTheHill, FeatureId.KingOfTheHill)]
    [InlineData(BattleType.Domination, FeatureId.Domination)]
    [InlineData(BattleType.FFA1x1x1x1, FeatureId.FourPlayers)]
    [InlineData(BattleType.BattleRoyal, FeatureId.FourPlayers)]
    public void LockedTypesOfMatchesAreRefused(BattleType type, FeatureId? feature)
    {
        var simulation = new PlayerSimulation();
        var features = simulation.player.server.economy.start.features;
        // Zero for types without a feature, so they must be accepted from the first match on.
        // Single throws if the economy has no line for the feature, or two.
        var opensAfter = feature == null ? 0 : features.Single(line => line.name == feature).matches;
        // Runs up to and including the highest threshold, so each feature is checked on both sides
        // of its limit: with a threshold of 5, for example, 4 matches must give null and 5 a
        // seeker.
        for (var matches = 0; matches <= features.Max(line => line.matches); matches++)
        {
            Play(simulation, matches);
            Assert.Equal(matches >= opensAfter, simulation.player.server.matches.ReadSeeker(simulation.player.id, CreateParameters(type)) != null);
        }
    }

    /// <summary>Nobody else would look for this type of match, so two friends could always meet there.</summary>
    [Theory]
    [InlineData(BattleType.Custom)]
    [InlineData(BattleType.Unranked)]
    [InlineData(BattleType.Campaign)]
    public void UnselectableTypesOfMatchesAreRefused(BattleType type)
    {
        var simulation = new PlayerSimulation();
        // With everything unlocked, a refusal can't come from a feature that is still closed.
        Play(simulation, matches: 50);
        Assert.Null(simulation.player.server.matches.ReadSeeker(simulation.player.id, CreateParameters(type)));
    }

    /// <summary>
    /// Against other people beginners have all cards, too. And players who have learned everything can't use empty slots to weaken computer players.
    /// </summary>
    [Theory]
    [InlineData(1, 9, "-xx--")]
    [InlineData(1, 10, "xxxxx")]
    [InlineData(2, 9, "xxxxx")]
    public void BeginnersHaveFewerCardsOnlyAgainstComputerPlayers(int peopleCount, int victories, string cards)
    {
        var simulation = new PlayerSimulation();
        // Games and wins are equal, so the player has no defeats. The data rows put the limit
        // between 9 and 10 victories.
        simulation.Change(person => person.statistic.total.groups[MatchGroup.All] = new() { games = victories, wins = victories });
        var parameters = CreateParameters(BattleType.Rating);
        // Asks for empty slots 0, 3 and 4, which gives "-xx--" for a beginner. Slot 99 doesn't
        // exist and must do no harm.
        parameters.emptySlots = [0, 3, 4, 99];
        var learner = simulation.player.server.matches.ReadSeeker(simulation.player.id, parameters)!;
        // The second seeker is a copy with another id and no wish for empty slots. The slice below
        // takes one or both.
        MatchSeeker[] all = [learner, learner with { user = learner.user with { id = 2 }, emptySlots = [] }];
        var match = simulation.player.server.matches.composer.Compose(all[..peopleCount]);
        // The talent is appended after the skills and so is the last character. The pattern must
        // hold for the computer player as well, not just for the person who asked.
        Assert.All(match.connectedPlayers, player => Assert.Equal(cards, string.Concat(
            player.user.hero.skills!.Append(player.user.hero.talent).Select(card => card.clientId > 0 ? 'x' : '-'))));
    }

    /// <summary>Otherwise players who always choose the same type would only see its first map.</summary>
    [Theory]
    [InlineData(BattleType.Rating, 1)]
    [InlineData(BattleType.FFA1x1, 1)]
    [InlineData(BattleType.Campaign, 0)]
    public void OnlineMatchAdvancesToTheNextMap(BattleType type, int matchesPlayed)
    {
        var simulation = new PlayerSimulation();
        simulation.Play(type: type);
        // The question is asked for a duel whatever was played, so a rated match must advance the
        // duel's counter, too. A campaign match leaves it at 0.
        Assert.Equal(matchesPlayed,
            simulation.player.server.matches.ReadSeeker(simulation.player.id, CreateParameters(BattleType.FFA1x1))!.matchesPlayed);
    }

    /// <summary>
    /// The current rules hash is sent along, so that the type decides the outcome in these tests.
    /// </summary>
    private static Matching.Parameters CreateParameters(BattleType type) => new() { matcher = (int)type, exact = RulesHash.Current };

    /// <summary>
    /// Replaces the whole entry: wins fall back to zero and earlier counts are lost, so calls don't
    /// add up.
    /// </summary>
    private static void Play(PlayerSimulation simulation, int matches)
        => simulation.Change(person => person.statistic.total.groups[MatchGroup.All] = new() { games = matches });
}
