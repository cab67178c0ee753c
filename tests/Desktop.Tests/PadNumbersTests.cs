namespace Desktop.Tests;

public sealed class PadNumbersTests
{
    /// <summary>Two gamepads are unplugged, and then plugged in again in the other order.</summary>
    [Theory]
    [InlineData("one", "two", 1, true)]
    [InlineData(null, "two", 1, true)]
    [InlineData(null, null, 0, false)]
    [InlineData("clone", "clone", 0, false)]
    public void AReconnectedGamepadGetsItsNumberBackIfItCanBeIdentified(string? first, string? second, int expected, bool isSame)
    {
        var numbers = new PadNumbers();
        Assert.Equal([0, 1], new[] { first, second }.Select(serial => numbers.Take(serial).number).ToArray());
        numbers.Free(0);
        numbers.Free(1);
        Assert.Equal((expected, isSame), numbers.Take(second));
        Assert.Equal(1 - expected, numbers.Take(first).number);
    }

    [Fact]
    public void ANewGamepadTakesTheNumberOfOneThatIsGone()
    {
        var numbers = new PadNumbers();
        numbers.Take("old");
        numbers.Free(0);
        Assert.Equal((0, false), numbers.Take("new"));
        Assert.Equal((1, false), numbers.Take("old"));
    }
}
