namespace Kx.Tests;

public class NATests
{
    [Theory]
    [InlineData(0, "0", "0%", "x0")]
    [InlineData(25, "+25", "+25%", "x25")]
    [InlineData(-999, "-999", "-999%", "x-999")]
    [InlineData(1000, "+1000", "+1000%", "x1000")]
    [InlineData(int.MinValue, "-2147483648", "-2147483648%", "x-2147483648")]
    public void WritesNumbers(int value, string sign, string percent, string count)
        => Assert.Equal((sign, percent, count), (NA.Sign(value), NA.SignPercent(value), NA.X(value)));

    [Fact]
    public void CommonLabelsAreMadeOnce() => Assert.Same(NA.Sign(999), NA.Sign(999));
}
