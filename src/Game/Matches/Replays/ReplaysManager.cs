using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Story;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches.Replays;

/// <summary>
/// Finds past matches, so that players can watch their replays: local ones from this machine's files, and online ones from the server. File access
/// runs on another thread, one step after the other, so that a list requested after a match already includes it.
/// </summary>
public sealed class ReplaysManager : BaseManager<ReplaysManager>
{
    private readonly LocalReplayStorage storage = new(PlayedMatch.folder);
    private Task work = Task.CompletedTask;

    /// <summary>Whether a replay would still have the same result with the current rules and records.</summary>
    public static bool IsValid(PlayedMatch match)
        => match.exact == RulesMark.Current && (match.matchId != 0 || CanMeet(match.script!.matchingResult));

    public void SaveReplay(PlayedMatch match, Battle battle)
    {
        var script = MatchScript.Of(battle);
        match.script = script with { commands = [] };
        // The game may release these at its end before the step runs. The copies also keep the step from holding the whole match in memory.
        var (pack, packs, shared) = (battle.mapHeader.pack, DatabaseManager.instance.packs, SharedMaps.marks);
        Do(() =>
        {
            match.exact = RulesMark.Current;
            if (pack != null) PackShelf.Keep(pack);
            if (!storage.SaveReplay(match, script.commands)) throw new IOException("There is no room for the last match");
            packs.KeepOnly(() => storage.LoadHeaders().Select(match => match.pack).Concat(shared));
            return match;
        });
    }

    /// <summary>Saves the player-made map of an online match. The server saves everything else.</summary>
    public void SaveMap(Battle battle)
    {
        if (battle.mapHeader.pack is not { } pack) return;
        SharedMaps.Add(pack.mark);
        Do(() =>
        {
            PackShelf.Keep(pack);
            return pack;
        });
    }

    /// <summary>Waits for all work with files, before the program ends.</summary>
    public void FinishWork() => work.ContinueWith(LogFault, TaskScheduler.Default).Wait();

    /// <summary>Lists the matches of this machine, the latest first.</summary>
    public async Task<PlayedMatch[]> LoadHeaders() => await Do(() =>
    {
        _ = RulesMark.Current; // the list needs it, and computing it takes a moment
        return storage.LoadHeaders();
    }) ?? [];

    /// <summary>Finishes the work with files, since the next manager, after a restart of the game, works with the same ones.</summary>
    protected override void OnDestroy() => FinishWork();

    /// <summary>Loads a match as it can be played again; null when its commands are lost or damaged.</summary>
    public Task<MatchScript?> LoadReplay(PlayedMatch match)
        => match.matchId != 0 ? ServerReplayStorage.LoadReplay(match.matchId) : Do(() => storage.LoadReplay(match));

    /// <summary>Whether the map and the heroes of a match exist, since a file or a server can contain anything.</summary>
    internal static bool CanMeet(Matching.Result match)
        => DatabaseManager.instance.matches.FindMap(match.mapId, match.pack)?.players?.Length == match.connectedPlayers.Length
            && Array.TrueForAll(match.connectedPlayers, player => player is { user.hero: { } hero } && HeroesManager.GetInfo(hero.clientId) != null);

    /// <summary>Logs an error of the last step, so that it doesn't disturb the end of the game.</summary>
    private static void LogFault(Task work)
    {
        if (work.Exception?.GetBaseException() is { } fault) Log.Error("The matches of this machine couldn't be kept", fault);
    }

    /// <returns>The result of the step; null if the files can't be read or written.</returns>
    private Task<T?> Do<T>(Func<T> step) where T : class
    {
        var next = work.ContinueWith(_ =>
        {
            try
            {
                return step();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Warning($"The matches of this machine: {error.Message}");
                return null;
            }
        }, TaskScheduler.Default);
        work = next;
        return next;
    }
}
