using VL2.Gameplay;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.BattleDropTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>Whether somebody has played a match, or it only looked so. Else two who let each other win would earn more than those who play.</summary>
/// <param name="noSpoils">Why the match brings nothing of what there is for a victory or a defeat.</param>
/// <param name="isDecided">Whether the match counts as a victory or a defeat, also if it brings nothing.</param>
/// <param name="isLetDown">There was nothing to win, for which the person isn't to blame.</param>
internal readonly record struct FairPlay(NoSpoils noSpoils, bool isDecided, bool isLetDown)
{
    public bool isFought => noSpoils == NoSpoils.Unknown;

    /// <param name="isRepeat"><inheritdoc cref="MatchRewards.Settle(Turn, HistoryItem, bool)" path="/param[@name='isRepeat']"/></param>
    public static FairPlay Judge(Turn turn, HistoryItem match, HistoryItem.Player own, bool isRepeat)
    {
        var isTooShort = match.GetTime() / 1000 < turn.economy.matches.shortestSeconds && Array.Exists(match.players!, HasLeft);
        var isUnfought = isTooShort || (own.win && IsUnopposed(match));
        var noSpoils = isUnfought ? NoSpoils.TooLittle : FindReason(turn, match, own, isRepeat);
        // somebody who goes at once or sleeps escapes no defeat, but nobody wins anything by it: else two could take turns at that
        var isDecided = own.win ? noSpoils == NoSpoils.Unknown : !isTooShort || HasLeft(own);
        var hasWonNothing = own.win && (isUnfought || noSpoils == NoSpoils.Gift);
        return new(noSpoils, isDecided, hasWonNothing && CountComfort(turn, match));
    }

    /// <summary>How many seconds a battle has to last today to bring anything to a person who gives it up.</summary>
    public static int GetSpoilsAfter(Turn turn)
    {
        var rules = turn.economy.matches;
        return turn.person.today.givenUpEarly < rules.earlyDefeatsADay ? rules.shortestSeconds : Math.Max(rules.shortestSeconds, rules.earlySeconds);
    }

    /// <summary>A person has given up or is gone. A lost line alone doesn't end a match in its first minute.</summary>
    internal static bool HasLeft(HistoryItem.Player player)
        => player.userInfo!.userId > 0 && (DefeatStatus)player.status is DefeatStatus.Surrender or DefeatStatus.Disconnect;

    /// <summary>Why a match that was fought brings nothing. It also counts what is allowed only a few times a day.</summary>
    private static NoSpoils FindReason(Turn turn, HistoryItem match, HistoryItem.Player own, bool isRepeat)
    {
        if (CountGift(turn, match, own)) return NoSpoils.Gift;
        if (HasOnlyWaited(match, own)) return NoSpoils.TooLittle;
        if (CountGivenUp(turn, match, own)) return NoSpoils.GivenUp;
        return isRepeat && CountRepeat(turn) ? NoSpoils.Repeat : NoSpoils.Unknown;
    }

    /// <summary>How often somebody has attacked, also buildings that belonged to nobody. Somebody whom nobody has counted has fought.</summary>
    private static float CountAttacks(HistoryItem.Player player)
        => player.values is { Length: > (int)PlayerStatistic.Key.AttackCount } counts ? counts[(int)PlayerStatistic.Key.AttackCount] : float.MaxValue;

    /// <summary>
    /// Whether somebody has attacked nobody, and perhaps won because others have gone. Else a game that nobody plays would earn something each
    /// minute.
    /// </summary>
    private static bool HasOnlyWaited(HistoryItem match, HistoryItem.Player own)
        => CountAttacks(own) == 0 && (!own.win || Array.Exists(match.players!, HasLeft) || HaveOpponentsSlept(match));

    /// <summary>The server had no time for its computer players, and nobody has done anything against them.</summary>
    private static bool HaveOpponentsSlept(HistoryItem match)
        => Array.Exists(match.players!, player => player is { win: false, userInfo.userId: <= 0, status: (int)DefeatStatus.Disconnect })
        && Array.TrueForAll(match.players!, player => !player.win || CountAttacks(player) == 0);

    /// <summary>Some battles are lost early. But people who gave up one after the other would earn more in that way than by playing.</summary>
    /// <returns>Whether this is one too many today.</returns>
    private static bool CountGivenUp(Turn turn, HistoryItem match, HistoryItem.Player own)
    {
        var rules = turn.economy.matches;
        if (own.win || !HasLeft(own) || match.GetTime() / 1000 >= rules.earlySeconds) return false;
        return ++turn.person.today.givenUpEarly > rules.earlyDefeatsADay;
    }

    /// <summary>
    /// Campaigns need nobody else, and a program can fight their battles at once for all the hours in which nobody has played. So only some count
    /// that win no new star.
    /// </summary>
    /// <returns>Whether this is one too many today.</returns>
    private static bool CountRepeat(Turn turn) => ++turn.person.today.repeats > turn.economy.matches.repeatsADay;

    /// <summary>None of the people who were beaten has played.</summary>
    private static bool IsUnopposed(HistoryItem match) => AreAllBeaten(match, player => player.userInfo!.userId > 0 && CountAttacks(player) == 0);

    /// <summary>
    /// A match is a gift when all who were beaten are people who have given up or hardly played. Between the same people a few of these count on a
    /// day, for the winner and for the loser.
    /// </summary>
    /// <returns>Whether this is a gift, and one too many today.</returns>
    private static bool CountGift(Turn turn, HistoryItem match, HistoryItem.Player own)
    {
        var (rules, today) = (turn.economy.matches, turn.person.today);
        long[] others = [.. match.players!.Where(player => player.win != own.win).Select(player => player.userInfo!.userId).Where(id => id > 0)];
        if (others.Length == 0 || !AreAllBeaten(match, player => GivesIn(player, rules))) return false;
        var gifts = own.win ? today.givenBy : today.givenTo;
        if (Array.TrueForAll(others, other => gifts.Count(id => id == other) >= rules.giftsADay)) return true;
        gifts.AddRange(others);
        return false;
    }

    private static bool AreAllBeaten(HistoryItem match, Predicate<HistoryItem.Player> isSuch)
        => Array.FindAll(match.players!, player => !player.win) is { Length: > 0 } beaten && Array.TrueForAll(beaten, isSuch);

    private static bool GivesIn(HistoryItem.Player player, Economy.Matches rules)
        => player is { win: false, userInfo.userId: > 0 } && (HasLeft(player) || CountAttacks(player) < rules.fewestAttacks);

    /// <summary>
    /// Others have left so early, or played so little, that there was nothing to win. Somebody who has stayed isn't to blame, but each of them counts
    /// only once a day: else two could take turns at leaving.
    /// </summary>
    /// <returns>Whether the person gets a comfort.</returns>
    private static bool CountComfort(Turn turn, HistoryItem match)
    {
        var (rules, leftBy) = (turn.economy.matches, turn.person.today.leftBy);
        var news = match.players!.Where(player => GivesIn(player, rules)).Select(player => player.userInfo!.userId).Except(leftBy).ToArray();
        if (news.Length == 0 || leftBy.Count >= rules.comfortsADay) return false;
        leftBy.AddRange(news);
        return true;
    }
}
