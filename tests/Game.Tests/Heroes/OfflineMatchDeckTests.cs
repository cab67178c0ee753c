using Game.Tests.Online;
using VL2.Heroes;
using VL2.Profiles;

namespace Game.Tests.Heroes;

public sealed class OfflineMatchDeckTests : NewcomerTest
{
    [Fact]
    public void EachChosenCardIsInExactlyOneSlot()
    {
        var deck = new OfflineMatchDeck(HeroesManager.GetInfo(1)!);
        for (var slot = 0; slot < Deck.TalentSlot; slot++)
        {
            var chosen = deck.FindChoices(slot)[^1];
            deck.Put(chosen, slot);
            Assert.Equal(chosen, deck[slot]);
        }
        Assert.Equal(Deck.TalentSlot, Enumerable.Range(0, Deck.TalentSlot).Select(slot => deck[slot]).Distinct().Count());
    }
}
