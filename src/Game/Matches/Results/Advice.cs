using KX.Content;
using Stage.Texts;
using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Summary;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using static VL2.Gameplay.Battle.Results;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Matches;

/// <summary>Finds advice for a player who has lost.</summary>
public static class Advice
{
    /// <param name="help">A text about the help of friends; null for none. It is less important than advice about this very match.</param>
    /// <returns>The advice; without any, or if nobody at this machine needs it, the text about help.</returns>
    public static Func<string>? Find(PlayedMatch match, Func<string>? help = null)
    {
        if (match.outcome != LocalStatus.Defeat || match.isLocalMultiplayer || match.me is not { } me) return help;
        var map = match.FindMap()!;
        var tip = DatabaseManager.GetFilteredFirst<TipsInfo>()?.GetTip(map, FinishedMatches.instance.victories);
        if (me.buildings > 0 && tip is { onMapsOnly.Length: > 0 }) return tip.Write; // the map's own rule has decided, and not the stronger army
        var winner = match.players.Length == 2 ? Array.Find(match.players, player => player != me) : Array.Find(match.players, player => player.win);
        var pieces = DatabaseManager.GetFilteredFirst<AdviceInfo>();
        if (winner != null && pieces?.Find(me, winner, map) is { } advice) return () => Localization.Get(advice);
        return help ?? (pieces?.usual.Shuffle().FirstOrDefault() is { } usual ? () => Localization.Get(usual) : null);
    }

    /// <summary>
    /// Returns the hero who has lost against the computer, if a higher level would help them there; otherwise null. In lessons it isn't needed. In
    /// free play and in some events, levels don't count.
    /// </summary>
    /// <param name="campaign">The battle of the campaign; null for all other matches.</param>
    public static ProfileHero? FindHero(PlayedMatch match, CampaignBattle? campaign)
    {
        if (match.outcome != LocalStatus.Defeat || match.isLocalMultiplayer || match.me is not { } me) return null;
        var countsLevel = campaign != null ? !campaign.isLesson
            : match.type is not (BattleType.Unknown or BattleType.Custom or BattleType.Challenge)
                && Array.TrueForAll(match.players, player => player == me || player.look is { isComputer: true });
        return countsLevel ? SocialUtils.player.GetHeroItem(me.heroClientId) : null;
    }
}

/// <summary>The record with the pieces of advice. Each of them is for players who have done something much less often than the winner.</summary>
public sealed class AdviceInfo : DatabaseItem<AdviceInfo>
{
    public Item[] items = [];

    /// <summary>What helps on every map, for players to whom none of the other pieces applies.</summary>
    public LocalizationKey[] usual = [];

    /// <returns>The advice that the loser needs most; null if none fits.</returns>
    public LocalizationKey? Find(PlayedMatch.Player loser, PlayedMatch.Player winner, MapHeader? map = null)
        => items.Where(item => !item.notOnMaps.Contains(map) && item.GetShare(loser, winner) < item.leastShare)
            .MinBy(item => item.GetShare(loser, winner) / item.leastShare)?.text;

    public sealed class Item
    {
        /// <summary>The statistics that are added up.</summary>
        public Key[] counts = [];

        /// <summary>The advice fits if the loser's share of what both players have done is below this value, from 0 to 1.</summary>
        public float leastShare = 0.4f;

        /// <summary>If both players together have done something less often than this, no advice is given about it.</summary>
        public int minCount = 3;

        /// <summary>Maps on which the advice would be wrong.</summary>
        public MapHeader[] notOnMaps = [];
        public LocalizationKey text;

        internal float GetShare(PlayedMatch.Player one, PlayedMatch.Player other)
        {
            var possible = Array.FindAll(counts, key => CanDo(one, key));
            var (own, all) = (Count(one), Count(one) + Count(other));
            return all < minCount ? 1 : own / all;

            float Count(PlayedMatch.Player player) => possible.Sum(key => player.values.Get(key));
        }

        /// <summary>Whether a player can do what the statistic counts: new players don't have all cards yet.</summary>
        private static bool CanDo(PlayedMatch.Player player, Key key) => key switch
        {
            Key.SkillSlot5 => player.talent.clientId != 0,
            >= Key.SkillSlot1 and < Key.SkillSlot5 => player.skills == null || player.skills.ElementAtOrDefault(key - Key.SkillSlot1).clientId != 0,
            _ => true,
        };
    }
}
