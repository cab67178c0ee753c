using System.Buffers;
using System.Net.Sockets;
using System.Text;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Bench;

/// <summary>What somebody can send who wants to keep a server from answering others. All of it goes on until it is ended.</summary>
internal static class Floods
{
    private const int Lines = 30, WordsOnEach = 900, Strangers = 60, EmptyBattles = 170_000, Connections = 16, CallsOnEach = 40;

    /// <summary>Then another one takes its place.</summary>
    private static readonly TimeSpan timeOfLine = TimeSpan.FromSeconds(0.5);

    /// <summary>One person says the same thing on many lines.</summary>
    public static Task Talk(MatchAddress address, Message word, CancellationToken end)
    {
        var words = new ArrayBufferWriter<byte>();
        MessageCodec.Write(new(MessageName.Connect, address.ticket), words);
        for (var i = 0; i < WordsOnEach; i++) MessageCodec.Write(word, words);
        return Send(address.host, address.port, words.WrittenMemory, Lines, end);
    }

    /// <summary>Somebody whom the server doesn't know names a port that there isn't, at which it would have to answer.</summary>
    public static Task NameWrongPort(HttpClient server, CancellationToken end)
    {
        string[] head = [$"POST /{Calls.SignIn.Enter.path} HTTP/1.1", "Host: 127.0.0.1:99999", "Content-Type: application/json",
            "Content-Length: 11"];
        var call = string.Join("\r\n", [.. head, "", """{"data":{}}"""]);
        var calls = Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat(call, CallsOnEach)));
        return Send(server.BaseAddress!.Host, server.BaseAddress.Port, calls, Connections, end);
    }

    /// <summary>The same tells of very many battles, and there is nothing in them.</summary>
    public static async Task TellOfBattles(HttpClient server, CancellationToken end)
    {
        var text = $$$"""{"data":{"items":[{{{string.Join(',', Enumerable.Repeat("{}", EmptyBattles))}}}]}}""";
        await Task.WhenAll(Enumerable.Range(0, Strangers).Select(async _ =>
        {
            while (!end.IsCancellationRequested)
            {
                using var content = new StringContent(text, Encoding.UTF8, "application/json");
                try
                {
                    using var answer = await server.PostAsync(Calls.Campaign.TellAll.path, content, end);
                }
                catch (Exception error) when (error is HttpRequestException or OperationCanceledException) { } // the server has had enough
                await Task.Delay(timeOfLine, CancellationToken.None);
            }
        }));
    }

    /// <summary>Nobody reads what the server answers.</summary>
    /// <param name="lines">So many at the same time.</param>
    private static Task Send(string host, int port, ReadOnlyMemory<byte> words, int lines, CancellationToken end)
        => Task.WhenAll(Enumerable.Range(0, lines).Select(async _ =>
        {
            while (!end.IsCancellationRequested)
            {
                using var line = new Socket(SocketType.Stream, ProtocolType.Tcp);
                var pause = Task.Delay(timeOfLine, CancellationToken.None);
                try
                {
                    await line.ConnectAsync(host, port, end);
                    await line.SendAsync(words, end);
                }
                catch (Exception error) when (error is SocketException or OperationCanceledException) { } // the server has had enough
                await pause;
            }
        }));
}
