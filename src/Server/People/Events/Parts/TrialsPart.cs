using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.HeroChallengesTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The trials of an event, in which each of the player's heroes has a few battles.</summary>
internal sealed class TrialsPart() : EventPart<Trials>(rules => rules.trials)
{
    private int battles => rules.points.Length;

    /// <summary>Heroes are listed in the order in which they have joined the player.</summary>
    public override void Show(ChallengeItemTO record) => record.heroChallenges = new()
    {
        maxGames = battles,
        rewards = [.. rules.points.Select((count, index) => new RewardTO { wins = index + 1, points = count })],
        items = [.. context.person.heroes.Select((hero, index) => Show(Read(hero.clientId), index))],
    };

    /// <summary>Whether the hero can fight now. Their first day must have come, and they must have battles left.</summary>
    public bool CanFight(int hero)
    {
        var index = context.person.heroes.FindIndex(owned => owned.clientId == hero);
        return index >= 0 && GetFirstDay(index) <= context.person.today.number && Read(hero).games < battles;
    }

    /// <summary>Counts a battle for the hero who fought it.</summary>
    public override void OnBattle(HistoryItem match, HistoryItem.Player ownResult, bool isFought)
    {
        if (!CanFight(ownResult.heroClientId)) return;
        var trialProgress = Find(ownResult.heroClientId);
        trialProgress.games++;
        if (ownResult.win) trialProgress.wins++;
    }

    /// <returns>The points for the hero's victories that haven't been credited yet.</returns>
    public override int Count(EventMatch match) => TakePoints(match.own.heroClientId);

    /// <summary>Gives a hero all battles again. The points for the first victory, the second and so on are only given once.</summary>
    /// <returns>The price of the next restart, in gems.</returns>
    public int Restart(int hero)
    {
        var trialProgress = FindLost(hero);
        context.Pay([new Gems { count = GetPriceAgain(trialProgress) }]);
        (trialProgress.games, trialProgress.wins) = (0, 0);
        trialProgress.restarts++;
        return GetPriceAgain(trialProgress);
    }

    /// <returns>The points for the bought victory, and the price of the next one.</returns>
    public (int points, int price) BuyVictory(int hero)
    {
        var trialProgress = FindLost(hero);
        var price = GetPriceOfVictory(trialProgress);
        if (price == 0)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No victory is for sale: a restart is free, or the victory would bring nothing");
        context.Pay([new Gems { count = price }]);
        trialProgress.wins++;
        var points = TakePoints(hero);
        context.Grant([new EventPoints { id = occurrence.rules.number, count = points }]);
        return (points, GetPriceOfVictory(trialProgress));
    }

    /// <summary>Does nothing, since victories bring their points at once.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd) { }

    private int TakePoints(int hero)
    {
        var trialProgress = Read(hero);
        if (trialProgress.wins <= trialProgress.taken) return 0;
        var points = rules.points[trialProgress.taken..trialProgress.wins].Sum();
        trialProgress.taken = trialProgress.wins;
        return points;
    }

    private int GetFirstDay(int index) => occurrence.firstDay + rules.GetDelay(index);

    private int GetPriceAgain(TrialProgress trialProgress) => rules.again[int.Min(trialProgress.restarts, rules.again.Length - 1)];

    /// <summary>The price in gems for counting one of the hero's lost battles as won; 0 if this isn't offered.</summary>
    private int GetPriceOfVictory(TrialProgress trialProgress)
    {
        if (!trialProgress.hasLost || GetPriceAgain(trialProgress) == 0) return 0;
        var leadsOn = trialProgress.wins >= trialProgress.taken && new EventPoints { id = occurrence.rules.number }.HasUse(context, hero: null);
        return leadsOn ? rules.victory : 0;
    }

    private HeroChallengeTO Show(TrialProgress trialProgress, int index) => new()
    {
        heroId = trialProgress.hero,
        secs = Calendar.GetSecondsUntil(GetFirstDay(index), context.now),
        games = trialProgress.games,
        wins = trialProgress.wins,
        taken = trialProgress.taken,
        resetPriceGems = GetPriceAgain(trialProgress),
        victoryPriceGems = GetPriceOfVictory(trialProgress),
    };

    private TrialProgress FindLost(int hero)
    {
        if (phase != ChallengePhase.Active) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The trials are over");
        return Read(hero).hasLost ? Find(hero) : throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This hero hasn't lost the trial");
    }

    /// <summary>The results of a hero. If there are none yet, the record is empty and isn't stored.</summary>
    private TrialProgress Read(int hero) => seen.trials.Find(trialProgress => trialProgress.hero == hero) ?? new() { hero = hero };

    private TrialProgress Find(int hero)
    {
        var trials = progress.trials;
        var trialProgress = trials.Find(trialProgress => trialProgress.hero == hero);
        if (trialProgress == null) trials.Add(trialProgress = new() { hero = hero });
        return trialProgress;
    }
}
