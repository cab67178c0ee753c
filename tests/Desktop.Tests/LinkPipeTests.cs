using System.Collections.Concurrent;
using System.IO.Pipes;

namespace Desktop.Tests;

public class LinkPipeTests
{
    [Fact]
    public void ASecondStartHandsItsLinksToTheGameThatRuns()
    {
        var folder = $"/somebody/{Guid.NewGuid()}";
        Assert.False(LinkPipe.TrySend(folder, "velmora://match/1"));
        using var found = new BlockingCollection<string>();
        using (new LinkPipe(folder, found.Add))
        {
            using var silent = new NamedPipeClientStream(".", LinkPipe.NameOf(folder), PipeDirection.InOut, PipeOptions.CurrentUserOnly);
            silent.Connect(10000); // a client that sends nothing delays the others only for a moment
            foreach (var link in Enumerable.Range(2, 50).Select(match => $"velmora://match/{match}")) // one right after the other
            {
                Assert.True(SpinWait.SpinUntil(() => LinkPipe.TrySend(folder, link), 10000));
                Assert.True(found.TryTake(out var taken, 10000));
                Assert.Equal(link, taken);
            }
        }
        Assert.False(LinkPipe.TrySend(folder, "velmora://match/1"));
    }

    /// <summary>If a hanging game seemed to have accepted a link, clicking on the game's icon would do nothing at all.</summary>
    [Fact]
    public void AHangingGameDoesntConfirmALink()
    {
        var folder = $"/somebody/{Guid.NewGuid()}";
        using var silent = new NamedPipeServerStream(LinkPipe.NameOf(folder), PipeDirection.InOut, 1, PipeTransmissionMode.Byte,
            PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        Assert.False(LinkPipe.TrySend(folder, ""));
    }

    /// <summary>Even if closing the connection fails, the game must be able to end normally, because it has yet to save.</summary>
    [Fact]
    public void TheGameEndsNormallyEvenIfClosingTheLinkPipeFails()
    {
        if (OperatingSystem.IsWindows()) return;
        var folder = $"/somebody/{Guid.NewGuid()}";
        var inTheWay = Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), $"CoreFxPipe_{LinkPipe.NameOf(folder)}"));
        new LinkPipe(folder, _ => { }).Dispose();
        inTheWay.Delete();
    }
}
