using System.Collections.Concurrent;
using KX.Engine;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>The voice calls of players. Nobody hears the other before both have agreed.</summary>
internal sealed class VoiceCalls
{
    /// <summary>The maximum length of an audio frame, in Base64 characters.</summary>
    private const int LongestFrame = 600;

    private readonly GameServer server;

    /// <summary>All calls, by the names of their private chats.</summary>
    private readonly ConcurrentDictionary<string, Call> all = new();

    /// <summary>
    /// Limits the audio frames of each player. A frame lasts 40 ms, so there are 25 per second, and some can be delayed on the way.
    /// </summary>
    private readonly PlayerRateLimits frames;

    public VoiceCalls(GameServer server)
    {
        (this.server, frames) = (server, new(server.clock.GetUnixTime, perSecond: 30, atOnce: 60));
        server.presence.Left += Leave;
        server.otherServers.Subscribe<CallCommand>((_, command)
            => Follow(new() { room = command.room, senderId = command.person, msg = command.text }));
    }

    /// <summary>Handles a line of a private chat. Only lines that control a voice call have an effect.</summary>
    /// <returns>False for an invalid command, which is sent to nobody.</returns>
    public bool Handle(ChatMsg line)
    {
        if (!Follow(line)) return false;
        if (line.msg is ChatCommand.VoiceStart or ChatCommand.VoiceAccept or ChatCommand.VoiceStop)
            server.otherServers.Send(new CallCommand(line.room!, line.senderId, line.msg)); // the other player may be connected to another server
        return true;
    }

    private bool Follow(ChatMsg line)
    {
        switch (line.msg)
        {
            case ChatCommand.VoiceStart:
                all.GetOrAdd(line.room!, _ => new()).callers[line.senderId] = true;
                return true;
            case ChatCommand.VoiceAccept:
                if (!all.TryGetValue(line.room!, out var call) || call.callers.Keys.All(caller => caller == line.senderId)) return false;
                call.isOpen = true;
                return true;
            case ChatCommand.VoiceStop:
                return all.TryRemove(line.room!, out _);
            default:
                return true;
        }
    }

    /// <summary>Sends an audio frame to the other player in the call.</summary>
    public void Pass(Sender sender, ChatMsgVoice frame)
    {
        if (frame is not { room: { } room, dataStr.Length: > 0 and <= LongestFrame }) return;
        if (!all.TryGetValue(room, out var call) || !call.isOpen || !frames.Take(sender.person)) return;
        if (ChatRoomName.FindOther(room, sender.person) is not { } listener || !server.CanTalk(sender.person, listener)) return;
        if (server.friendships.IsMuted(sender.person, by: listener) || server.owner.silenced.Has(sender.person, server.players)) return;
        server.matches.Send(listener,
            new(MessageName.OnVoiceChat, JSON.Serialize(new ChatMsgVoice { room = room, senderId = sender.person, dataStr = frame.dataStr })));
    }

    /// <summary>Ends the calls of a player who has gone offline, and tells the other players.</summary>
    private void Leave(long person)
    {
        foreach (var (room, _) in all)
            if (ChatRoomName.FindOther(room, person) is { } other && all.TryRemove(room, out _))
                server.matches.SendHere(other, new(MessageName.OnMsg, JSON.Serialize(
                    new ChatMsg { room = room, senderId = person, msg = ChatCommand.VoiceStop, messageType = (byte)ChatMessageType.Private })));
    }

    private sealed record CallCommand(string room, long person, string text);

    private sealed class Call
    {
        public readonly ConcurrentDictionary<long, bool> callers = new();
        public volatile bool isOpen;
    }
}
