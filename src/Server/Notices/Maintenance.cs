using System.Collections.Concurrent;
using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Notices;

/// <summary>Sends the owner's announcements to all players, and closes the server for maintenance. Running matches can still end then.</summary>
public sealed class Maintenance(GameServer server)
{
    private static readonly TimeSpan pause = TimeSpan.FromSeconds(1);

    /// <summary>While the server is closed, players who are idle for this many milliseconds are disconnected.</summary>
    internal const long IdleTimeout = 60_000;

    /// <summary>The players who are idle while the server is closed, and since when.</summary>
    private readonly ConcurrentDictionary<long, long> leaving = [];

    /// <summary>Whether the server is closed for maintenance.</summary>
    internal bool isClosed => said?.IsClosing(server.clock.GetUnixTime()) == true;

    private AnnouncementFile file => server.owner.announcement;

    private Announcement? said => file.latest;

    internal async Task Watch(CancellationToken end)
    {
        while (!end.IsCancellationRequested)
        {
            CheckAnnouncement();
            await Task.Delay(pause, server.clock, end).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    internal void CheckAnnouncement()
    {
        if (file.Reload() && said != null)
        {
            Log.Info("Showing the announcement to all players who are online");
            foreach (var session in server.matches.FindPresent()) SendAnnouncement(session.Send);
        }
        if (isClosed) Close();
        else leaving.Clear();
    }

    /// <summary>Sends the current announcement to a client, if there is one.</summary>
    internal void SendAnnouncement(Action<Message> send)
    {
        var now = server.clock.GetUnixTime();
        if (said is { } words && !words.IsOver(now)) send(new(MessageName.OnNotifyBase, JSON.Serialize(words.CreateMessage(file.number, now))));
    }

    /// <summary>Refuses players who want to sign in while the server is closed.</summary>
    /// <exception cref="RefusedException">The server is closed.</exception>
    internal void CheckOpen()
    {
        if (isClosed) throw Refuse();
    }

    /// <summary>Refuses a player's call while the server is closed, unless they are still connected, or have a match or a room.</summary>
    /// <exception cref="RefusedException">The server is closed.</exception>
    internal async ValueTask CheckOpen(long person)
    {
        if (isClosed && !server.presence.FindServers(person).Any() && !await server.matches.serverSelector.IsExpectedAnywhere(person)) throw Refuse();
    }

    private RefusedException Refuse() => new(ErrorCode.MAINTENANCE, "The server is closed for maintenance")
    {
        details = said is { } words ? JSON.Serialize(words.Explain(server.clock.GetUnixTime())) : null,
    };

    private void Close()
    {
        server.matches.customRooms.CloseIdle();
        var now = server.clock.GetUnixTime();
        foreach (var session in server.matches.FindPresent())
            if (session.hasReasonToStay) leaving.TryRemove(session.person, out _);
            else if (now - leaving.GetOrAdd(session.person, now) >= IdleTimeout) session.Close();
    }
}
