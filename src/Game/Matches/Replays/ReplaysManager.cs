using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Heroes;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using static VL2.ServerApi.HistoryListTO;

namespace VL2.Matches.Replays;

/// <summary>
/// Keeps the matches that were played on this machine, so that people can watch them again. Its work with files is done beside the game, one
/// thing after the other: a list that is asked for after a match knows of it.
/// </summary>
public sealed class ReplaysManager : BaseManager<ReplaysManager>
{
    private readonly LocalReplayStorage storage = new(Path.Combine(DataFolder.Path, "Replays"));
    private Task work = Task.CompletedTask;

    /// <summary>Whether the match would be the same again by the rules and records of today.</summary>
    public static bool IsValid(HistoryItem match)
        => match.clientVersion == $"{ProductInfo.VERSION}" && match.exact == RulesMark.Current && CanMeet(match.script!.matchingResult);

    public void SaveReplay(HistoryItem match, Battle battle)
    {
        var script = MatchScript.Of(battle);
        match.script = script with { commands = [] };
        match.clientVersion = $"{ProductInfo.VERSION}";
        Do(() =>
        {
            match.exact = RulesMark.Current;
            if (!storage.SaveReplay(match, script.commands)) Log.Warning("There is no room for the last match");
            return true;
        });
    }

    /// <summary>The latest first.</summary>
    public Task<HistoryItem[]> LoadHeaders() => Do(() =>
    {
        _ = RulesMark.Current; // whoever shows the list needs it, and to count it takes a moment
        return storage.LoadHeaders();
    });

    /// <summary>A match as it can be played again; none when its commands are lost or damaged.</summary>
    public Task<MatchScript?> LoadReplay(HistoryItem match) => Do(() => storage.LoadReplay(match));

    /// <summary>A file can say anything.</summary>
    private static bool CanMeet(Matching.Result match)
        => DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == match.mapId)?.players?.Length == match.connectedPlayers.Length
            && Array.TrueForAll(match.connectedPlayers, player => HeroesManager.GetInfo(player.user.hero.clientId) != null);

    private Task<T> Do<T>(Func<T> step)
    {
        var next = work.ContinueWith(_ => step(), TaskScheduler.Default);
        work = next;
        return next;
    }
}
