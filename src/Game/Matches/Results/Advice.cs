using Stage.Texts;
using VL2.Database.Managers;
using VL2.Gameplay.Story;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Finds the one piece of advice that helps after a defeat.</summary>
internal static class Advice
{
    /// <returns>None for who hasn't lost, or not alone.</returns>
    public static string? Find(PlayedMatch match)
    {
        if (match.outcome != LocalStatus.Defeat || match.isSofaMatch || match.me is not { } me) return null;
        var winner = match.players.Length == 2 ? Array.Find(match.players, player => player != me) : Array.Find(match.players, player => player.win);
        return (winner == null ? null : DatabaseManager.GetFilteredFirst<AdviceInfo>()?.Find(me, winner)) is { } advice ? Localization.Get(advice)
            : DatabaseManager.GetFilteredFirst<TipsInfo>()?.GetTip(match.FindMap()!, MatchesManager.instance.victories)?.Write();
    }
}
