using Server.People;
using Server.Store;

namespace Server.Tests.Social;

public sealed class NamedPeopleTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly MemoryStore store = new();
    private readonly Everybody everybody;
    private readonly string file;
    private readonly NamedPeople removed;

    public NamedPeopleTests()
    {
        (everybody, file) = (new(store, TimeProvider.System), folder["removed.txt"]);
        removed = new(file);
    }

    public void Dispose() => folder.Dispose();

    /// <summary>Without another try the list would only apply after the owner's next change.</summary>
    [Fact]
    public void WhatCannotBeReadAtFirstCountsLater()
    {
        File.WriteAllText(file, "Cid #5");
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.False(removed.Has(5, everybody));
        Assert.True(SpinWait.SpinUntil(() => removed.Has(5, everybody), Patience.Longest));
    }

    /// <summary>A reason after the number must not make the entry invalid.</summary>
    [Theory]
    [InlineData("Ann #17", "")]
    [InlineData("Ann #17 insults others", "insults others")]
    [InlineData("Ann #17: as bad as Bob #6", "as bad as Bob #6")]
    [InlineData("Ann #17th", null)]
    public void BehindTheNumberCanStandWhy(string line, string? reason)
    {
        File.WriteAllText(file, line);
        Assert.Equal(reason, removed.FindReason(17, everybody));
        Assert.False(removed.Has(6, everybody));
    }

    [Fact]
    public void WhatIsWrittenWhileTheServerLooksForANameCountsToo()
    {
        File.WriteAllText(file, "Cid");
        store.comeback = () =>
        {
            store.comeback = () => Task.CompletedTask;
            File.WriteAllText(file, "Cid\nBob #6");
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddSeconds(1)); // a later time stamp, as for a real change
            return Task.CompletedTask;
        };
        Assert.True(SpinWait.SpinUntil(() => removed.Has(6, everybody), Patience.Longest));
    }

    [Fact]
    public void WhatIsWrittenWhileTheServerSendsSomebodyAwayCountsToo()
    {
        File.WriteAllText(file, "Cid #5");
        removed.Added += person =>
        {
            if (person != 5) return;
            File.WriteAllText(file, "Cid #5\nBob #6");
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddSeconds(1));
        };
        Assert.True(SpinWait.SpinUntil(() => removed.Has(6, everybody), Patience.Longest));
    }
}
