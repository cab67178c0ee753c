using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.Endpoints;

/// <summary>Tells the game of events.</summary>
internal static class EventRecords
{
    public static ChallengeItemTO Of(Turn turn, EventDays days)
    {
        var rules = days.rules;
        var passes = Sell(new EventPassShelf()).Where(pass => !pass.isSold).ToArray();
        var record = new ChallengeItemTO
        {
            id = rules.number,
            name = rules.name,
            picture = rules.picture,
            color = rules.color,
            seasonId = days.firstDay,
            forNewcomers = rules.forNewcomers,
            campaign = rules.campaign,
            pointsForVictory = rules.matches?.win ?? 0,
            pointsForDefeat = rules.matches?.defeat ?? 0,
            goal = rules.matches is { counts: [_, ..] counts } ? turn.economy.quests.FindGoal(counts) + 1 : 0,
            pass = Array.Find(passes, pass => pass.levels == 0),
            passWithLevels = Array.Find(passes, pass => pass.levels > 0),
            goods = [.. Sell(new EventGoodsShelf())],
            tokensForVictory = rules.matches?.tokens ?? 0,
            battle = rules.battle is { needs: null } battle ? Of(turn, rules, battle) : null,
            boosters = rules.boosters is { } boosters ? new() { points = boosters.points, slots = boosters.slots, level = turn.economy.boosters.level } : null,
            dailyTournament = rules.tournament is { } tournament && days.GetPhase(turn.person.today.number) > ChallengePhase.Soon
                ? ContestRecords.Of(turn, days, tournament) : null,
            heroChallenges = rules.trials != null ? TrialCalls.Show(turn, days) : null,
            graph = rules.graph != null ? GraphCalls.Show(turn, rules.graph, turn.person.ReadProgress(days)) : null,
        };
        if (rules.road != null) RoadRecords.Fill(turn, record, rules.road, turn.person.ReadProgress(days));
        return record;

        IEnumerable<ProductTO> Sell(Shelf shelf)
            => from product in shelf.GetProducts(turn) where product.eventNumber == rules.number select ProductRecords.Of(turn, product);
    }

    private static ChallengeItemTO.BattleTO Of(Turn turn, Event rules, EventBattle battle) => new()
    {
        like = (int)battle.like,
        rules = battle.FindRules(turn.server.records, turn.FindNextRules(rules.number)),
        tokens = battle.tokens,
        pointsForVictory = (rules.matches is { kind: null } all ? all.win : 0) + (battle.points?.win ?? 0),
    };

    public static ChallengesTO.ChallengeTO OfProgress(Turn turn, EventDays days)
    {
        var (rules, today, progress) = (days.rules, turn.person.today.number, turn.person.ReadProgress(days));
        var record = new ChallengesTO.ChallengeTO
        {
            id = rules.number,
            clientId = rules.number,
            phase = (int)days.GetPhase(today),
            sec = Calendar.GetSecondsUntil(days.GetNextDay(today), turn.now),
            duration = rules.days * 24 * 60 * 60,
            seasonId = days.firstDay,
            tokens = turn.person.eventTokens.GetValueOrDefault(rules.number),
            boosters = [.. progress.boosters.Select(card => new VL2.ServerApi.Gifts.Card { skillId = card.Key, count = card.Value })],
            challengeRace = rules.race != null && days.GetPhase(today) > ChallengePhase.Soon ? ContestRecords.OfRace(turn, new(days, day: 0)) : null,
        };
        if (rules.road != null) RoadRecords.FillProgress(turn, record, rules.road, progress);
        if (rules.graph != null) (record.points, record.hasPass, record.haveReward) = (progress.passPoints, progress.hasPass, new GraphVisit(turn, days).hasReward);
        return record;
    }
}
