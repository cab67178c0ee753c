using System.Collections.Concurrent;
using KX.Engine;

namespace Game.Tests;

/// <summary>Collects what is logged, on any thread, until it is disposed.</summary>
internal sealed class CapturedLog : IDisposable
{
    private readonly ConcurrentQueue<(LogLevel level, string text)> heard = [];

    public CapturedLog() => Log.Written += Add;

    public IReadOnlyCollection<(LogLevel level, string text)> lines => heard;

    public IEnumerable<string> texts => heard.Select(line => line.text);

    public void Dispose() => Log.Written -= Add;

    private void Add(LogLevel level, string text, Exception? error) => heard.Enqueue((level, text));
}
