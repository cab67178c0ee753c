/*
 * Checks how the SQLite match archive keeps, forgets and repairs matches. Matches go in through
 * Add and are looked up by id with Find, by player with FindOf and by beaten rating with FindBest.
 * Tests of old or damaged files run in three steps: a first archive writes a match and is
 * disposed, the file is altered from outside, and a second archive opens the same path. Change
 * makes such alterations with plain SQL, and Create supplies small matches that tests adapt with
 * "with".
 */
using Microsoft.Data.Sqlite;
using Server.Store;

namespace Server.Tests.Store;

public sealed class MatchArchiveTests
{
    private const int Ann = 1, Bob = 2;

    /// <summary>Each player keeps twenty matches. A match is stored once for all of them.</summary>
    [Fact]
    public async Task MatchIsDeletedWhenNoPlayerRemembersIt()
    {
        using var folder = new TestFolder();
        using var archive = new MatchArchive(folder["matches.db"], long.MaxValue);
        await archive.Add(Create(1, Ann, Bob));
        await archive.Add(Create(2, Ann));
        // Ann now has 22 matches, so 1 and 2 drop off her list. Bob still remembers match 1, but
        // nobody remembers match 2, which therefore disappears.
        for (var id = 3; id <= 22; id++) await archive.Add(Create(id, Ann));
        Assert.Equal(Enumerable.Range(3, 20).Reverse(), archive.FindOf(Ann).Select(match => (int)match.id));
        Assert.Equal((1, null), (archive.Find(1)?.id, archive.Find(2)));
        await archive.DeletePlayer(Bob);
        Assert.Null(archive.Find(1));
    }

    [Fact]
    public async Task BestMatchesOfTheWeekAreKept()
    {
        // In milliseconds. 20 * Day is 1,728,000,000 and still fits an int; from 25 days on the
        // constant expression wouldn't compile.
        const int Day = 86_400_000;
        using var folder = new TestFolder();
        using var archive = new MatchArchive(folder["matches.db"], long.MaxValue);
        // Its rating would put it first, but its time lies after that of every match added later,
        // so the lists below must not contain it.
        await archive.Add(Create(99, Ann) with { time = 20 * Day, beatenRating = 9000 }); // while the clock was wrong
        await archive.Add(Create(1, Ann) with { time = 1 * Day, beatenRating = 5000 });
        await archive.Add(Create(2, Ann) with { time = 5 * Day, beatenRating = 1000 });
        await archive.Add(Create(3, Ann) with { time = 6 * Day, beatenRating = 2000 });
        await archive.Add(Create(4, Ann) with { time = 6 * Day });
        // From here on only their beaten ratings keep matches 1, 2 and 3. Match 4 has none, so it
        // goes with Ann.
        await archive.DeletePlayer(Ann);
        Assert.Equal([1, 3, 2], archive.FindBest(since: 0).Select(match => (int)match.id));
        Assert.Equal([3, 2], archive.FindBest(since: 2 * Day).Select(match => (int)match.id));
        Assert.Null(archive.Find(4));

        // The new matches are eight days younger than match 1, which drops out despite its 5000
        // points. Match 3 with 2000 stays first, and the matches with 1500 fill the other places,
        // so match 2 with 1000 is deleted.
        for (var id = 5; id < 5 + RecordedMatch.Remembered; id++) await archive.Add(Create(id, Bob) with { time = 9 * Day, beatenRating = 1500 });
        var best = archive.FindBest(since: 0);
        Assert.Equal((RecordedMatch.Remembered, 3, null), (best.Length, (int)best[0].id, archive.Find(2)));
    }

    [Fact]
    public async Task OldFileWithoutBestMatchesIsUpgraded()
    {
        using var folder = new TestFolder();
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue)) await archive.Add(Create(1, Ann));
        // Leaves a file that has matches but neither the table of victories nor its trigger.
        // Opening it must create them again without losing match 1.
        Change(folder["matches.db"], "DROP TRIGGER forgottenVictory; DROP TABLE victories");
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue))
        {
            await archive.Add(Create(2, Ann) with { beatenRating = 100 });
            Assert.Equal((2, 1), (archive.FindOf(Ann).Length, archive.FindBest(since: 0).Length));
        }
    }

    [Fact]
    public async Task OldestMatchesAreDeletedWhenTheArchiveIsFull()
    {
        using var folder = new TestFolder();
        using var archive = new MatchArchive(folder["matches.db"], 200_000);
        // Every match has another player, so only the size limit can delete any. Three games take
        // 150,000 bytes, and a fourth would reach the limit even without its header.
        for (var id = 1; id <= 10; id++) await archive.Add(Create(id, id) with { game = new byte[50_000] });
        Assert.Equal([8, 9, 10], Enumerable.Range(1, 10).Where(id => archive.Find(id) != null));
        // Ten games are 500,000 bytes, so the space of deleted matches has to be reused or given
        // back.
        Assert.InRange(new FileInfo(folder["matches.db"]).Length, 0, 300_000);
    }

    /// <summary>Anyone can play on custom maps with many pictures.</summary>
    [Fact]
    public async Task LargeMatchesReplaceOnlyOtherLargeMatches()
    {
        using var folder = new TestFolder();
        using var archive = new MatchArchive(folder["matches.db"], 4_000_000);
        await archive.Add(Create(1, Ann));
        // Only two large games stay, 900,000 bytes of the 4,000,000 allowed, so large matches get
        // just a part of the archive. The small match 1 survives although it is the oldest.
        for (var id = 2; id <= 10; id++) await archive.Add(Create(id, Bob) with { game = new byte[450_000] });
        Assert.Equal([1, 9, 10], Enumerable.Range(1, 10).Where(id => archive.Find(id) != null));
    }

    /// <summary>Anyone can request anybody's list again and again, and all players wait while it is read.</summary>
    [Fact]
    public async Task MatchListsContainOnlyHeaders()
    {
        using var folder = new TestFolder();
        using var archive = new MatchArchive(folder["matches.db"], long.MaxValue);
        await archive.Add(Create(1, Ann) with { beatenRating = 100 });
        Assert.All([.. archive.FindOf(Ann), .. archive.FindBest(since: 0)], match => Assert.Equal((1, 0), (match.header.Length, match.game.Length)));
        Assert.Equal([1, 2, 3], archive.Find(1)!.game);
    }

    [Theory]
    [InlineData("header")]
    [InlineData("game")]
    public async Task ADamagedMatchIsNoticed(string part)
    {
        using var folder = new TestFolder();
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue)) await archive.Add(Create(1, Ann));
        // The header was the single byte 1, so here its length stays the same and only the
        // checksum can tell. A damaged game can show only in Find, because lists come without
        // games.
        Change(folder["matches.db"], $"UPDATE matches SET {part} = X'07'");
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue))
            Assert.Null(part == "header" ? archive.FindOf(Ann).FirstOrDefault() : archive.Find(1));
    }

    /// <summary>In older files the checksum doesn't cover headers alone.</summary>
    [Fact]
    public async Task MatchesOfOlderFilesAreStillRead()
    {
        using var folder = new TestFolder();
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue)) await archive.Add(Create(1, Ann));
        // One sum over the header [1] followed by the game [1, 2, 3].
        Change(folder["matches.db"], $"UPDATE matches SET sum = {Checksum.Of(1, [1, 1, 2, 3])}");
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue))
            Assert.Equal((1, 1), (archive.FindOf(Ann).Length, (int)archive.Find(1)!.id));
    }

    [Fact]
    public async Task DamagedArchiveFileIsReplaced()
    {
        using var folder = new TestFolder();
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue)) await archive.Add(Create(1, Ann));
        var bytes = File.ReadAllBytes(folder["matches.db"]);
        // The first 100 bytes are the file header of SQLite. They stay intact, so the file still
        // looks like a database while its contents are garbage.
        bytes.AsSpan(100).Fill(7);
        File.WriteAllBytes(folder["matches.db"], bytes);
        using (var archive = new MatchArchive(folder["matches.db"], long.MaxValue))
        {
            Assert.Empty(archive.FindOf(Ann));
            await archive.Add(Create(2, Ann));
            Assert.Equal(2, Assert.Single(archive.FindOf(Ann)).id);
        }
    }

    private static void Change(string file, string text)
    {
        // A pooled connection would keep the file open after Dispose, in the way of whoever opens,
        // overwrites or deletes it next.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    private static RecordedMatch Create(int id, params long[] people) => new(id, people, [(byte)id], [1, 2, 3]);
}
