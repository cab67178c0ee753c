using System.Collections.Concurrent;

namespace Desktop.Tests;

public class LinkDoorTests
{
    [Fact]
    public void ASecondStartHandsItsLinksToTheGameThatRuns()
    {
        var folder = $"/somebody/{Guid.NewGuid()}";
        Assert.False(LinkDoor.TryHandOver(folder, "velmora://match/1"));
        using var found = new BlockingCollection<string>();
        using (new LinkDoor(folder, found.Add))
        {
            foreach (var link in new[] { "velmora://match/2", "velmora://match/3" })
            {
                Assert.True(SpinWait.SpinUntil(() => LinkDoor.TryHandOver(folder, link), 10000));
                Assert.True(found.TryTake(out var taken, 10000));
                Assert.Equal(link, taken);
            }
        }
        Assert.False(LinkDoor.TryHandOver(folder, "velmora://match/4"));
    }
}
