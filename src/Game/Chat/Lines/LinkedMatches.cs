using Stage.Texts;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace VL2.Chat;

/// <summary>Loads the players of matches that are linked in messages, because the links don't contain them.</summary>
/// <param name="onFound">Called when new data has arrived.</param>
internal sealed class LinkedMatches(Action onFound)
{
    /// <summary>
    /// The players of each match that was requested, by the match's id. The list of players is empty if the server doesn't have the match.
    /// </summary>
    private readonly Dictionary<long, HistoryItem.Player[]> fighters = [];
    private bool isRequesting;

    /// <summary>
    /// Returns the names of a match's players; null if they aren't known. Requests missing names from the server, one match at a time.
    /// </summary>
    public string? FindFighters(long match)
    {
        if (fighters.TryGetValue(match, out var known)) return known.Length > 0 ? string.Join(", ", known.Select(GetName)) : null;
        if (!isRequesting) Ask(match);
        return null;
    }

    /// <summary>Whether the server has answered that it doesn't have the match.</summary>
    public bool IsMissing(long match) => fighters.TryGetValue(match, out var known) && known.Length == 0;

    private void Ask(long match)
    {
        isRequesting = true;
        NetworkManager.GetBattleHistory(match, response =>
        {
            isRequesting = false;
            if (response.error is { code: not ErrorCode.NOT_FOUND }) return; // the next call of FindFighters requests the match again
            fighters[match] = response.data?.players ?? [];
            onFound();
        });
    }

    private static string GetName(HistoryItem.Player player)
    {
        if (player.userInfo is not { hasLeft: false } user) return Localization.Get("Name|Left");
        return PremiumUsernameComponent.GetCaption(BotFriends.Translate(user.userId, user.name ?? ""));
    }
}
