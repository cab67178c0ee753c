/*
 * Checks the text buffer BufferedStringUTF8 and several small helpers for digests, byte
 * conversion, time and flags. Only the buffer test depends on the order of its calls, since each
 * one works on the state the previous one left.
 */
using System.Text;
using KX;

namespace Kx.Tests.Text;

public class TextTests
{
    [Fact]
    public void ABufferEncodesWhatWasAppendedSinceItsReset()
    {
        var buffer = new BufferedStringUTF8(8);
        buffer.Append("ab");
        buffer.Append("ä");
        buffer.Encode();
        Assert.Equal("abä", Encoded());

        // This replaces the earlier content, so the result is "xyz" and not "abäxyz".
        buffer.EncodeImmediate("xyz");
        Assert.Equal("xyz", Encoded());

        buffer.Reset();
        buffer.Encode();
        Assert.Equal("", Encoded());
        Assert.Throws<ArgumentException>(() => buffer.Append("nine char"));
        // Five letters would fit the size of 8, but they take 10 bytes in UTF-8, so the limit
        // holds for bytes too.
        Assert.Throws<ArgumentException>(() => buffer.EncodeImmediate("äöüäö"));

        // Only the first EncodedLength bytes belong to the current text.
        string Encoded() => Encoding.UTF8.GetString(buffer.EncodedString, 0, buffer.EncodedLength);
    }

    [Theory]
    [InlineData("", "d41d8cd98f00b204e9800998ecf8427e")]
    [InlineData("abc", "900150983cd24fb0d6963f7d28e17f72")]
    public void Md5IsWrittenInLowerCaseDigits(string text, string digest) => Assert.Equal(digest, MathEncrypt.Md5(text));

    [Fact]
    public void ConvertingTwiceGivesTheBytesBack()
    {
        // The letter ä takes two bytes in UTF-8 and each byte comes back as its own character, so
        // two letters become three.
        Assert.Equal("\u00c3\u00a4b", TUtilities.Convert("äb", 0));
        Assert.Equal("abc", TUtilities.Convert(TUtilities.Convert("abc", 7), 7));
        Assert.Throws<OverflowException>(() => TUtilities.Convert("abc", -1));
    }

    /// <summary>
    /// The fraction is dropped towards zero: 1.5 seconds before 1970 gives -1, where rounding down
    /// would give -2.
    /// </summary>
    [Theory]
    [InlineData("1970-01-02T00:00:00.0000000", 86400)]
    [InlineData("2025-12-22T23:59:59.9999999", 1766447999)]
    [InlineData("1969-12-31T23:59:58.5000000", -1)]
    public void SecondsSince1970AreCutToWholeOnes(string time, long seconds)
        => Assert.Equal(seconds, DateTime.Parse(time).TotalSeconds());

    /// <summary>
    /// Positions count from 1, so 8, the fourth bit, gives 4. The value 6 has two bits set, and
    /// int.MinValue gives -1 although its sign bit is the only one set.
    /// </summary>
    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, 1)]
    [InlineData(6, -1)]
    [InlineData(8, 4)]
    [InlineData(int.MinValue, -1)]
    public void FindPositionWantsASingleBit(int flags, int position) => Assert.Equal(position, EnumExt.FindPosition(flags));
}
