/*
 * Shows the events that have a rule group and gives out the rewards of their challenges. Get and
 * Take both start from FindAll, and GetId ties them together: the client sends back the id that
 * Show gave it. RuleTour knows what the player has won and taken, and the records here are made
 * from its answers.
 */
using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.ServerApi;
using static VL2.ServerApi.CustomRulesResponseTO;
using static VL2.ServerApi.CustomRulesResponseTO.ChallengeGroupItem;

namespace Server.Endpoints;

/// <summary>Events whose battles have other rules after each victory.</summary>
public static class RuleCalls
{
    public static CustomRulesResponseTO Get(Turn turn) => new() { groups = [.. FindAll(turn).Select(days => Show(turn, days))] };

    /// <summary>
    /// The id joins first day and number, so day 250 and event 7 give 250007, and an id from an
    /// earlier run finds nothing. Each challenge shows a single drop, hence only index 0 is
    /// accepted.
    /// </summary>
    public static CustomRulesTakeRewardResponseTO Take(Turn turn, CustomRulesTakeRewardTO request)
        => FindAll(turn).FirstOrDefault(days => GetId(days) == request.id) is { } days && request.dropIndex == 0
            ? new() { drops = new RuleTour(turn, days).Take(request.index) }
            : throw new Refusal(ErrorCode.NOT_FOUND, "There is nothing like that now");

    private static IEnumerable<EventDays> FindAll(Turn turn) => turn.GetEvents().Where(days => days.rules.ruleGroup != null);

    /// <summary>Another one each time that the event comes, so that the game knows a new one.</summary>
    private static int GetId(EventDays days) => days.firstDay * 1000 + days.rules.number;

    private static ChallengeGroupItem Show(Turn turn, EventDays days)
    {
        var (tour, today) = (new RuleTour(turn, days), turn.person.today.number);
        // The client's id is looked up by folder and group name, and First throws if no record has
        // that name. Events with a rule group must also have a battle, for the cost. After the
        // last challenge, there's no current step.
        return new()
        {
            id = GetId(days),
            challengeId = days.rules.number,
            clientId = turn.server.records.Get<CustomRulesGroupInfo>(group => group.name == RuleGroup.Folder + tour.group.name).First().clientId,
            phase = (byte)(days.GetPhase(today) switch
            {
                ChallengePhase.Soon => CustomRulesPhase.Waiting,
                ChallengePhase.Active => CustomRulesPhase.InProgress,
                _ => CustomRulesPhase.Complete,
            }),
            seconds = (int)Calendar.GetSecondsUntil(days.GetNextDay(today), turn.now),
            cost = days.rules.battle!.tokens,
            challenges = [.. tour.group.challenges.Select((challenge, place) => Show(turn, tour, challenge, place))],
            finalDrops = Cargoes.Of(turn.economy, tour.group.reward),
            currentStep = tour.next < tour.group.challenges.Length ? new() { challengeIndex = tour.next } : null,
        };
    }

    private static ChallengeItem Show(Turn turn, RuleTour tour, RuleGroup.Challenge challenge, int place) => new()
    {
        clientId = tour.GetRules(place),
        steps =
        [
            new()
            {
                // Taken is asked before won, so a reward that was already taken isn't offered
                // again. The challenge that's next counts as not started too.
                status = (byte)(tour.HasTaken(place) ? CustomRulesStatus.Complete : tour.HasWon(place) ? CustomRulesStatus.TakeAwait : CustomRulesStatus.NotStarted),
                drop = Cargoes.Of(turn.economy, challenge.reward).FirstOrDefault(),
            },
        ],
        allowedHeroes = [],
        allowedMaps = [],
        allowedModes = ModType.Any,
    };
}
