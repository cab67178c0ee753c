using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>A person who watches a match. A background task sends them the commands, so that players don't wait for it.</summary>
/// <param name="isTrusted">Whether the person may watch almost live, without the usual delay.</param>
internal sealed class Spectator(long person, IClient client, MatchClock clock, bool isTrusted)
{
    /// <summary>How many milliseconds spectators normally lag behind the players.</summary>
    private const int Delay = 20_000;

    /// <summary>How many milliseconds a command is sent before its tick is shown, so that few commands come late and need a rollback.</summary>
    private const int Lead = 1000;

    private readonly Lock mutex = new();
    private readonly int delay = isTrusted ? Lead : Delay;
    private Task sending = Task.CompletedTask;
    private int sentCount;
    private bool isGone;

    /// <summary>The state of the match's clock that was last sent to the spectator.</summary>
    private (long startTime, bool isPaused)? lastSent;

    public readonly long person = person;
    public readonly IClient client = client;

    /// <summary>
    /// Sends everything that the spectator may know by now. A spectator who joins while the match is paused waits until it continues.
    /// </summary>
    public void Follow(MatchCommands commands)
    {
        if (!clock.isSet || (lastSent == null && clock.isPaused)) return;
        var news = TakeNews(commands, clock.tick - (delay - Lead) / Module.ONE_TICK_TIME_MS);
        var startTime = clock.startTime + delay;
        if (lastSent == null)
        {
            news = news.Prepend(Write(MessageName.onProgressReady, new LoadedTO { gameStartTime = startTime }))
                .Append(Write(MessageName.onSyncComplete, new SyncComplete { error = "" }));
        }
        if (lastSent != (clock.startTime, clock.isPaused))
            news = news.Append(Write(MessageName.SetClock, new ClockTO { gameStartTime = startTime, isPaused = clock.isPaused }));
        lastSent = (clock.startTime, clock.isPaused);
        Send(news);
    }

    /// <summary>Called when the match has ended.</summary>
    public void SendEnd(MatchCommands commands)
    {
        if (lastSent == null) Send([MatchRules.matchIsOver]);
        else Send(TakeNews(commands, long.MaxValue).Append(Write(MessageName.onClose, new SyncedTill { tick = clock.tick })));
    }

    /// <summary>Stops sending, since the client could take further messages for those of its next match.</summary>
    public void Leave()
    {
        lock (mutex) isGone = true;
    }

    /// <param name="tick">Commands that the players received after this tick are left out.</param>
    private IEnumerable<Message> TakeNews(MatchCommands commands, long tick)
    {
        var news = commands.GetAddedUntil(sentCount, tick);
        sentCount += news.Length;
        return news.Select(command => new Message(MessageName.onNotifyGame, Convert.ToHexStringLower(command))); // converted only when they are sent
    }

    private void Send(IEnumerable<Message> news) => sending = sending.ContinueWith(_ =>
    {
        foreach (var message in news)
            lock (mutex)
                if (!isGone) client.Send(message);
    }, TaskScheduler.Default);

    private static Message Write<T>(string name, T record) => new(name, JSON.Serialize(record));
}
