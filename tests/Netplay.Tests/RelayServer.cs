/*
 * Plays the server for several LocalClients in one process. Accept hooks up a client, and Hear
 * then answers each of its messages. A match starts in stages: Match, Ready and SetProgress are
 * each answered to all clients once as many have come as there are players. After that, commands
 * are passed on to the others and kept, so that a client that reconnects can be sent all of them
 * again.
 */
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

/// <summary>Brings clients together for a match, and tells each what the others do. It trusts them, and judges nothing.</summary>
internal sealed class RelayServer(Matching.Result match)
{
    private const long Countdown = 3000;

    private readonly List<LocalClient> clients = [];
    private readonly Dictionary<string, int> waiting = [];

    /// <summary>As they travel.</summary>
    public readonly List<string> commands = [];
    public long now = 50_000_000;

    /// <summary>No line holds for longer than a moment.</summary>
    public bool isDown { get; set; }

    /// <summary>Said at the very moment in which everybody has loaded the match.</summary>
    public required NetworkPackage firstCommand { get; init; }

    public void Accept(LocalClient client)
    {
        clients.Add(client);
        client.onMessage = message => Hear(client, message);
        client.onLost = () => clients.Remove(client);
    }

    /// <summary>
    /// The index refers to the clients connected now, in order of arrival; those behind a lost
    /// client move up.
    /// </summary>
    public void Cut(int client) => clients[client].Close();

    private void Hear(LocalClient client, Message message)
    {
        switch (message.func)
        {
            // Only new connections are refused while the server is down; messages on open lines
            // are still answered.
            case MessageName.Connect when isDown: client.Close(); break;
            case MessageName.Connect: client.Send(new(MessageName.Connected)); break;
            case MessageName.Ping: client.Send(new(MessageName.onPing, $"[{JSON.Deserialize<PingTO>(message.msg)!.ms},{now}]")); break;
            // The condition also counts the message, so it must be evaluated once for each one.
            case MessageName.Match when AreAllHere(message): SendToAll(MessageName.onReadyToCountdown); break;
            case MessageName.Ready when AreAllHere(message): SendToAll(MessageName.onReady, JSON.Serialize(match)); break;
            case MessageName.SetProgress when AreAllHere(message):
                SendToAll(MessageName.onProgressReady, JSON.Serialize(new LoadedTO { gameStartTime = now + Countdown }));
                // Without a sender it goes to everybody, and only after the start time, so clients
                // can get both in one go.
                Tell(CommandText.Write(firstCommand), null);
                break;
            case MessageName.NotifyGame: Tell(message.msg, client); break;
            case MessageName.MatchReconnect:
                // Replays everything from the beginning, including the client's own commands.
                // onSyncComplete must come last, since it tells the client that nothing is
                // missing.
                foreach (var command in commands) client.Send(new(MessageName.onNotifyGame, command));
                client.Send(new(MessageName.onSyncComplete));
                break;
        }
    }

    private bool AreAllHere(Message message)
    {
        waiting[message.func] = waiting.GetValueOrDefault(message.func) + 1;
        // Counts messages by name, not by sender. With two players the second message gives true;
        // a third doesn't, so a stage is never announced twice.
        return waiting[message.func] == match.connectedPlayers.Length;
    }

    private void Tell(string command, LocalClient? sender)
    {
        // Kept even if nobody is connected to hear it, for later reconnects.
        commands.Add(command);
        foreach (var client in clients)
            if (client != sender) client.Send(new(MessageName.onNotifyGame, command));
    }

    private void SendToAll(string name, string text = "")
    {
        foreach (var client in clients) client.Send(new(name, text));
    }
}
