using System.Collections.Concurrent;
using KX.Engine;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>People who speak with each other. Nobody hears anybody before both have wanted it.</summary>
internal sealed class VoiceCalls
{
    /// <summary>How many characters a frame has at most, as Base64. Opus needs less than half of it for a voice.</summary>
    private const int LongestFrame = 600;

    private readonly GameServer server;

    /// <summary>All calls, by the names of their conversations.</summary>
    private readonly ConcurrentDictionary<string, Call> all = new();

    /// <summary>How many frames somebody may send. Each has 40 ms, and some can have waited on the way.</summary>
    private readonly Allowances frames;

    public VoiceCalls(GameServer server)
    {
        (this.server, frames) = (server, new(server.clock.GetDate, perSecond: 30, atOnce: 60));
        server.presence.Left += Leave;
        server.otherServers.Hear<CallCommand>((_, command) => Follow(new() { room = command.room, senderId = command.person, msg = command.text }));
    }

    /// <summary>Follows the commands of calls.</summary>
    /// <returns>False for one that means nothing, and so reaches nobody.</returns>
    public bool Hear(ChatMsg line)
    {
        if (!Follow(line)) return false;
        if (line.msg is ChatCommand.VoiceStart or ChatCommand.VoiceAccept or ChatCommand.VoiceStop)
            server.otherServers.Tell(new CallCommand(line.room!, line.senderId, line.msg)); // the other one can be there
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

    /// <summary>Brings what somebody says to the one with whom they talk.</summary>
    public void Pass(Speaker speaker, ChatMsgVoice frame)
    {
        if (frame is not { room: { } room, dataStr.Length: > 0 and <= LongestFrame }) return;
        if (!all.TryGetValue(room, out var call) || !call.isOpen || !frames.Take(speaker.person)) return;
        if (ChatRoomName.FindOther(room, speaker.person) is not { } listener || !server.CanTalk(speaker.person, listener)) return;
        if (server.friendships.IsMuted(speaker.person, by: listener) || server.owner.silenced.Has(speaker.person, server.people)) return;
        server.matches.Tell(listener,
            new(MessageName.OnVoiceChat, JSON.Serialize(new ChatMsgVoice { room = room, senderId = speaker.person, dataStr = frame.dataStr })));
    }

    /// <summary>
    /// Ends the calls of somebody who has closed the game. Nobody waits for their answer, or talks to nobody. Each server tells those who are there.
    /// </summary>
    private void Leave(long person)
    {
        foreach (var (room, _) in all)
            if (ChatRoomName.FindOther(room, person) is { } other && all.TryRemove(room, out _))
                server.matches.TellHere(other, new(MessageName.OnMsg, JSON.Serialize(
                    new ChatMsg { room = room, senderId = person, msg = ChatCommand.VoiceStop, messageType = (byte)ChatMessageType.Private })));
    }

    private sealed record CallCommand(string room, long person, string text);

    private sealed class Call
    {
        public readonly ConcurrentDictionary<long, bool> callers = new();
        public volatile bool isOpen;
    }
}
