namespace Desktop.Tests;

public sealed class SoundBufferLengthTests
{
    /// <summary>
    /// The sound mustn't break off, but presses must be heard soon, too. So the reserve is no larger than the pauses so far require.
    /// </summary>
    [Theory]
    [InlineData(60, 8, 19, 12)]
    [InlineData(90, 8, 35, 9)]
    [InlineData(150, 40, 85, 40)]
    [InlineData(60, 8, 2000, 8)]
    public void BufferCoversPastPausesExceptExtremeOnes(int expected, params int[] pauses)
    {
        var bufferLength = new SoundBufferLength();
        foreach (var pause in pauses) bufferLength.EnlargeFor(pause / 1000.0);
        Assert.Equal(expected, bufferLength.seconds * 1000, 0.01f);
    }
}
