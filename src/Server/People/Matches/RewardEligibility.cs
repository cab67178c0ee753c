using VL2.Gameplay;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.BattleDropTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>
/// Decides whether a match counts for a player and brings a reward. Without these checks, two players who let each other win would earn more than
/// those who fight.
/// </summary>
/// <param name="noRewardReason">Why the match doesn't bring the usual reward; <c>Unknown</c> if it does.</param>
/// <param name="isDecided">Whether the match counts as a victory or a defeat, even if it brings nothing.</param>
/// <param name="isLetDown">
/// Whether the player gets the reward of a defeat for a victory that doesn't count, because opponents have left or hardly played.
/// </param>
internal readonly record struct RewardEligibility(NoRewardReason noRewardReason, bool isDecided, bool isLetDown)
{
    public bool isFought => noRewardReason == NoRewardReason.Unknown;

    /// <param name="isRepeat"><inheritdoc cref="MatchRewards.Settle(CallContext, HistoryItem, bool)" path="/param[@name='isRepeat']"/></param>
    public static RewardEligibility Judge(CallContext context, HistoryItem match, HistoryItem.Player ownResult, bool isRepeat)
    {
        var isTooShort = match.GetTime() / 1000 < context.economy.matches.shortestSeconds && Array.Exists(match.players!, HasLeft);
        var isUnfought = isTooShort || (ownResult.win && IsUnopposed(match));
        var noRewardReason = isUnfought ? NoRewardReason.TooLittle : FindReason(context, match, ownResult, isRepeat);
        // players who leave at once or do nothing still lose, but nobody wins by it: otherwise two players could take turns at losing
        var isDecided = ownResult.win ? noRewardReason == NoRewardReason.Unknown : !isTooShort || HasLeft(ownResult);
        var hasWonNothing = ownResult.win && (isUnfought || noRewardReason == NoRewardReason.Gift);
        return new(noRewardReason, isDecided, hasWonNothing && CountConsolation(context, match));
    }

    /// <summary>How many seconds a battle has to last today to bring anything to a player who gives up.</summary>
    public static int GetMinRewardedSeconds(CallContext context)
    {
        var rules = context.economy.matches;
        return context.person.today.givenUpEarly < rules.earlyDefeatsADay
            ? rules.shortestSeconds : Math.Max(rules.shortestSeconds, rules.earlySeconds);
    }

    /// <summary>Whether a player has given up or left the match. Never true for computer players.</summary>
    internal static bool HasLeft(HistoryItem.Player player)
        => player.userInfo!.userId > 0 && (DefeatStatus)player.status is DefeatStatus.Surrender or DefeatStatus.Disconnect;

    /// <summary>
    /// Returns why a match brings no reward, or Unknown if it brings one. Also counts the matches that are rewarded only a few times a day.
    /// </summary>
    private static NoRewardReason FindReason(CallContext context, HistoryItem match, HistoryItem.Player ownResult, bool isRepeat)
    {
        if (CountGift(context, match, ownResult)) return NoRewardReason.Gift;
        if (HasOnlyWaited(match, ownResult)) return NoRewardReason.TooLittle;
        if (CountGivenUp(context, match, ownResult)) return NoRewardReason.GivenUp;
        return isRepeat && CountRepeat(context) ? NoRewardReason.Repeat : NoRewardReason.Unknown;
    }

    /// <summary>
    /// How often a player has attacked, including attacks on neutral buildings. Without statistics, the player counts as having fought.
    /// </summary>
    private static float CountAttacks(HistoryItem.Player player)
        => player.values is { Length: > (int)PlayerStatistic.Key.AttackCount } counts ? counts[(int)PlayerStatistic.Key.AttackCount] : float.MaxValue;

    /// <summary>
    /// Whether a player has never attacked, and has either lost, or won a match that others have left. Without this check, a client that nobody uses
    /// could earn a reward each minute.
    /// </summary>
    private static bool HasOnlyWaited(HistoryItem match, HistoryItem.Player ownResult)
        => CountAttacks(ownResult) == 0 && (!ownResult.win || Array.Exists(match.players!, HasLeft) || HaveOpponentsSlept(match));

    /// <summary>Whether a computer player has dropped out because the server was overloaded, and no winner has attacked.</summary>
    private static bool HaveOpponentsSlept(HistoryItem match)
        => Array.Exists(match.players!, player => player is { win: false, userInfo.userId: <= 0, status: (int)DefeatStatus.Disconnect })
        && Array.TrueForAll(match.players!, player => !player.win || CountAttacks(player) == 0);

    /// <summary>
    /// Counts battles that the player has given up early. A few are normal, but players who always gave up early would earn more than by playing.
    /// </summary>
    /// <returns>Whether the player has given up this battle early, and has done so too often today.</returns>
    private static bool CountGivenUp(CallContext context, HistoryItem match, HistoryItem.Player ownResult)
    {
        var rules = context.economy.matches;
        if (ownResult.win || !HasLeft(ownResult) || match.GetTime() / 1000 >= rules.earlySeconds) return false;
        return ++context.person.today.givenUpEarly > rules.earlyDefeatsADay;
    }

    /// <summary>
    /// Counts campaign battles that win no new medal. Only some of them bring a reward each day, since a program could fight any number of them.
    /// </summary>
    /// <returns>Whether there were too many of these battles today.</returns>
    private static bool CountRepeat(CallContext context) => ++context.person.today.repeats > context.economy.matches.repeatsADay;

    /// <summary>Whether all losers are people who have never attacked.</summary>
    private static bool IsUnopposed(HistoryItem match) => AreAllBeaten(match, player => player.userInfo!.userId > 0 && CountAttacks(player) == 0);

    /// <summary>
    /// Counts gifts: matches in which all losers are people who have given up or hardly played. Between the same people, only a few gifts a day bring
    /// a reward, for the winner as well as for the loser.
    /// </summary>
    /// <returns>Whether this is a gift, and one too many today.</returns>
    private static bool CountGift(CallContext context, HistoryItem match, HistoryItem.Player ownResult)
    {
        var (rules, today) = (context.economy.matches, context.person.today);
        long[] others
            = [.. match.players!.Where(player => player.win != ownResult.win).Select(player => player.userInfo!.userId).Where(id => id > 0)];
        if (others.Length == 0 || !AreAllBeaten(match, player => GivesIn(player, rules))) return false;
        var gifts = ownResult.win ? today.givenBy : today.givenTo;
        if (Array.TrueForAll(others, other => gifts.Count(id => id == other) >= rules.giftsADay)) return true;
        gifts.AddRange(others);
        return false;
    }

    private static bool AreAllBeaten(HistoryItem match, Predicate<HistoryItem.Player> isSuch)
        => Array.FindAll(match.players!, player => !player.win) is { Length: > 0 } beaten && Array.TrueForAll(beaten, isSuch);

    private static bool GivesIn(HistoryItem.Player player, Economy.Matches rules)
        => player is { win: false, userInfo.userId: > 0 } && (HasLeft(player) || CountAttacks(player) < rules.fewestAttacks);

    /// <summary>
    /// Counts victories that only bring the reward of a defeat, because opponents have left or hardly played. Each opponent counts only once a day,
    /// since two players could take turns at leaving otherwise.
    /// </summary>
    /// <returns>Whether the player gets the reward of a defeat for this victory.</returns>
    private static bool CountConsolation(CallContext context, HistoryItem match)
    {
        var (rules, leftBy) = (context.economy.matches, context.person.today.leftBy);
        var news = match.players!.Where(player => GivesIn(player, rules)).Select(player => player.userInfo!.userId).Except(leftBy).ToArray();
        if (news.Length == 0 || leftBy.Count >= rules.comfortsADay) return false;
        leftBy.AddRange(news);
        return true;
    }
}
