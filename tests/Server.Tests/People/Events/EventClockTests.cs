using Server.Economy;
using Server.People;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests each event of the year, from the day before it begins until it has ended, with a player who fights at all times.</summary>
public sealed class EventClockTests
{
    private const long Minute = 60 * 1000;

    private readonly EconomyData economy = EconomyReader.Load();
    private readonly PlayerSimulation simulation;
    private long matches;

    public EventClockTests() => simulation = new PlayerSimulation(economy: economy);

    public static TheoryData<string> all
        => [.. EconomyReader.Load().events.Where(rules => !rules.forNewcomers).Select(rules => rules.name)];

    [Theory]
    [MemberData(nameof(all))]
    public void EventCountsBattlesStartedWhileItRanAndPaysTheRestOnce(string name)
    {
        var rules = Choose(name);
        Fight();
        var firstDay = Calendar.GetDay(simulation.now) + 1;
        simulation.now = Calendar.GetBegin(firstDay) + Minute; // this battle started before the event
        Fight();
        var done = CountDone(rules);
        if (rules.wheel == null) Assert.Equal(0, done); // quests count battles that end while they are active, like daily quests

        Fight(later: 5 * Minute);
        Assert.True(CountDone(rules) > done);
        done = CountDone(rules);
        simulation.now = Calendar.GetBegin(firstDay + rules.days) + Minute;
        Fight();
        Assert.True(CountDone(rules) > done);
        done = CountDone(rules);
        Fight(later: 5 * Minute);
        Assert.Equal(done, CountDone(rules));

        simulation.PassDays(EventOccurrence.DaysAfter);
        _ = simulation.profile;
        var balance = Write();
        _ = simulation.profile;
        Assert.Equal(balance, Write());
        simulation.Change(person =>
        {
            Assert.Empty(person.events);
            Assert.DoesNotContain(rules.number, person.eventTokens.Keys);
        });
    }

    /// <summary>Selects an event, and lets it begin on the second day.</summary>
    private Event Choose(string name)
    {
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        var rules = Array.Find(economy.events, rules => rules.name == name)!;
        (rules.weeks, rules.weekday, rules.fromMatches) = ([9], 2, 0);
        economy.events = [rules];
        return rules;
    }

    /// <summary>Wins the event's battle, and does everything that matches count.</summary>
    private void Fight(long later = 0)
    {
        simulation.now += later;
        var group = simulation.FindEvent(economy.events[0].number)?.ruleGroup;
        var next = group?.challenges![group.currentStep?.challengeIndex ?? 0].clientId ?? 0;
        simulation.Settle(new()
        {
            matchId = ++matches, matcher = (int)BattleType.Challenge, conditions = economy.events[0].number,
            startBattleTime = simulation.now - 4 * Minute,
            endBattleTime = simulation.now,
            specialParameters = JSON.Serialize(new BattleStartParameters { specialRules = [next] }),
            players =
            [
                new()
                {
                    userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = true,
                    values = [.. Enumerable.Repeat(1f, PlayerStatistic.KeysCount)],
                },
                new() { userInfo = new() { userId = -1 } },
            ],
        });
    }

    /// <summary>Counts all progress in the event.</summary>
    private int CountDone(Event rules)
    {
        var progress = Array.Find(simulation.profile.challenges!.items!, item => item.id == rules.number)!;
        var place = Array.Find(progress.challengeRace?.ladder ?? [], person => person.userId == simulation.player.id);
        var (won, quests) = (0, 0);
        simulation.Change(person =>
        {
            won = person.events.Sum(own => own.rulesWon.Count);
            quests = person.events.SelectMany(own => own.quests).Sum(quest => quest.GetProgress(economy.quests, person));
        });
        return progress.points + progress.tokens + (place?.progress ?? 0) + won + quests;
    }

    private string Write()
    {
        var text = "";
        simulation.Change(person => text = string.Join(", ", person.balance));
        return text;
    }
}
