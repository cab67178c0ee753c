using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Engine;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Matches.Replays;

/// <summary>
/// Stores the last local matches in a folder. Each has two files: a header for the list of matches, and the commands. The oldest matches are deleted
/// when the files would exceed <see cref="filesSizeQuota"/>.
/// </summary>
public sealed class LocalReplayStorage(string folder)
{
    /// <summary>The greatest total size of all files, in bytes.</summary>
    public const int filesSizeQuota = 10_000_000;

    private const string HeaderEnding = ".hdr", ActionsEnding = ".act";

    private static readonly JsonSerializerOptions format = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>Saves a match. The header is written last, so that each match in the list is complete.</summary>
    /// <returns>Whether there was enough space.</returns>
    public bool SaveReplay(PlayedMatch match, IReadOnlyCollection<NetworkPackage> commands)
    {
        var (header, actions) = (JsonSerializer.SerializeToUtf8Bytes(match, format), NetworkPackageRawData.Pack(commands));
        Directory.CreateDirectory(folder);
        if (!CheckAndFlushOldReplays(header.Length + actions.Length)) return false;
        AtomicFile.Write(PathOf(match) + ActionsEnding, actions);
        AtomicFile.Write(PathOf(match) + HeaderEnding, header);
        return true;
    }

    /// <summary>Reads all headers, the latest match first. Invalid files are skipped.</summary>
    public PlayedMatch[] LoadHeaders()
        => !Directory.Exists(folder) ? [] : [.. Directory.GetFiles(folder, $"*{HeaderEnding}").Select(ReadHeader).OfType<PlayedMatch>()
            .OrderByDescending(match => match.startBattleTime)];

    /// <summary>Loads a match for its replay.</summary>
    /// <exception cref="InvalidDataException">The commands are damaged.</exception>
    public ReplayData LoadReplay(PlayedMatch match)
        => match.script! with { commands = NetworkPackageRawData.Unpack(Read((match.path ?? PathOf(match)) + ActionsEnding)) };

    /// <summary>Makes space by deleting the oldest matches, including incomplete ones.</summary>
    /// <returns>Whether there is room now.</returns>
    public bool CheckAndFlushOldReplays(long minSizeRequired)
    {
        var room = filesSizeQuota - new DirectoryInfo(folder).EnumerateFiles().Sum(file => file.Length);
        var matches = new DirectoryInfo(folder).EnumerateFiles("replay-*").GroupBy(file => Path.ChangeExtension(file.FullName, null))
            .OrderBy(files => files.Min(GetTime)).ToList();
        foreach (var files in matches)
        {
            if (room >= minSizeRequired) break;
            foreach (var file in files.OrderBy(file => file.Extension != HeaderEnding))
            {
                room += file.Length;
                file.Delete();
            }
        }
        return room >= minSizeRequired;
    }

    /// <summary>
    /// Returns when a file was written. If a wrong clock has set a time more than a day in the future, the file counts as the oldest. Otherwise it
    /// would be deleted last.
    /// </summary>
    private static DateTime GetTime(FileInfo file)
        => file.LastWriteTimeUtc < WallClock.UtcNow.UtcDateTime.AddDays(1) ? file.LastWriteTimeUtc : default;

    private string PathOf(PlayedMatch match)
        => Path.Combine(folder, $"replay-{TimeManager.JavaTimeStampToDateTime(match.startBattleTime).ToUniversalTime():yyyy-MM-dd_hh-mm-ss-tt}");

    private static byte[] Read(string path) => AtomicFile.Read(path, filesSizeQuota);

    private static PlayedMatch? ReadHeader(string path)
    {
        try
        {
            if (JsonSerializer.Deserialize<PlayedMatch>(Read(path), format) is not { } match || !IsSound(match)) return null;
            match.path = Path.ChangeExtension(path, null);
            foreach (var player in match.players) player.hasSatHere = player.userId > 0; // in local matches nobody plays at another machine
            return match;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or JsonException)
        {
            Log.Warning($"{path} can't be read as a recorded match: {error.Message}");
            return null;
        }
    }

    /// <summary>Whether the values of a saved match are plausible. Anybody can edit its file.</summary>
    private static bool IsSound(PlayedMatch match)
        => match.startBattleTime >= 0 && match.startBattleTime <= DateTimeOffset.MaxValue.ToUnixTimeMilliseconds()
            && match.endBattleTime - match.startBattleTime is >= 0 and <= ReplayData.MaxTicks * Network.Module.ONE_TICK_TIME_MS
            && match.script is { ticks: >= 0 and <= ReplayData.MaxTicks }
            && Array.TrueForAll(match.players, player => player is not null);
}
