namespace Desktop.Tests;

public sealed class SoundReserveTests
{
    /// <summary>The sound shall not break off, and yet a press be heard soon: nobody waits for a reserve that nothing has asked for.</summary>
    [Theory]
    [InlineData(60, 8, 19, 12)]
    [InlineData(90, 8, 35, 9)]
    [InlineData(150, 40, 85, 40)]
    [InlineData(60, 8, 2000, 8)]
    public void TheReserveOutlastsThePausesSoFarUnlessEveryPressWouldBeLate(int expected, params int[] pauses)
    {
        var reserve = new SoundReserve();
        foreach (var pause in pauses) reserve.Outlast(pause / 1000.0);
        Assert.Equal(expected, reserve.seconds * 1000, 0.01f);
    }
}
