using System.Buffers;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Played;

/// <summary>
/// One direction of a line through a bad network. Bytes take their time and come in pieces that end anywhere, but none overtakes another.
/// </summary>
/// <param name="longest">Milliseconds that something is underway at most, unless the line stalls.</param>
/// <param name="hear">Gets each message once it is there as a whole.</param>
internal sealed class Way(PlayedMatch match, int longest, Action<Message> hear)
{
    private readonly ArrayBufferWriter<byte> outgoing = new();
    private byte[] arrived = [];
    private long lastArrival;

    /// <summary>Whether nothing comes through any more, also not what is underway.</summary>
    public bool isCut;

    public void Send(Message message)
    {
        MessageCodec.Write(message, outgoing);
        var bytes = outgoing.WrittenSpan.ToArray();
        outgoing.ResetWrittenCount();
        var cut = match.chance.Next(bytes.Length);
        Send(() => Receive(bytes[..cut]));
        Send(() => Receive(bytes[cut..]));
    }

    /// <summary>Lets the other side notice something, after all that was sent before.</summary>
    public void Send(Action arrive)
        => match.Do(arrive, lastArrival = long.Max(lastArrival, match.now + match.chance.Next(longest + 1)));

    /// <summary>Lets nothing arrive until then, nor before what is underway.</summary>
    public void Stall(long time) => lastArrival = long.Max(lastArrival, time);

    private void Receive(byte[] piece)
    {
        if (isCut) return;
        var rest = new ReadOnlySequence<byte>([.. arrived, .. piece]);
        while (MessageCodec.TryRead(ref rest, out var message)) hear(message);
        arrived = rest.ToArray();
    }
}
