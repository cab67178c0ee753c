/*
 * Checks the version of the program and how a version text is read.
 */
using KX.Engine;

namespace KX.Tests.Engine;

public class ProductInfoTests
{
    [Fact]
    public void TheVersionIsWrittenAsTheServerExpectsIt() => Assert.Equal("1.16.0b", ProductInfo.VERSION.ToString());

    /// <summary>Otherwise players wouldn't hear of the next release, or of one that doesn't exist.</summary>
    [Fact]
    public void ReleaseNumberMatchesReleaseVersion() => Assert.Equal(ProductInfo.ReleaseNumber, ProductInfo.Release.number);

    /// <summary>
    /// The number is major × 1,000,000 + minor × 1,000 + patch, without the letter: 1.16.0b gives
    /// 1,016,000. A missing part, or one too large for an int, gives null.
    /// </summary>
    [Theory]
    [InlineData("1.16.0b", 1_016_000)]
    [InlineData("2.0.12", 2_000_012)]
    [InlineData("2.0", null)]
    [InlineData("2.0.99999999999", null)]
    [InlineData(null, null)]
    public void VersionTextIsParsedOrRejected(string? text, int? number) => Assert.Equal(number, ProductVersion.Read(text)?.number);
}
