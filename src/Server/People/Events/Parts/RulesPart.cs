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
    /// <summary>Another one each time that the event comes, so that the game knows a new one.</summary>
    public int id => days.firstDay * 1000 + days.rules.number;

    /// <summary>Of their next battle. Whoever has won with all of them plays by others each day.</summary>
    public int nextRules => GetRules(next < rules.challenges.Length ? next : turn.person.today.number % rules.challenges.Length);

    /// <summary>The place of the rules with which they have yet to win. Behind the last one there are none.</summary>
    private int next => Enumerable.Range(0, rules.challenges.Length + 1).First(place => !seen.rulesWon.Contains(place));

    public override void Show(ChallengeItemTO record) => record.ruleGroup = new()
    {
        id = id,
        challengeId = days.rules.number,
        clientId = turn.server.records.Get<CustomRulesGroupInfo>(info => info.name == RuleGroup.Folder + rules.name).First().clientId,
        phase = (byte)(days.GetPhase(turn.person.today.number) switch
        {
            ChallengePhase.Soon => CustomRulesPhase.Waiting,
            ChallengePhase.Active => CustomRulesPhase.InProgress,
            _ => CustomRulesPhase.Complete,
        }),
        seconds = (int)Calendar.GetSecondsUntil(days.GetNextDay(turn.person.today.number), turn.now),
        cost = days.rules.battle?.tokens ?? 0,
        challenges = [.. rules.challenges.Select(Show)],
        finalDrops = Cargoes.Of(turn, rules.reward, isTaken: seen.rulesTaken.Count == rules.challenges.Length),
        currentStep = next < rules.challenges.Length ? new() { challengeIndex = next } : null,
    };

    public override int Count(EventMatch match)
    {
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
        return progress.rulesTaken.Count < rules.challenges.Length ? [drop] : [drop, turn.Grant(rules.reward)];
    }

    /// <summary>What they have won and not taken.</summary>
    public override void End(Loot loot, DropItemResponseTO.EventEndTO word)
    {
        if (seen.rulesTaken.Count == rules.challenges.Length) return;
        foreach (var place in seen.rulesWon.Where(progress.rulesTaken.Add)) loot.Add(rules.challenges[place].reward);
        if (seen.rulesTaken.Count == rules.challenges.Length) loot.Add(rules.reward);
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
        allowedHeroes = [],
        allowedMaps = [],
        allowedModes = ModType.Any,
    };

    private int GetRules(int place) => GetRules(rules.challenges[place]);

    /// <summary>By this number matches and games know them.</summary>
    private int GetRules(RuleGroup.Challenge challenge) => EventBattle.FindRules(turn.server.records, challenge.rules);
}
