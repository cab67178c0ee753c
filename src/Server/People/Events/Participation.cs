using Server.Economy;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>What people do in events.</summary>
internal static class Participation
{
    /// <inheritdoc cref="GetEvents(Person, EconomyData, int)"/>
    public static IEnumerable<EventDays> GetEvents(this Turn turn) => turn.person.GetEvents(turn.economy, turn.person.today.number);

    /// <summary>All events that somebody can see on a day. Newcomers see only their own.</summary>
    public static IEnumerable<EventDays> GetEvents(this Person person, EconomyData economy, int day)
        => EventDays.GetOwn(economy, person.firstMatch, day).Concat(person.HasOpened(economy, FeatureId.Events) ? EventDays.GetAll(economy, day) : [])
            .Where(days => days.rules.fromMatches <= person.CountMatches());

    /// <summary>The one with that number which runs today, or whose last rewards can still be taken.</summary>
    public static EventDays? FindEvent(this Turn turn, int number)
        => turn.GetEvents().FirstOrDefault(days => days.rules.number == number && days.GetPhase(turn.person.today.number) != ChallengePhase.Soon);

    public static EventProgress GetProgress(this Person person, EventDays days)
    {
        var progress = person.FindProgress(days);
        if (progress == null) person.events.Add(progress = new() { number = days.rules.number, firstDay = days.firstDay });
        return progress;
    }

    /// <summary>For those who only look: it changes nothing in their document.</summary>
    public static EventProgress ReadProgress(this Person person, EventDays days) => person.FindProgress(days) ?? new();

    /// <summary>A match brings points for all events that count such matches. Quests of those that are over don't count it.</summary>
    public static void AddMatch(this Turn turn, HistoryItem match, HistoryItem.Player own, Loot loot)
    {
        var day = Calendar.GetDay(match.startBattleTime); // an event can end meanwhile
        foreach (var quest in turn.GetEvents().Where(days => days.GetPhase(day) == ChallengePhase.Finished).SelectMany(days => turn.person.ReadProgress(days).quests))
            quest.end ??= quest.Count(turn.economy.quests, turn.person);
        if (turn.person.CountMatches() == 0) turn.person.firstMatch = day;
        foreach (var days in turn.GetEvents().Where(days => days.GetPhase(day) == ChallengePhase.Active))
        {
            var points = CountPoints(days.rules.matches) + (days.rules.number == match.conditions ? CountPoints(days.rules.battle?.points) : 0);
            points += turn.Compete(days, match, own, points);
            if (days.rules.trials != null) points += new TrialVisit(turn, days).TakePoints(own.heroClientId);
            if (days.rules.boosters != null) new BoosterBasket(turn.economy, days.rules, turn.person.GetProgress(days)).Fill(points, loot);
            if (points > 0) loot.Add(new EventPoints { id = days.rules.number, count = points });
            if (days.rules.ruleGroup != null) new RuleTour(turn, days).AddMatch(match, own);
            if (own.win && days.rules.matches is { tokens: > 0 and var tokens }) loot.Add(new EventTokens { id = days.rules.number, count = tokens });

            int CountPoints(MatchPoints? rules)
            {
                if (rules == null || (rules.kind ?? (BattleType)match.matcher) != (BattleType)match.matcher) return 0;
                var isNewWinner = own.win && rules.newWinner > 0 && turn.person.GetProgress(days).winners.Add(own.heroClientId);
                return (own.win ? rules.win : rules.defeat) + (isNewWinner ? rules.newWinner : 0) + CountDeeds(rules, own);
            }
        }
    }

    /// <summary>Somebody has won or lost a battle, also by leaving it. If it belongs to the trials of an event, the hero has one less there.</summary>
    public static void CountTrial(this Turn turn, HistoryItem match, HistoryItem.Player own)
    {
        var day = Calendar.GetDay(match.startBattleTime);
        var trials = turn.GetEvents().FirstOrDefault(days => days.rules.trials != null && days.rules.number == match.conditions && days.GetPhase(day) == ChallengePhase.Active);
        if (trials != null) new TrialVisit(turn, trials).Count(own.heroClientId, own.win);
    }

    /// <summary>Takes tokens of an event, or refuses when there aren't enough.</summary>
    public static void PayTokens(this Turn turn, int number, int count)
    {
        var left = turn.person.eventTokens.GetValueOrDefault(number) - count;
        if (left < 0) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {count} tokens of the event");
        if (count > 0) turn.person.eventTokens[number] = left;
    }

    private static int CountDeeds(MatchPoints rules, HistoryItem.Player own)
        => (int)rules.counts.Select(key => own.values?.ElementAtOrDefault((int)key) ?? 0).Where(float.IsFinite).Sum();

    /// <summary>Whether its battle goes on, and they have enough tokens for one. In trials the hero must have battles left.</summary>
    public static bool CanPlayBattle(this Turn turn, int number, int hero)
        => turn.FindEvent(number) is { rules.battle: { needs: null } battle } days && days.GetPhase(turn.person.today.number) == ChallengePhase.Active
            && turn.person.eventTokens.GetValueOrDefault(number) >= battle.tokens
            && (days.rules.trials == null || new TrialVisit(turn, days).CanFight(hero));

    /// <summary>The rules of their next battle there; 0 if all have the same.</summary>
    public static int FindNextRules(this Turn turn, int number) => turn.FindEvent(number) switch
    {
        { rules.ruleGroup: not null } days => new RuleTour(turn, days).nextRules,
        { rules.tournament.rules: { Length: > 0 } daily } => EventBattle.FindRules(turn.server.records, daily[turn.person.today.number % daily.Length]),
        _ => 0,
    };

    /// <summary>A battle of an event has begun. It takes its tokens, and the boosters that came along.</summary>
    public static Task PayBattle(this GameServer server, long id, int number, Matching.SkillChoice[] boosters)
    {
        var rules = server.economy.FindEvent(number);
        var tokens = rules?.battle?.tokens ?? 0;
        return rules == null || (tokens == 0 && boosters.Length == 0) ? Task.CompletedTask : server.people.Change(id, null, person =>
        {
            if (tokens > 0) person.eventTokens[number] = int.Max(0, person.eventTokens.GetValueOrDefault(number) - tokens);
            if (person.events.FindLast(progress => progress.number == number) is { } progress) new BoosterBasket(server.economy, rules, progress).Use(boosters);
            return Task.FromResult("");
        });
    }

    /// <summary>Those that somebody can take along into the battle of an event, of those that they want.</summary>
    public static Matching.SkillChoice[] ChooseBoosters(this Turn turn, int number, int[]? wish)
        => turn.FindEvent(number) is { } days ? new BoosterBasket(turn.economy, days.rules, turn.person.ReadProgress(days)).Choose(wish) : [];

    /// <summary>What somebody hasn't taken from events that are over is credited.</summary>
    public static void EndEvents(this Turn turn)
    {
        var (person, today) = (turn.person, turn.person.today.number);
        foreach (var progress in person.events.ToArray())
        {
            var rules = turn.economy.FindEvent(progress.number);
            if (rules != null && new EventDays(rules, progress.firstDay).GetPhase(today) != ChallengePhase.Closed) continue;
            if (rules != null) turn.Credit(rules, progress);
            person.events.Remove(progress);
        }
    }

    /// <summary>Its tokens become gold: the next time there are others.</summary>
    private static void Credit(this Turn turn, Event rules, EventProgress progress)
    {
        var loot = new Loot(turn);
        if (rules.road != null) new StepRoad(turn, rules.road, progress).TakeAll(loot);
        if (rules.graph != null) new GraphVisit(turn, new(rules, progress.firstDay)).TakeAll(loot);
        loot.Add(rules.farewell);
        new BoosterBasket(turn.economy, rules, progress).Empty(loot);
        if (turn.person.eventTokens.Remove(rules.number, out var tokens) && tokens > 0) loot.AddGoldFor(new EventTokens { count = tokens });
        if (rules.ruleGroup != null) new RuleTour(turn, new(rules, progress.firstDay)).End(loot);
        if (rules.wheel != null) tokens += new WheelVisit(turn, new(rules, progress.firstDay)).End(loot);
        if (loot.isEmpty) return;
        var drop = loot.ToRecord();
        drop.eventEnd = new()
        {
            name = rules.name, picture = rules.picture, tokens = tokens,
            reached = rules.road?.steps.Count(step => step.points <= progress.passPoints) ?? progress.nodes.Count,
            steps = rules.road?.steps.Length ?? rules.graph?.GetPlaces().Count ?? 0,
        };
        turn.person.news.drops.Add(drop);
    }

    private static EventProgress? FindProgress(this Person person, EventDays days)
        => person.events.Find(progress => progress.number == days.rules.number && progress.firstDay == days.firstDay);
}
