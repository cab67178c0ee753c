using KX.Content;
using VL2.Database;
using VL2.Gameplay.Story;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Matches;

/// <summary>What to do better next time. Each piece of advice is for who has done less of something than the winner.</summary>
public sealed class AdviceInfo : DatabaseItem<AdviceInfo>
{
    /// <summary>Fewer tell nothing.</summary>
    private const int LeastCount = 3;

    public Item[] items = [];

    /// <returns>What the loser needs most; none if they have done as much of everything.</returns>
    public LocalizationKey? Find(PlayedMatch.Player loser, PlayedMatch.Player winner)
        => items.Where(item => item.GetShare(loser, winner) < item.leastShare).MinBy(item => item.GetShare(loser, winner) / item.leastShare)?.text;

    public sealed class Item
    {
        /// <summary>What is counted.</summary>
        public Key[] counts = [];

        /// <summary>From 0 to 1: who has this share of what both have done needs no advice.</summary>
        public float leastShare = 0.4f;
        public LocalizationKey text;

        internal float GetShare(PlayedMatch.Player one, PlayedMatch.Player other)
        {
            var (own, all) = (Count(one), Count(one) + Count(other));
            return all < LeastCount ? 1 : own / all;
        }

        private float Count(PlayedMatch.Player player) => counts.Sum(key => player.values.Get(key));
    }
}
