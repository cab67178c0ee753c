using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>
/// Somebody who watches a match, some time after it is played. All that they hear is sent beside the match, in its order: however much it is, those
/// who play don't wait for it.
/// </summary>
/// <param name="isTrusted">Whether they see the match as soon as it is played.</param>
internal sealed class Spectator(long person, IClient client, MatchClock clock, bool isTrusted)
{
    /// <summary>By how many milliseconds they see the match late.</summary>
    private const int Delay = 20_000;

    /// <summary>
    /// How many milliseconds before its tick is shown a command is sent. So hardly any comes late, and the match needn't go back for it.
    /// </summary>
    private const int Lead = 1000;

    private readonly Lock access = new();
    private readonly int delay = isTrusted ? Lead : Delay;
    private Task sending = Task.CompletedTask;
    private int heard;
    private bool isGone;

    /// <summary>What they know of the match's time.</summary>
    private (long startTime, bool isResting)? told;

    public readonly long person = person;
    public readonly IClient client = client;

    /// <summary>Tells what they may know by now. A spectator who comes while the time stands still waits until it goes on.</summary>
    public void Follow(Commands commands)
    {
        if (!clock.isSet || (told == null && clock.isResting)) return;
        var news = TakeNews(commands, clock.tick - (delay - Lead) / Module.ONE_TICK_TIME_MS);
        var startTime = clock.startTime + delay;
        if (told == null)
        {
            news = news.Prepend(Write(MessageName.onProgressReady, new LoadedTO { gameStartTime = startTime }))
                .Append(Write(MessageName.onSyncComplete, new SyncComplete { error = "" }));
        }
        if (told != (clock.startTime, clock.isResting))
            news = news.Append(Write(MessageName.SetClock, new ClockTO { gameStartTime = startTime, isPaused = clock.isResting }));
        told = (clock.startTime, clock.isResting);
        Send(news);
    }

    /// <summary>The match has ended.</summary>
    public void SeeOff(Commands commands)
    {
        if (told == null) Send([MatchRules.noWayBack]);
        else Send(TakeNews(commands, long.MaxValue).Append(Write(MessageName.onClose, new SyncedTill { tick = clock.tick })));
    }

    /// <summary>Sends nothing more that could get into their next match.</summary>
    public void Leave()
    {
        lock (access) isGone = true;
    }

    /// <param name="tick">What the players have heard until then is told.</param>
    private IEnumerable<Message> TakeNews(Commands commands, long tick)
    {
        var news = commands.FindHeard(heard, tick);
        heard += news.Length;
        return news.Select(command => new Message(MessageName.onNotifyGame, Convert.ToHexStringLower(command))); // only where they are sent
    }

    private void Send(IEnumerable<Message> news) => sending = sending.ContinueWith(_ =>
    {
        foreach (var message in news)
            lock (access)
                if (!isGone) client.Send(message);
    }, TaskScheduler.Default);

    private static Message Write<T>(string name, T record) => new(name, JSON.Serialize(record));
}
