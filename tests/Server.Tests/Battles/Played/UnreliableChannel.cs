using System.Buffers;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Played;

/// <summary>
/// One direction of a connection through a bad network. Data takes time and arrives in pieces that can end anywhere, but always in the right order.
/// </summary>
/// <param name="maxDelay">The longest time in milliseconds that data takes, unless the connection stalls.</param>
/// <param name="handler">Called with each complete message.</param>
internal sealed class UnreliableChannel(PlayedMatch match, int maxDelay, Action<Message> handler)
{
    private readonly ArrayBufferWriter<byte> outgoing = new();
    private byte[] arrived = [];
    private long lastArrival;

    /// <summary>Whether nothing arrives any more, including data in transit.</summary>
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

    /// <summary>Runs an action on the other side, after everything that was sent before.</summary>
    public void Send(Action arrive) => match.Do(arrive, lastArrival = long.Max(lastArrival, match.now + match.chance.Next(maxDelay + 1)));

    /// <summary>Lets nothing new arrive before the given time, nor before the data in transit.</summary>
    public void Stall(long time) => lastArrival = long.Max(lastArrival, time);

    private void Receive(byte[] piece)
    {
        if (isCut) return;
        var rest = new ReadOnlySequence<byte>([.. arrived, .. piece]);
        while (MessageCodec.TryRead(ref rest, out var message)) handler(message);
        arrived = rest.ToArray();
    }
}
