/*
 * Keeps several tasks busy with entering and leaving rooms over real connections, and records how
 * long each entry takes. Each task signs in once, keeps one connection, and repeats its round
 * until DisposeAsync cancels the shared token and waits for the tasks to finish. They all add to
 * the same list under a lock on it, so whoever reads or clears the list while they run has to take
 * that lock too.
 */
using System.Diagnostics;
using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;

namespace Bench;

/// <summary>People who open a room and leave it again, over and over.</summary>
internal sealed class RoomOpeners : IAsyncDisposable
{
    private const int People = 10, FrameTime = 5, Pause = 1200;

    private readonly CancellationTokenSource end = new();
    private readonly Task[] visitors;

    public RoomOpeners(HttpClient client) => visitors = [.. Enumerable.Range(0, People).Select(_ => Task.Run(() => Live(client)))];

    /// <summary>How many milliseconds each entry into a room has taken. The caller clears the list.</summary>
    public List<double> times { get; } = [];

    public async ValueTask DisposeAsync()
    {
        end.Cancel();
        await Task.WhenAll(visitors);
        end.Dispose();
    }

    private async Task Live(HttpClient client)
    {
        var address = await ServerCaller.FindMatchServer(client, (await ServerCaller.SignIn(client)).token!);
        var connection = new MultiplayerManager(new TcpConnector(), TimeProvider.System.GetMonotonicTime);
        connection.Connect(address);
        while (!end.IsCancellationRequested)
        {
            // In the first round, this time includes the wait until the connection is accepted,
            // since Connect doesn't wait for that.
            var start = Stopwatch.GetTimestamp();
            var room = await Enter(connection);
            lock (times) times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            room?.Leave();
            await Task.Delay(Pause);
        }
        connection.Disconnect();
    }

    /// <returns>The room; null if the measurement has ended first.</returns>
    private async Task<Room?> Enter(MultiplayerManager connection)
    {
        var (roomClient, isAsked, room) = (new RoomClient(connection), false, default(Room));
        while (room == null && !end.IsCancellationRequested)
        {
            // Nothing else updates this connection, so the loop has to do it in each pass while it
            // waits for an answer.
            connection.Update(battleTick: null);
            if (connection.isAccepted && !isAsked)
            {
                // Set before the request, so that later passes don't send it again. The last
                // callback clears it, and the next pass then asks once more.
                isAsked = true;
                roomClient.Create(new(), entered => room = entered, _ => isAsked = false);
            }
            await Task.Delay(FrameTime);
        }
        return room;
    }
}
