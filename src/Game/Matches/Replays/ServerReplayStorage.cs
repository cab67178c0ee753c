using KX;
using KX.Engine;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Matches.Replays;

/// <summary>Loads past matches from the game server.</summary>
public static class ServerReplayStorage
{
    /// <summary>Loads a player's last matches. The task is cancelled if the server can't send them.</summary>
    public static Task<PlayedMatch[]> LoadHeaders(long userId)
        => Load(onAnswer => NetworkManager.GetBattlesHistory(userId, onAnswer), LocalPlayerIds.IsLocal(userId) ? ReplayMaps.Follow : null);

    /// <summary>Loads the matches of the last seven days that were won against the players with the highest ratings.</summary>
    public static Task<PlayedMatch[]> LoadBest() => Load(NetworkManager.GetBattlesHistoryBest);

    /// <summary>Finds a match by its id. If there is no such match, or if the request fails, the callback gets null and the error.</summary>
    public static void Find(long matchId, Action<PlayedMatch?, Error?> onFound)
        => NetworkManager.GetBattleHistory(matchId,
            response => onFound(response.data is { } item ? PlayedMatchConverter.Read(item) : null, response.error));

    /// <summary>
    /// Loads a match for its replay; null if the server's record is missing or invalid. The task is cancelled if the server doesn't answer.
    /// </summary>
    public static Task<ReplayData?> LoadReplay(long matchId)
    {
        var answer = new TaskCompletionSource<ReplayData?>();
        NetworkManager.GetReplayRPCs(matchId, history =>
        {
            if (history.error?.code.IsNoResponse() == true) answer.SetCanceled();
            else if (history.data?.pack is { } pack) Coroutines.Run(MapDownloader.Read(pack, _ => answer.SetResult(Read(history.data))));
            else answer.SetResult(Read(history.data));
        });
        return answer.Task;
    }

    private static Task<PlayedMatch[]> Load(Action<Action<ResponseData<HistoryListTO>>> ask, Action<PlayedMatch[]>? onLoaded = null)
    {
        var answer = new TaskCompletionSource<PlayedMatch[]>();
        ask(history =>
        {
            if (history.error != null)
            {
                answer.SetCanceled();
                return;
            }
            PlayedMatch[] matches = [.. (history.data?.list ?? []).Select(PlayedMatchConverter.Read)];
            onLoaded?.Invoke(matches);
            answer.SetResult(matches);
        });
        return answer.Task;
    }

    /// <summary>Converts the server's record of a match; null if the record is missing or invalid.</summary>
    private static ReplayData? Read(GameHistoryTO? history)
    {
        if (history == null) return null;
        try
        {
            if (history.ToScript() is not { ticks: >= 0 and <= ReplayData.MaxTicks } script || !ReplaysManager.IsSupported(script.matchingResult))
                return null;
            BotFriends.Translate(script.matchingResult);
            return script;
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            Log.Warning($"The replay from the server is damaged: {error.Message}");
            return null;
        }
    }
}
