using System.Diagnostics;
using VL2.ServerApi;

namespace Bench;

/// <summary>People who look around in the menu while others play.</summary>
internal sealed class MenuVisitors : IAsyncDisposable
{
    private const int People = 20, Pause = 100;

    private readonly CancellationTokenSource end = new();
    private readonly Task[] visitors;
    private readonly List<double> all = [];

    public MenuVisitors(HttpClient client) => visitors = [.. Enumerable.Range(0, People).Select(_ => Task.Run(() => Live(client)))];

    /// <summary>Returns the durations that were measured since this was last called, in milliseconds.</summary>
    public List<double> TakeTimes()
    {
        lock (all)
        {
            List<double> times = [.. all];
            all.Clear();
            return times;
        }
    }

    public async ValueTask DisposeAsync()
    {
        end.Cancel();
        await Task.WhenAll(visitors);
        end.Dispose();
    }

    /// <summary>Calls the server again and again. Every second call changes something.</summary>
    private async Task Live(HttpClient client)
    {
        var token = (await ServerCaller.SignIn(client)).token;
        for (var i = 0; !end.IsCancellationRequested; i++)
        {
            var start = Stopwatch.GetTimestamp();
            if (i % 2 == 0) await ServerCaller.Do(client, Calls.Profile.Get, new ProfileRequestTO(), token);
            else await ServerCaller.Do(client, Calls.Profile.SetLanguage, new SetLanguageTO { appLang = i }, token);
            lock (all) all.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            await Task.Delay(Pause);
        }
    }
}
