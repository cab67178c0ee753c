using Server.Economy;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The sets of rules of an event, and the player's progress through them.</summary>
internal sealed class RulesPart() : EventPart<RuleGroup>(rules => rules.ruleGroup)
{
    /// <summary>
    /// Players' documents store a step as the index of its set of rules, plus this number for each earlier step with the same set. No event has so
    /// many sets of rules.
    /// </summary>
    private const int NextStep = 1000;

    /// <summary>The number by which clients identify this group of rules. It is different each time that the event runs.</summary>
    public int id => occurrence.firstDay * 1000 + occurrence.rules.number;

    /// <summary>The id of the set of rules for the player's next battle. Players who have won with all sets get another one each day.</summary>
    public int nextRules => GetRules(next < rules.challenges.Length ? next : context.person.today.number % rules.challenges.Length);

    /// <summary>The map of the person's next battle; 0 for any.</summary>
    public int nextMap => next < rules.challenges.Length ? rules.challenges[next].map : 0;

    /// <summary>The ways in which the person's next battle can be won.</summary>
    public ModType nextMode => next < rules.challenges.Length ? rules.challenges[next].mode : ModType.Any;

    /// <summary>The reward for players who have won with all rules.</summary>
    private Reward reward => [.. rules.reward, new Gold { count = rules.lifeGold * livesLeft }];

    private int livesLeft => int.Max(0, rules.lives - seen.livesLost);

    /// <summary>The index of the first set of rules with which the player still needs victories; the number of sets if there is none.</summary>
    private int next => Enumerable.Range(0, rules.challenges.Length).FirstOrDefault(index => !IsWon(index), rules.challenges.Length);

    /// <summary>The numbers and the rewards of all steps.</summary>
    private IEnumerable<(int number, Reward reward)> steps
        => rules.challenges.SelectMany((challenge, index) => challenge.steps.Select((reward, step) => (GetNumber(index, step), reward)));

    private bool isAllTaken => steps.All(step => seen.rulesTaken.Contains(step.number));

    public override void Show(ChallengeItemTO record) => record.ruleGroup = new()
    {
        id = id,
        challengeId = occurrence.rules.number,
        clientId = context.server.records.Get<CustomRulesGroupInfo>(info => info.name == RuleGroup.Folder + rules.name).First().clientId,
        phase = (byte)(phase switch
        {
            ChallengePhase.Soon => CustomRulesPhase.Waiting,
            ChallengePhase.Active => CustomRulesPhase.InProgress,
            _ => CustomRulesPhase.Complete,
        }),
        seconds = (int)Calendar.GetSecondsUntil(occurrence.GetNextDay(context.person.today.number), context.now),
        cost = occurrence.rules.battle?.tokens ?? 0,
        lifes = livesLeft,
        lifesMax = rules.lives,
        challenges = [.. rules.challenges.Select(Show)],
        finalDrops = Cargoes.Of(context, reward, isTaken: isAllTaken),
        currentStep = next < rules.challenges.Length ? new() { challengeIndex = next, index = CountWon(next) } : null,
    };

    /// <summary>Chooses the hero for the next battle, since some rules allow only certain heroes.</summary>
    /// <returns>The wanted hero, or the player's first allowed hero if the rules exclude the wanted one.</returns>
    public OwnedHero ChooseHero(OwnedHero wanted)
    {
        var allowed = next < rules.challenges.Length ? FindHeroes(rules.challenges[next]) : [];
        return allowed.Length == 0 || allowed.Contains(wanted.clientId) ? wanted : context.person.FindHero(allowed[0])!;
    }

    /// <summary>Takes a life for each defeat, until the player has won with all rules.</summary>
    public override void OnBattle(HistoryItem match, HistoryItem.Player ownResult, bool isFought)
    {
        if (!ownResult.win && next < rules.challenges.Length && livesLeft > 0) progress.livesLost++;
    }

    public override int Count(EventMatch match)
    {
        if (!match.isWon || !match.isOwn || match.record.specialParameters is not { } parameters) return 0;
        var played = JSON.Deserialize<BattleStartParameters>(parameters).specialRules ?? [];
        // if several challenges have the same rules, the victory counts for the first that isn't won yet
        var index = Enumerable.Range(0, rules.challenges.Length).FirstOrDefault(index => !IsWon(index) && played.Contains(GetRules(index)), -1);
        if (index >= 0) progress.rulesWon.Add(GetNumber(index, CountWon(index)));
        return 0;
    }

    /// <returns>The reward of this step, followed by the final reward if all steps are now taken.</returns>
    public DropItemResponseTO[] Take(int index, int step)
    {
        if (rules.challenges.ElementAtOrDefault(index)?.steps.ElementAtOrDefault(step) is not { } own)
            throw new RefusedException(ErrorCode.NOT_FOUND, "There are no such rules");
        var number = GetNumber(index, step);
        var drop = context.GrantOnce(progress.rulesTaken, number, seen.rulesWon.Contains(number), own);
        return isAllTaken ? [drop, context.Grant(reward)] : [drop];
    }

    /// <summary>Gives all rewards that were won and not taken.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd)
    {
        if (isAllTaken) return;
        foreach (var (number, own) in steps)
            if (seen.rulesWon.Contains(number) && progress.rulesTaken.Add(number)) grant.Add(own);
        if (isAllTaken) grant.Add(reward);
    }

    private ChallengeGroupItem.ChallengeItem Show(RuleGroup.Challenge challenge, int index) => new()
    {
        clientId = GetRules(challenge),
        steps = [.. challenge.steps.Select((reward, step) => Show(GetNumber(index, step), reward))],
        allowedHeroes = FindHeroes(challenge),
        allowedMaps = challenge.map == 0 ? [] : [challenge.map],
        allowedModes = challenge.mode,
    };

    private ChallengeGroupItem.ChallengeItem.Step Show(int number, Reward reward) => new()
    {
        status = (byte)(seen.rulesTaken.Contains(number) ? CustomRulesStatus.Complete
            : seen.rulesWon.Contains(number) ? CustomRulesStatus.TakeAwait : CustomRulesStatus.NotStarted),
        drop = Cargoes.Of(context, reward, isTaken: seen.rulesTaken.Contains(number)).FirstOrDefault(),
    };

    private static int GetNumber(int index, int step) => index + step * NextStep;

    private bool IsWon(int index) => CountWon(index) >= rules.challenges[index].steps.Length;

    /// <summary>How many steps of this set of rules the player has won.</summary>
    private int CountWon(int index)
        => Enumerable.Range(0, rules.challenges[index].steps.Length).Count(step => seen.rulesWon.Contains(GetNumber(index, step)));

    /// <summary>The player's heroes who are allowed with these rules. If there are none, any hero is allowed.</summary>
    private int[] FindHeroes(RuleGroup.Challenge challenge) => Array.FindAll(challenge.heroes, hero => context.person.FindHero(hero) != null);

    private int GetRules(int index) => GetRules(rules.challenges[index]);

    /// <summary>The number by which matches and clients know a set of rules.</summary>
    private int GetRules(RuleGroup.Challenge challenge) => EventBattle.FindRules(context.server.records, challenge.rules);
}
