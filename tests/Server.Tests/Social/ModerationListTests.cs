/*
 * Checks a list of players kept in a text file, one per line as a name, a number or both, which
 * ModerationList reads while it answers Has and FindReason. The tests change or lock the file at
 * awkward moments and then ask repeatedly until the entry shows up, because a new reading may take
 * a while.
 */
using Server.People;
using Server.Store;

namespace Server.Tests.Social;

public sealed class ModerationListTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly MemoryStore store = new();
    private readonly PlayerRepository players;
    private readonly string file;
    private readonly ModerationList removed;

    public ModerationListTests()
    {
        (players, file) = (new(store, TimeProvider.System), folder["removed.txt"]);
        removed = new(file);
    }

    public void Dispose() => folder.Dispose();

    /// <summary>Without another try the list would only apply after the owner's next change.</summary>
    [Fact]
    public void AnUnreadablePlayerListIsReadAgain()
    {
        File.WriteAllText(file, "Cid #5");
        // FileShare.None keeps others from opening the file. Has must then answer false instead of
        // throwing, and succeed later although the file hasn't changed.
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.False(removed.Has(5, players));
        Assert.True(SpinWait.SpinUntil(() => removed.Has(5, players), TestTimeout.Longest));
    }

    /// <summary>A reason after the number must not make the entry invalid.</summary>
    [Theory]
    [InlineData("Ann #17", "")]
    [InlineData("Ann #17 insults others", "insults others")]
    [InlineData("Ann #17: as bad as Bob #6", "as bad as Bob #6")]
    [InlineData("Ann #17th", null)]
    public void EntryCanHaveAReasonAfterThePlayerId(string line, string? reason)
    {
        File.WriteAllText(file, line);
        // Null means that there is no entry, while an empty text is an entry without a reason.
        // "#17th" is not a number, so that line doesn't count.
        Assert.Equal(reason, removed.FindReason(17, players));
        Assert.False(removed.Has(6, players));
    }

    [Fact]
    public void ChangeDuringANameLookupIsNotMissed()
    {
        File.WriteAllText(file, "Cid");
        // The entry "Cid" has no number and must be looked up in the store, which gives this hook
        // its chance to change the file halfway.
        store.simulatedDelay = () =>
        {
            store.simulatedDelay = () => Task.CompletedTask;
            File.WriteAllText(file, "Cid\nBob #6");
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddSeconds(1)); // a later time stamp, as for a real change
            return Task.CompletedTask;
        };
        Assert.True(SpinWait.SpinUntil(() => removed.Has(6, players), TestTimeout.Longest));
    }

    [Fact]
    public void ChangeDuringARemovalIsNotMissed()
    {
        File.WriteAllText(file, "Cid #5");
        removed.Added += person =>
        {
            // The new entry for 6 can raise Added too, and writing the file again for it would
            // start another round.
            if (person != 5) return;
            File.WriteAllText(file, "Cid #5\nBob #6");
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddSeconds(1));
        };
        Assert.True(SpinWait.SpinUntil(() => removed.Has(6, players), TestTimeout.Longest));
    }
}
