using Server.People;
using Server.Social;
using Server.Store;

namespace Server.Tests.Social;

public sealed class NamedPeopleTests : IDisposable
{
    private readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>Or it would only count once the owner writes it again.</summary>
    [Fact]
    public void WhatCannotBeReadAtFirstCountsLater()
    {
        var everybody = new Everybody(new MemoryStore(), new Clock());
        File.WriteAllText(folder["removed.txt"], "Cid #5");
        var removed = new NamedPeople(folder["removed.txt"]);
        using (File.Open(folder["removed.txt"], FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.False(removed.Has(5, everybody));
        Assert.True(SpinWait.SpinUntil(() => removed.Has(5, everybody), Patience.Longest));
    }
}
