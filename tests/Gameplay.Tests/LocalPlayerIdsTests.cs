/*
 * Checks which user ids count as local and which place belongs to them, in both directions.
 */
using VL2.Gameplay;

namespace Gameplay.Tests;

public class LocalPlayerIdsTests
{
    /// <summary>
    /// An old id is its place plus one, so 3 gives 2. GetIndex is asked only once IsLocal agrees;
    /// otherwise the result is null.
    /// </summary>
    [Theory]
    [InlineData(1, 0)] // from matches played before there were profiles
    [InlineData(3, 2)]
    [InlineData(-2, null)] // a bot
    [InlineData(2_147_000_000, null)]
    [InlineData(2_147_000_000 + (1L << 40), null)] // a guest on another computer
    public void OldLocalIdsAreStillRecognised(long userId, int? place)
        => Assert.Equal(place, LocalPlayerIds.IsLocal(userId) ? LocalPlayerIds.GetIndex(userId) : null);

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void LocalGuestIdsConvertBackToIndex(int place)
    {
        Assert.True(LocalPlayerIds.IsLocal(LocalPlayerIds.GetId(place)));
        Assert.Equal(place, LocalPlayerIds.GetIndex(LocalPlayerIds.GetId(place)));
    }
}
