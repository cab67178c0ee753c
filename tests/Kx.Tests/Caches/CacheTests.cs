/*
 * Checks when the caches in Utilities make a value anew: not at all, in a later frame, or after a
 * time. Count returns how often it has run, so the cached number shows which call made it. Time
 * moves only by Frame.Advance, and each test has its own key.
 */
using KX;
using KX.Engine;

namespace Kx.Tests.Caches;

public class CacheTests
{
    private int calls;

    [Fact]
    public void AValueIsMadeOnce()
    {
        Assert.Equal(1, Utilities.Cache("once", Count));
        Frame.Advance(100);
        Assert.Equal(1, Utilities.Cache("once", () => 5));
        // The key alone finds the entry, so asking for another type meets the stored int and the
        // cast fails.
        Assert.Throws<InvalidCastException>(() => Utilities.Cache("once", () => "text"));
    }

    [Fact]
    public void AValueIsMadeOncePerFrame()
    {
        Frame.Advance(0.1f);
        Assert.Equal(1, Utilities.CacheByFrame("frame", Count));
        Assert.Equal(1, Utilities.CacheByFrame("frame", Count));
        Frame.Advance(0.1f);
        Assert.Equal(2, Utilities.CacheByFrame("frame", Count));
    }

    [Fact]
    public void AValueIsMadeAgainAfterItsTime()
    {
        Assert.Equal(1, Utilities.CacheByTime("time", Count, 2));
        Frame.Advance(1.9f);
        Assert.Equal(1, Utilities.CacheByTime("time", Count, 2));
        Frame.Advance(0.2f);
        Assert.Equal(2, Utilities.CacheByTime("time", Count, 2));
    }

    [Fact]
    public void NamesAndValuesOfAnEnumerationMatch()
    {
        Assert.Equal(["None", "Few", "Many"], EnumDataCache<Amount, byte>.instance.names);
        Assert.Equal([0, 2, 200], EnumDataCache<Amount, byte>.instance.values);
    }

    private int Count() => ++calls;

    /// <summary>
    /// Declared out of order, so that the test sees the sorting by value.
    /// </summary>
    private enum Amount : byte { Many = 200, None = 0, Few = 2 }
}
