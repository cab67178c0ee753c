using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Summary;
using static VL2.Gameplay.Battle.Results;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Matches;

/// <summary>Finds advice for a player who has lost.</summary>
internal static class Advice
{
    /// <returns>The advice; null if the player hasn't lost, if several people play at this machine, or if no advice fits.</returns>
    public static Func<string>? Find(PlayedMatch match)
    {
        if (match.outcome != LocalStatus.Defeat || match.isLocalMultiplayer || match.me is not { } me) return null;
        var winner = match.players.Length == 2 ? Array.Find(match.players, player => player != me) : Array.Find(match.players, player => player.win);
        if (winner != null && DatabaseManager.GetFilteredFirst<AdviceInfo>()?.Find(me, winner) is { } advice) return () => Localization.Get(advice);
        var tip = DatabaseManager.GetFilteredFirst<TipsInfo>()?.GetTip(match.FindMap()!, FinishedMatches.instance.victories);
        return tip == null ? null : tip.Write;
    }
}

/// <summary>The record with the pieces of advice. Each of them is for players who have done something much less often than the winner.</summary>
public sealed class AdviceInfo : DatabaseItem<AdviceInfo>
{
    /// <summary>If both players together have done something less often than this, no advice is given about it.</summary>
    private const int MinCount = 3;

    public Item[] items = [];

    /// <returns>The advice that the loser needs most; null if none fits.</returns>
    public LocalizationKey? Find(PlayedMatch.Player loser, PlayedMatch.Player winner)
        => items.Where(item => item.GetShare(loser, winner) < item.leastShare).MinBy(item => item.GetShare(loser, winner) / item.leastShare)?.text;

    public sealed class Item
    {
        /// <summary>The statistics that are added up.</summary>
        public Key[] counts = [];

        /// <summary>The advice fits if the loser's share of what both players have done is below this value, from 0 to 1.</summary>
        public float leastShare = 0.4f;
        public LocalizationKey text;

        internal float GetShare(PlayedMatch.Player one, PlayedMatch.Player other)
        {
            var (own, all) = (Count(one), Count(one) + Count(other));
            return all < MinCount ? 1 : own / all;
        }

        private float Count(PlayedMatch.Player player) => counts.Sum(key => player.values.Get(key));
    }
}
