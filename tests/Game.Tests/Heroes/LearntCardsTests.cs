using Game.Tests.Online;
using VL2.Heroes;
using VL2.Online;
using VL2.Profiles;

namespace Game.Tests.Heroes;

public sealed class LearntCardsTests : NewcomerTest
{
    public override void Dispose()
    {
        ChosenServer.own = null;
        base.Dispose();
    }

    /// <summary>They come with all of theirs. What the host has fought with stays, also when everybody has gone.</summary>
    [Fact]
    public void WhoLetsFriendsInMeetsThemWithAllCards()
    {
        Assert.Equal([0, 1, 3, 4], LearntCards.emptySlots.Order());
        ChosenServer.own = server;
        server.isOpen = true;
        Assert.Empty(LearntCards.emptySlots);
        server.isOpen = false;
        Assert.NotEmpty(LearntCards.emptySlots);

        server.isOpen = true;
        var hasGoneOn = false;
        LearntCards.ShowNew(pictures, HeroesManager.instance.leader, () => hasGoneOn = true);
        server.isOpen = false;
        Assert.True(hasGoneOn);
        Assert.Empty(LearntCards.emptySlots);
    }
}
