using System.Net;
using System.Text;
using Tracora;

namespace Kx.Tests.Tracora;

public sealed class TracoraTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("""[5,7,"Level Finish-2","velmora",{"User Name":"äx\n"}]""", """[5,7,"level_finish_2","velmora",{"user_name":"x"}]""")]
    [InlineData("""[-1,7,null,"velmora",{"a":null}]""", """[0,7,"","velmora",{"a":""}]""")]
    [InlineData("""[5,7,"level","velmora",{"stars":3}]""", """[5,7,"level","velmora",{"stars":"3"}]""")]
    [InlineData("""[5,7,"level","velmora"]""", null)]
    [InlineData("""[5,7,"level","velmora",[]]""", null)]
    [InlineData("""[5,1e99,"level","velmora",{}]""", null)]
    [InlineData("""{"level":5}""", null)]
    [InlineData("level", null)]
    public void EventLinesAreNormalisedOrRejected(string line, string? expected) => Assert.Equal(expected, TracoraEventData.Decode(line)?.Encode());

    [Theory]
    [InlineData(HttpStatusCode.OK, false)]
    [InlineData(HttpStatusCode.NotFound, false)]
    [InlineData(HttpStatusCode.Unauthorized, true)]
    [InlineData(HttpStatusCode.TooManyRequests, true)]
    [InlineData(HttpStatusCode.ServiceUnavailable, true)]
    [InlineData(null, true)]
    public async Task LinesAreResentUntilServerAcceptsOrRefusesThem(HttpStatusCode? answer, bool isSentAgain)
    {
        var heard = new List<string>();
        await Start("first", answer);
        await Start("second", HttpStatusCode.OK);
        Assert.Equal(isSentAgain ? ["first", "first", "second"] : ["first", "second"], heard.Order());

        async Task Start(string name, HttpStatusCode? answer)
        {
            using var buffer = new TracoraFileBuffer(folder, lines =>
            {
                heard.Add(TracoraEventData.Decode(Encoding.ASCII.GetString(lines))!.Event);
                return Task.FromResult(answer);
            });
            await buffer.Append(TracoraEventData.Create("velmora", name, []));
            await buffer.FlushLines();
        }
    }

    /// <summary>Some players never start the game again, and the server's owner wants to know their last steps.</summary>
    [Fact]
    public void TheLastLinesAreSentBeforeTheGameEnds()
    {
        var heard = "";
        using var buffer = new TracoraFileBuffer(folder, lines =>
        {
            heard += Encoding.ASCII.GetString(lines);
            return Task.FromResult<HttpStatusCode?>(HttpStatusCode.OK);
        });
        for (var i = 0; i < 9; i++) buffer.Append(TracoraEventData.Create("velmora", $"step{i}", []));
        buffer.SendRemaining(TimeSpan.FromSeconds(20));
        Assert.Equal(Enumerable.Range(0, 9).Select(i => $"step{i}"), heard.Trim().Split('\n').Select(line => TracoraEventData.Decode(line)!.Event));
    }
}
