/*
 * Checks how replays are kept in a folder, with one .hdr and one .act file for a match, how they
 * are listed from the newest on, and how old ones are deleted when space is needed. Every test has
 * a temporary folder of its own, which Dispose removes. Save stores a match through the storage
 * under test and then dates its files back, so that their write times agree with the times of the
 * matches.
 */
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Managers.Multiplayer;
using VL2.Matches.Replays;
using static VL2.Gameplay.Battle.Results;

namespace Game.Tests.Matches.Replays;

public sealed class LocalReplayStorageTests : IDisposable
{
    private static readonly DateTimeOffset afternoon = new(2024, 3, 5, 14, 7, 9, TimeSpan.Zero);

    private readonly string folder = Directory.CreateTempSubdirectory("replays-").FullName;
    private readonly LocalReplayStorage storage;

    public LocalReplayStorageTests() => storage = new(folder);

    private IEnumerable<string> files => Directory.GetFiles(folder).Select(path => Path.GetFileName(path)).Order();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void MatchesAreListedNewestFirstWithTheirCommands()
    {
        Save(minute: 0, emotion: 1);
        Save(minute: 5, emotion: 2);
        Save(minute: 3, emotion: 3);
        foreach (var path in Directory.GetFiles(folder, "*_02-09-*")) File.Move(path, path.Replace("replay-2024", "best of 2024")); // by the player
        Assert.Equal(["replay-2024-03-05_02-07-09-PM.act", "replay-2024-03-05_02-07-09-PM.hdr"], files.Take(2));
        // Emotions 1, 2 and 3 were saved for minutes 0, 5 and 3, so newest first gives 2, 3, 1.
        // Reading them from the commands also shows that each header leads to its own commands.
        Assert.Equal([2, 3, 1], storage.LoadHeaders().Select(match => storage.LoadReplay(match).commands.Single().parameters[0]));
    }

    /// <param name="wasAhead">
    /// Whether the clock was a year ahead during the last match. Sorted by that date, every new match would be deleted first.
    /// </param>
    [Theory]
    [InlineData(false, new[] { 2, 1 })]
    [InlineData(true, new[] { 1, 0 })]
    public void TheOldestMatchesMakeRoomForNewOnes(bool wasAhead, int[] left)
    {
        for (var minute = 0; minute < 3; minute++) Save(minute);
        // Minute 2 was saved for 14:09:09, which the file name gives as 02-09-09-PM, so this
        // pattern picks the newest match.
        if (wasAhead)
            foreach (var path in Directory.GetFiles(folder, "*_02-09-*")) File.SetLastWriteTimeUtc(path, DateTime.UtcNow.AddYears(1));
        // Fills the folder to exactly 5000 bytes below the quota. A request for 5000 then fits
        // without deleting, and one byte more must cost a match.
        var others = LocalReplayStorage.filesSizeQuota - 5000 - Directory.GetFiles(folder).Sum(path => new FileInfo(path).Length);
        File.WriteAllBytes(Path.Combine(folder, "others"), new byte[others]);
        Assert.True(storage.CheckAndFlushOldReplays(5000));
        Assert.Equal(3, storage.LoadHeaders().Length);
        Assert.True(storage.CheckAndFlushOldReplays(5001));
        // The map id equals the minute. Normally match 0 goes and 2, 1 stay; with the clock ahead,
        // match 2 has a date in the future and goes first, which leaves 1, 0.
        Assert.Equal(left, storage.LoadHeaders().Select(match => match.mapId));
        // The whole quota can't be freed, because the filler isn't a replay and must be kept. All
        // replays are gone by then, and the result is still false.
        Assert.False(storage.CheckAndFlushOldReplays(LocalReplayStorage.filesSizeQuota));
        Assert.Equal(["others"], files);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("""{ "players": [null] }""")]
    [InlineData("""{ "startBattleTime": 9999999999999999 }""")]
    [InlineData("""{ "script": { "ticks": 9999999999999999 } }""")]
    public void InvalidReplayFilesAreNotListed(string text)
    {
        // A valid match beside the broken file shows that the latter is skipped without spoiling
        // the rest of the list.
        Save(minute: 0);
        File.WriteAllText(Path.Combine(folder, "replay-broken.hdr"), text);
        Assert.Single(storage.LoadHeaders());
    }

    /// <summary>The server that the player uses now may know them by a different id.</summary>
    [Fact]
    public void RecordedVictoriesDontDependOnTheCurrentServer()
    {
        Save(minute: 0, players: [new() { userId = 1_000_777, win = true }, new() { userId = -1, defeat = DefeatStatus.Lose }]);
        var match = storage.LoadHeaders().Single();
        Assert.Equal((LocalStatus.Victory, 1_000_777L), (match.outcome, match.me!.userId));
    }

    [Fact]
    public void AMatchWhoseCommandsAreDamagedOrLostCannotBePlayed()
    {
        Save(minute: 0);
        var match = storage.LoadHeaders().Single();
        var path = Directory.GetFiles(folder, "*.act").Single();
        // Cutting off the last byte makes the data incomplete. This must be told apart from a
        // missing file, hence the two kinds of exception.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..^1]);
        Assert.Throws<InvalidDataException>(() => storage.LoadReplay(match));
        File.Delete(path);
        Assert.Throws<FileNotFoundException>(() => storage.LoadReplay(match));
    }

    /// <summary>
    /// The minute also serves as map id, and the emotion as the parameter of the single command, so
    /// tests can recognise a match by its header or by its commands.
    /// </summary>
    private void Save(int minute, int emotion = 1, params PlayedMatch.Player[] players)
    {
        var time = afternoon.AddMinutes(minute).ToUnixTimeMilliseconds();
        var replay = new ReplayData { matchingParameters = new(), matchingResult = new() };
        var match = new PlayedMatch { mapId = minute, startBattleTime = time, endBattleTime = time + 60_000, script = replay, players = players };
        Assert.True(storage.SaveReplay(match, [new(new(5, 1, 0), NetworkGroup.Players, 2, "SendEmotion_RPC", [emotion])]));
        // Files just written carry the present time, while those of earlier calls were already
        // dated far back, so an age below one day singles out the new ones.
        foreach (var path in Directory.GetFiles(folder)) // only those of this match
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(path) < TimeSpan.FromDays(1))
                File.SetLastWriteTimeUtc(path, afternoon.AddMinutes(minute).UtcDateTime);
    }
}
