using Server.People;

namespace Server.Tests.People;

public sealed class FirstCopiesTests
{
    private readonly PlayerSimulation simulation = new();

    private int[] deck
    {
        get
        {
            int[] cards = [];
            simulation.Do(context => cards = context.person.FindHero(context.person.chosenHero)!.GetCards(context.server.records));
            return cards;
        }
    }

    /// <summary>After each victory the player gets some copies, and improves what can be improved.</summary>
    [Fact]
    public void NewcomersGetCopiesForTheirDeckFirstAndThenOtherCards()
    {
        var improved = new List<int>();
        for (var battle = 1; battle <= 12; battle++)
        {
            simulation.Play();
            Give(4);
            simulation.Change(person => improved.AddRange(person.cards.Where(Improve).Select(card => card.clientId)));
        }
        Assert.Equal([deck[2], deck[0], deck[1], deck[3]], improved[..4]);
        Assert.Equal(7, improved.Distinct().Count()); // then come cards for which the player can exchange those of the deck
        Assert.Contains(deck[2], improved[4..]); // meanwhile the first card has got its copies for level 3

        bool Improve(OwnedCard card)
        {
            if (card.NeedsMore(simulation.economy)) return false;
            card.copies -= card.GetLevels(simulation.economy).First().copies;
            card.level++;
            return true;
        }
    }

    /// <param name="before">The copies of each card in the deck.</param>
    [Theory]
    [InlineData(1, new[] { 3, 0, 0, 0 }, new[] { 3, 0, 2, 0 })] // the first card isn't introduced yet
    [InlineData(3, new[] { 3, 0, 0, 0 }, new[] { 4, 0, 1, 0 })]
    [InlineData(1, new[] { 0, 0, 4, 0 }, new[] { 0, 0, 6, 0 })] // the only introduced card has enough, and others would puzzle the player
    [InlineData(6, new[] { 2, 1, 0, 3 }, new[] { 3, 1, 0, 4 })]
    public void CopiesGoToTheIntroducedCardThatIsNearestToItsNextLevel(int victories, int[] before, int[] after)
    {
        simulation.Win(victories);
        SetCopies(before);
        Give(2);
        Assert.Equal(after, ReadCopies());
    }

    [Fact]
    public void NoCopyIsLostWhenAllCardsHaveEnoughOrThePlayerIsNoLongerNew()
    {
        SetCopies([4, 4, 4, 4]);
        var count = CountAll();
        Give(5);
        Assert.Equal(count += 5, CountAll());
        simulation.Win(13);
        SetCopies([0, 0, 0, 0]);
        count = CountAll();
        for (var i = 0; i < 20; i++) Give(1);
        Assert.Equal(count + 20, CountAll());
        Assert.True(ReadCopies().Sum() < 20, "Later, cards outside the deck get copies, too");
    }

    /// <summary>Chests are more interesting if they don't always contain the same card.</summary>
    [Fact]
    public void ChestsContainSeveralCardsOnceTheDeckIsImproved()
    {
        simulation.Win(6);
        var own = deck;
        simulation.Change(person =>
        {
            foreach (var card in person.cards.Where(card => own.Contains(card.clientId))) card.level = 2;
        });
        simulation.Do(context =>
        {
            var grant = new RewardGrant(context);
            grant.Add(new Copies { count = 3 });
            Assert.Equal([2, 1], grant.ToRecord().slots!.Select(thing => thing.card!.count));
        });
    }

    private void Give(int count) => simulation.Do(context => new RewardGrant(context).Add(new Copies { count = count }));

    private int[] ReadCopies()
    {
        int[] copies = [], cards = deck;
        simulation.Change(person => copies = [.. cards.Select(id => person.cards.First(card => card.clientId == id).copies)]);
        return copies;
    }

    private void SetCopies(int[] copies)
    {
        var cards = deck;
        simulation.Change(person =>
        {
            foreach (var (slot, count) in copies.Index()) person.cards.First(card => card.clientId == cards[slot]).copies = count;
        });
    }

    private int CountAll()
    {
        var count = 0;
        simulation.Change(person => count = person.cards.Sum(card => card.copies));
        return count;
    }
}
