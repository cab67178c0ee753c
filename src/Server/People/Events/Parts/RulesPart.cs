using Server.Economy;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>Somebody on their way through the rules of an event.</summary>
internal sealed class RulesPart() : EventPart<RuleGroup>(rules => rules.ruleGroup)
{
    /// <summary>By this number the game knows the way. It is another one each time that the event comes, so that everybody begins anew.</summary>
    public int id => days.firstDay * 1000 + days.rules.number;

    /// <summary>The rules of the person's next battle. Whoever has won with all of them plays by others each day.</summary>
    public int nextRules => GetRules(next < rules.challenges.Length ? next : turn.person.today.number % rules.challenges.Length);

    /// <summary>The map of the person's next battle; 0 for any.</summary>
    public int nextMap => next < rules.challenges.Length ? rules.challenges[next].map : 0;

    /// <summary>What there is for players who have won with all rules.</summary>
    private Reward reward => [.. rules.reward, new Gold { count = rules.lifeGold * livesLeft }];

    private int livesLeft => int.Max(0, rules.lives - seen.livesLost);

    /// <summary>The place of the rules with which they have yet to win. Behind the last one there are none.</summary>
    private int next => Enumerable.Range(0, rules.challenges.Length + 1).First(place => !seen.rulesWon.Contains(place));

    public override void Show(ChallengeItemTO record) => record.ruleGroup = new()
    {
        id = id,
        challengeId = days.rules.number,
        clientId = turn.server.records.Get<CustomRulesGroupInfo>(info => info.name == RuleGroup.Folder + rules.name).First().clientId,
        phase = (byte)(phase switch
        {
            ChallengePhase.Soon => CustomRulesPhase.Waiting,
            ChallengePhase.Active => CustomRulesPhase.InProgress,
            _ => CustomRulesPhase.Complete,
        }),
        seconds = (int)Calendar.GetSecondsUntil(days.GetNextDay(turn.person.today.number), turn.now),
        cost = days.rules.battle?.tokens ?? 0,
        lifes = livesLeft,
        lifesMax = rules.lives,
        challenges = [.. rules.challenges.Select(Show)],
        finalDrops = Cargoes.Of(turn, reward, isTaken: seen.rulesTaken.Count == rules.challenges.Length),
        currentStep = next < rules.challenges.Length ? new() { challengeIndex = next } : null,
    };

    /// <summary>Chooses who fights the next battle, since not everybody can win each of them.</summary>
    /// <returns>Whom the person wants to lead, or else the first who can.</returns>
    public OwnedHero ChooseHero(OwnedHero wanted)
    {
        var allowed = next < rules.challenges.Length ? FindHeroes(rules.challenges[next]) : [];
        return allowed.Length == 0 || allowed.Contains(wanted.clientId) ? wanted : turn.person.FindHero(allowed[0])!;
    }

    public override int Count(EventMatch match)
    {
        if (match.isOwn && !match.own.win && next < rules.challenges.Length && livesLeft > 0) progress.livesLost++;
        if (!match.isWon || !match.isOwn || match.record.specialParameters is not { } parameters) return 0;
        var played = JSON.Deserialize<BattleStartParameters>(parameters).specialRules ?? [];
        var place = Array.FindIndex(rules.challenges, challenge => played.Contains(GetRules(challenge)));
        if (place >= 0) progress.rulesWon.Add(place);
        return 0;
    }

    /// <returns>With the last of them also what is for all.</returns>
    public DropItemResponseTO[] Take(int place)
    {
        if (place < 0 || place >= rules.challenges.Length) throw new Refusal(ErrorCode.NOT_FOUND, "There are no such rules");
        var drop = turn.GrantOnce(progress.rulesTaken, place, seen.rulesWon.Contains(place), rules.challenges[place].reward);
        return progress.rulesTaken.Count < rules.challenges.Length ? [drop] : [drop, turn.Grant(reward)];
    }

    /// <summary>What they have won and not taken.</summary>
    public override void End(Loot loot, DropItemResponseTO.EventEndTO word)
    {
        if (seen.rulesTaken.Count == rules.challenges.Length) return;
        foreach (var place in seen.rulesWon.Where(progress.rulesTaken.Add)) loot.Add(rules.challenges[place].reward);
        if (seen.rulesTaken.Count == rules.challenges.Length) loot.Add(reward);
    }

    private ChallengeGroupItem.ChallengeItem Show(RuleGroup.Challenge challenge, int place) => new()
    {
        clientId = GetRules(challenge),
        steps =
        [
            new()
            {
                status = (byte)(seen.rulesTaken.Contains(place) ? CustomRulesStatus.Complete
                    : seen.rulesWon.Contains(place) ? CustomRulesStatus.TakeAwait : CustomRulesStatus.NotStarted),
                drop = Cargoes.Of(turn, challenge.reward, isTaken: seen.rulesTaken.Contains(place)).FirstOrDefault(),
            },
        ],
        allowedHeroes = FindHeroes(challenge),
        allowedMaps = challenge.map == 0 ? [] : [challenge.map],
        allowedModes = ModType.Any,
    };

    /// <summary>The heroes whom the person has of those who can fight there. If there are none, anybody can.</summary>
    private int[] FindHeroes(RuleGroup.Challenge challenge) => Array.FindAll(challenge.heroes, hero => turn.person.FindHero(hero) != null);

    private int GetRules(int place) => GetRules(rules.challenges[place]);

    /// <summary>The number by which matches and games know some rules.</summary>
    private int GetRules(RuleGroup.Challenge challenge) => EventBattle.FindRules(turn.server.records, challenge.rules);
}
