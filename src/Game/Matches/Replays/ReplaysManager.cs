using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches.Replays;

/// <summary>
/// Saves local matches in files, and loads local and online matches for their replays. The files are accessed in the background in the order of the
/// requests, so that a list requested after saving a match already includes it.
/// </summary>
public sealed class ReplaysManager : BaseManager<ReplaysManager>
{
    private readonly LocalReplayStorage storage = new(PlayedMatch.folder);
    private Task task = Task.CompletedTask;

    /// <summary>Whether a replay of the match would still have the same result under the current rules.</summary>
    public static bool IsValid(PlayedMatch match)
        => match.exact == RulesHash.Current && (match.matchId != 0 || IsSupported(match.script!.matchingResult));

    public void SaveReplay(PlayedMatch match, Battle battle)
    {
        var script = ReplayData.Of(battle);
        match.script = script with { commands = [] };
        // Read here, because the lambda runs on another thread, perhaps after the managers were destroyed. A lambda with the battle would also keep
        // the whole match in memory.
        var (pack, packs, shared) = (battle.mapHeader.pack, DatabaseManager.instance.packs, ReplayMaps.marks);
        Do(() =>
        {
            match.exact = RulesHash.Current;
            if (pack != null) MapPackStore.Keep(pack);
            if (!storage.SaveReplay(match, script.commands)) throw new IOException("There is no disk space for the last match");
            packs.KeepOnly(() => storage.LoadHeaders().Select(match => match.pack).Concat(shared));
            return match;
        });
    }

    /// <summary>Saves the player-made map of an online match. The server saves everything else.</summary>
    public void SaveMap(Battle battle)
    {
        if (battle.mapHeader.pack is not { } pack) return;
        ReplayMaps.Add(pack.mark);
        Do(() =>
        {
            MapPackStore.Keep(pack);
            return pack;
        });
    }

    /// <summary>Waits until all files are read and written.</summary>
    public void FinishWork() => task.ContinueWith(LogError, TaskScheduler.Default).Wait();

    /// <summary>Lists the matches saved on this machine, the latest first.</summary>
    public async Task<PlayedMatch[]> LoadHeaders() => await Do(() =>
    {
        _ = RulesHash.Current; // computed here in the background, because it takes a moment and the list needs it
        return storage.LoadHeaders();
    }) ?? [];

    /// <summary>Waits until all files are read and written, because after a restart of the game a new manager uses them.</summary>
    protected override void OnDestroy() => FinishWork();

    /// <summary>Loads a match for its replay; null if its data is missing or invalid.</summary>
    public Task<ReplayData?> LoadReplay(PlayedMatch match)
        => match.matchId != 0 ? ServerReplayStorage.LoadReplay(match.matchId) : Do(() => storage.LoadReplay(match));

    /// <summary>Whether the map and the heroes of a match exist, since a file or a server can contain anything.</summary>
    internal static bool IsSupported(Matching.Result match)
        => DatabaseManager.instance.matches.FindMap(match.mapId, match.pack)?.players?.Length == match.connectedPlayers.Length
            && Array.TrueForAll(match.connectedPlayers, player => player is { user.hero: { } hero } && HeroesManager.GetInfo(hero.clientId) != null);

    /// <summary>Logs an unexpected error of the last file access instead of throwing it, so that the game can end normally.</summary>
    private static void LogError(Task task)
    {
        if (task.Exception?.GetBaseException() is { } error) Log.Error("The matches recorded on this machine couldn't be read or saved", error);
    }

    /// <returns>The result of the step; null if a file is damaged, or can't be read or written.</returns>
    private Task<T?> Do<T>(Func<T> step) where T : class
    {
        var next = task.ContinueWith(_ =>
        {
            try
            {
                return step();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Warning($"The matches recorded on this machine can't be read or saved: {error.Message}");
                return null;
            }
        }, TaskScheduler.Default);
        task = next;
        return next;
    }
}
