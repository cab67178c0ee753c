/*
 * Checks the binary form of a message against fixed bytes, in both directions. As the samples
 * show, a message is its name and then its text, each as UTF-8 behind a two-byte length with the
 * high byte first. TryRead advances the sequence it is given only when a whole message is there,
 * returns false while bytes are missing and throws on malformed input.
 */
using System.Buffers;
using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class MessageCodecTests
{
    [Theory]
    [InlineData("Connect", "abc", 0, "0007436f6e6e6563740003616263")]
    [InlineData("onVictory", "", 2, "000b6f6e566963746f72792c320000")]
    [InlineData("a", "Zoë 🦊", 0, "00016100095a6fc3ab20f09fa68a")]
    public void MessageIsEncodedAndDecoded(string name, string text, int player, string bytes)
    {
        var message = new Message(name, text, player);
        Assert.Equal(bytes, Convert.ToHexStringLower(Encode(message)));
        var source = new ReadOnlySequence<byte>(Convert.FromHexString(bytes));
        Assert.True(MessageCodec.TryRead(ref source, out var read));
        Assert.Equal(message, read);
        Assert.True(source.IsEmpty);
    }

    [Fact]
    public void IncompleteMessageIsNotConsumed()
    {
        var bytes = Encode(new("onVictory", "abc", 2));
        // Tries each proper prefix, from no bytes to all but the last; the length must stay the
        // same so that reading can resume once more bytes arrive.
        for (var length = 0; length < bytes.Length; length++)
        {
            var source = new ReadOnlySequence<byte>(bytes, 0, length);
            Assert.False(MessageCodec.TryRead(ref source, out _));
            Assert.Equal(length, source.Length);
        }
    }

    [Theory]
    [InlineData("8000")]
    [InlineData("0001618000")]
    [InlineData("0003612c780000")]
    [InlineData("0002612c0000")]
    public void InvalidMessageIsRejected(string bytes)
    {
        var source = new ReadOnlySequence<byte>(Convert.FromHexString(bytes));
        Assert.Throws<InvalidDataException>(() => MessageCodec.TryRead(ref source, out _) || MessageCodec.TryRead(ref source, out _));
    }

    /// <summary>Only half as many characters fit if each takes two bytes.</summary>
    [Theory]
    [InlineData('a', 32_763)]
    [InlineData('ë', 16_381)]
    public void OnlyMessagesUpToMaximumLengthAreSent(char letter, int count)
    {
        var source = new ReadOnlySequence<byte>(Encode(new("a", new(letter, count))));
        Assert.True(MessageCodec.TryRead(ref source, out var read));
        Assert.Equal(count, read.msg.Length);
        var target = new ArrayBufferWriter<byte>();
        Assert.Throws<InvalidDataException>(() => MessageCodec.Write(new("a", new(letter, count + 1)), target));
        // The size must be checked before anything is written, or half a message would stay in the
        // buffer.
        Assert.Equal(0, target.WrittenCount);
    }

    private static byte[] Encode(Message message) => TestServer.Encode(message);
}
