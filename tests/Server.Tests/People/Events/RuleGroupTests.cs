using Server.Battles.Matchmaking;
using Server.Economy;
using Server.People;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.Tests.People;

/// <summary>An event whose battle has two sets of rules, one after the other. It begins on the first day of the test and lasts five days.</summary>
public sealed class RuleGroupTests
{
    private const int Number = 900;

    private readonly PlayerSimulation simulation;
    private long matches;

    public RuleGroupTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9], days = 5, battle = new(),
                ruleGroup = new()
                {
                    name = "topsy-turvy", reward = [new Gems { count = 100 }],
                    challenges = [new() { rules = "drums", reward = [new Gems { count = 1 }] },
                        new() { rules = "wings", reward = [new Gems { count = 10 }] }],
                },
            },
        ];
        simulation = new PlayerSimulation(economy: economy);
        _ = simulation.profile; // the first profile request gives the player heroes
    }

    private RuleGroup rules => simulation.economy.events[0].ruleGroup!;

    private ChallengeGroupItem group => simulation.FindEvent(Number)!.ruleGroup!;

    private int next => group.currentStep?.challengeIndex ?? -1;

    [Fact]
    public void VictoriesUnlockTheNextRulesAndTheLastClaimAddsTheBonus()
    {
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(0));
        Fight(won: false);
        Assert.Equal(0, next);
        Fight();
        Assert.Equal(1, next);
        Fight(place: 0); // the same rules once more
        Assert.Equal(1, next);
        Fight();
        Assert.Equal(-1, next);

        var gems = simulation[Currency.Gems];
        Assert.Single(Take(1).drops!);
        Assert.Equal(gems + 10, simulation[Currency.Gems]);
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(1));
        Assert.Equal(2, Take(0).drops!.Length);
        Assert.Equal(gems + 111, simulation[Currency.Gems]);
        foreach (var place in (int[])[-1, 2]) Assert.Equal(ErrorCode.NOT_FOUND, Refuse(place));
        simulation.PassDays(8);
        Assert.Equal(gems + 111, simulation[Currency.Gems]);
    }

    [Fact]
    public void UnclaimedRuleRewardsArePaidAfterTheEvent()
    {
        Fight();
        Fight();
        Take(0);
        var (gems, phases) = (simulation[Currency.Gems], new List<byte>());
        for (var day = 0; day < 7; day++, simulation.PassDays(1)) phases.Add(group.phase);
        Assert.Equal([1, 1, 1, 1, 1, 2, 2], phases);
        Assert.Equal(gems + 110, simulation[Currency.Gems]);
    }

    /// <summary>The match uses the next rules that the player has to win with. Players who need different rules don't meet.</summary>
    [Fact]
    public void MatchUsesTheNextRulesOfThePlayer()
    {
        var first = Describe();
        Fight();
        var second = Describe();
        Assert.NotEqual(first.criteria, second.criteria);
        Assert.Equal(["rules/upside-down/drums", "rules/upside-down/wings"], new[] { first, second }.Select(seeker =>
        {
            var match = new MatchComposer(SeededMatch.records, simulation.economy, new(1)).Compose([seeker]);
            return SeededMatch.records.Create(match, match.CreateParameters()).FindSpecialRules().Single().name;
        }));
    }

    /// <summary>A player without any of these heroes can choose freely.</summary>
    [Theory]
    [InlineData(new[] { 2 }, 2)]
    [InlineData(new[] { 8 }, 1)]
    public void RulesCanRequireCertainHeroesAndAMap(int[] heroes, int leader)
    {
        const int Isles = 6;
        (rules.challenges[0].heroes, rules.challenges[0].map) = (heroes, Isles);
        var seeker = Describe();
        var match = new MatchComposer(SeededMatch.records, simulation.economy, new(1)).Compose([seeker]);
        Assert.Equal((leader, Isles), (seeker.user.hero.clientId, match.mapId));
        Assert.Equal(leader == 1 ? [] : heroes, group.challenges![0].allowedHeroes);
        Fight();
        Assert.Equal((1, 0), (Describe().user.hero.clientId, Describe().criteria.mapId));
    }

    [Fact]
    public void RulesCanRequireAWinMode()
    {
        rules.challenges[0].mode = ModType.Domination;
        Assert.Equal(ModType.Domination, new MatchComposer(SeededMatch.records, simulation.economy, new(1)).Compose([Describe()]).winMode);
        Fight();
        Assert.True(Describe().criteria.winMode.HasFlag(ModType.Conquest));
    }

    /// <summary>The same rules can appear twice, to be won in another way or with another hero.</summary>
    [Fact]
    public void SameRulesCanBeInAGroupTwice()
    {
        rules.challenges[1].rules = rules.challenges[0].rules;
        Fight();
        Assert.Equal(1, next);
        Fight();
        Assert.Equal(-1, next);
    }

    [Fact]
    public void RulesCanNeedSeveralVictoriesWithARewardForEach()
    {
        rules.challenges[0].further = [[new Gems { count = 2 }], [new Gems { count = 3 }]];
        Fight();
        Fight();
        Assert.Equal((0, 2), (next, group.currentStep!.index));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(0, step: 2));
        Fight();
        Assert.Equal((1, 0), (next, group.currentStep!.index));
        Fight();
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse(0, step: 3));

        var gems = simulation[Currency.Gems];
        Take(0, step: 1);
        Assert.Equal(gems + 2, simulation[Currency.Gems]);
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(0, step: 1));
        simulation.PassDays(8);
        Assert.Equal(gems + 116, simulation[Currency.Gems]);
    }

    /// <summary>The server's owner can shorten the list while players are on their way. They must still be able to finish.</summary>
    [Fact]
    public void RewardsOfAShortenedListOfRulesAreStillGiven()
    {
        rules.challenges[0].further = [[new Gems { count = 2 }]];
        for (var i = 0; i < 3; i++) Fight();
        Take(0, step: 1);
        var gems = simulation[Currency.Gems];
        (rules.challenges, rules.challenges[0].further) = (rules.challenges[..1], []);
        simulation.PassDays(8);
        Assert.Equal(gems + 101, simulation[Currency.Gems]);
    }

    [Fact]
    public void EachLifeThatIsLeftAtTheEndIsWorthGold()
    {
        (rules.lives, rules.lifeGold) = (3, 7);
        Fight();
        Fight(won: false);
        Assert.Equal((2, 3), (group.lifes, group.lifesMax));
        Fight();
        Fight(won: false, place: 0); // there is nothing left to lose
        Assert.Equal(2, group.lifes);
        Take(0);
        var gold = simulation[Currency.Gold];
        Take(1);
        Assert.Equal(gold + 14, simulation[Currency.Gold]);
    }

    /// <summary>Otherwise players could leave one battle after the other until they get a weak opponent.</summary>
    [Theory]
    [InlineData(DefeatStatus.Surrender, DefeatStatus.None, 2)]
    [InlineData(DefeatStatus.Lose, DefeatStatus.Surrender, 3)]
    public void GivingUpAtOnceCostsALife(DefeatStatus own, DefeatStatus partner, int left)
    {
        rules.lives = 3;
        simulation.Settle(new()
        {
            matchId = 1, matcher = (int)BattleType.Challenge, conditions = Number, startBattleTime = simulation.now - 5000,
            endBattleTime = simulation.now,
            players = [new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, status = (int)own },
                new() { userInfo = new() { userId = 7 }, heroClientId = 2, status = (int)partner },
                new() { userInfo = new() { userId = -1 }, heroClientId = 2, win = true }],
        });
        Assert.Equal(left, group.lifes);
    }

    private MatchSeeker Describe()
        => simulation.player.server.matches.ReadSeeker(simulation.player.id,
            new() { matcher = (int)BattleType.Challenge, conditions = Number, heroClientId = 1, exact = RulesHash.Current })!;

    private void Fight(bool won = true, int? place = null) => simulation.Settle(new()
    {
        matchId = ++matches, matcher = (int)BattleType.Challenge, conditions = Number, startBattleTime = simulation.now - 240_000,
        endBattleTime = simulation.now,
        specialParameters = JSON.Serialize(new BattleStartParameters { specialRules = [group.challenges![place ?? next].clientId] }),
        players = [new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = won },
            new() { userInfo = new() { userId = -1 }, heroClientId = 2, win = !won }],
    });

    private CustomRulesTakeRewardResponseTO Take(int place, int step = 0) => simulation.player.Call(Calls.Events.TakeFromRules, Ask(place, step));

    private ErrorCode Refuse(int place, int step = 0) => simulation.player.Fail(Calls.Events.TakeFromRules, Ask(place, step));

    private CustomRulesTakeRewardTO Ask(int place, int step) => new() { id = group.id, index = place, dropIndex = step };
}
