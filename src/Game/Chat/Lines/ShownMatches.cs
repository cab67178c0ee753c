using Stage.Texts;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace VL2.Chat;

/// <summary>Finds out who has fought in the matches that lines show. The lines themselves only have their numbers.</summary>
/// <param name="onFound">Called when the server has told something new.</param>
internal sealed class ShownMatches(Action onFound)
{
    /// <summary>Who has fought, by the number of the match; nobody where the server no longer knows it.</summary>
    private readonly Dictionary<long, HistoryItem.Player[]> fighters = [];
    private bool isAsking;

    /// <summary>
    /// The names of all who have fought; null as long as nobody knows them. Friends can show any number of matches, so the server is asked for one
    /// after the other.
    /// </summary>
    public string? FindFighters(long match)
    {
        if (fighters.TryGetValue(match, out var known)) return known.Length > 0 ? string.Join(", ", known.Select(GetName)) : null;
        if (!isAsking) Ask(match);
        return null;
    }

    /// <summary>Whether the match can't be watched any more: servers keep only the last ones.</summary>
    public bool IsGone(long match) => fighters.TryGetValue(match, out var known) && known.Length == 0;

    private void Ask(long match)
    {
        isAsking = true;
        NetworkManager.GetBattleHistory(match, answer =>
        {
            isAsking = false;
            if (answer.error is { code: not ErrorCode.NOT_FOUND }) return; // the line is asked about again when it is drawn anew
            fighters[match] = answer.data?.players ?? [];
            onFound();
        });
    }

    private static string GetName(HistoryItem.Player player)
    {
        if (player.userInfo is not { hasLeft: false } user) return Localization.Get("Name|Left");
        return PremiumUsernameComponent.GetCaption(Neighbours.Translate(user.userId, user.name ?? ""));
    }
}
