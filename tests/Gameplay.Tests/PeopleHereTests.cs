using VL2.Gameplay;

namespace Gameplay.Tests;

public class PeopleHereTests
{
    [Theory]
    [InlineData(1, 0)] // from matches played before there were profiles
    [InlineData(3, 2)]
    [InlineData(-2, null)] // a bot
    [InlineData(2_147_000_000, null)]
    [InlineData(2_147_000_000 + (1L << 40), null)] // a guest on another computer
    public void OldMatchesStillKnowWhoPlayedHere(long userId, int? place)
        => Assert.Equal(place, PeopleHere.IsHere(userId) ? PeopleHere.GetPlace(userId) : null);

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void EachPlaceOnTheSofaHasItsNumber(int place)
    {
        Assert.True(PeopleHere.IsHere(PeopleHere.GetId(place)));
        Assert.Equal(place, PeopleHere.GetPlace(PeopleHere.GetId(place)));
    }
}
