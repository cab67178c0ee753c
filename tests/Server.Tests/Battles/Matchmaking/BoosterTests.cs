/*
 * Checks how boosters of an event are won, chosen, used up, saved after a defeat, bought and
 * turned into gold. The constructor builds an economy with one running event, and several tests
 * then change its cards or slots to get the case they need. Give sets the player's stock, Use
 * takes boosters into a battle and pays for them, and the boosters property reads the stock back
 * from the profile. Time matters throughout: the event lasts seven days, and both the free booster
 * and the protection of new ones depend on the clock.
 */
using Server.Economy;
using Server.People;
using Server.Tests.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Matchmaking;

/// <summary>An event that gives a booster for each victory, and allows two of them in its battle.</summary>
public sealed class BoosterTests
{
    /// <summary>
    /// Joins the parts: it is the event's number, the conditions of its battle and the id of its
    /// entry in the profile.
    /// </summary>
    private const int Number = 900;

    private readonly PlayerSimulation simulation;

    /// <summary>
    /// xUnit creates the class anew for every test, so each one starts with a new player.
    /// </summary>
    public BoosterTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        // Opens events to a player who hasn't played any match yet.
        feature.matches = 0;
        (economy.boosters.cards, economy.boosters.most) = ([28, 32], 2);
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9], days = 7, matches = new() { win = 10, defeat = 4 },
                battle = new() { rules = [] }, boosters = new() { points = 10, slots = 1 },
            },
        ];
        simulation = new PlayerSimulation(economy: economy);
    }

    [Fact]
    public void VictoriesFillBoostersAndTheEventEndTurnsThemIntoGold()
    {
        // The points add up to 10, 14, 18, 28, 38, 48 and 58. Each victory passes another multiple
        // of ten, the two defeats don't. The last one would bring a fifth booster, but both cards
        // are already at their limit of two.
        Assert.Equal([1, 0, 0, 1, 1, 1, 0], ((bool[])[true, false, false, true, true, true, true])
            .Select(won => CountBoosters(simulation.Play(won))));
        Assert.Equal([2, 2], boosters.Select(card => card.count));

        // Nine days are more than the event's seven, so its end is settled and the four boosters
        // left over are paid out.
        simulation.PassDays(9);
        var end = simulation.profile.drops!.Single(drop => drop.eventEnd != null);
        Assert.Equal(4 * simulation.economy.boosters.gold, PlayerSimulation.Count(end, Currency.Gold));
    }

    /// <summary>The client can request any boosters, also ones that the player doesn't have.</summary>
    [Fact]
    public void OnlyOwnedBoostersEnterTheMatchAndItsStartUsesThemUp()
    {
        simulation.economy.boosters.cards = [13]; // makes it the free booster of the day
        Give((28, 2));
        var guest = new Guest(simulation.player.server.matches, simulation.player.server.matches.OpenTicket(simulation.player.id));
        // Asks for a card the player lacks, one twice, and an unknown one. The event has one slot,
        // and the owned 28 must get it although it isn't first.
        guest.Search(new() { matcher = (int)BattleType.Challenge, conditions = Number, exact = RulesHash.Current, boosters = [32, 28, 28, 1] });
        guest.Say(MessageName.Ready);
        var match = guest.Receive<Matching.Result>(MessageName.onReady);
        Assert.All(match.connectedPlayers, player => Assert.Single(player.user.hero.boosters)); // computer players also have some
        Assert.Equal(28, match.connectedPlayers.Single(player => !player.isBot).user.hero.boosters[0].clientId);
        Assert.Equal(2, boosters.Single().count); // the match might never begin
        guest.Load();
        guest.AwaitStart();
        // The server takes the booster on its own time after the start, so the test has to wait
        // for the change.
        Assert.True(SpinWait.SpinUntil(() => boosters.Single().count == 1, TestTimeout.Longest));
        guest.Say(MessageName.Leave);
    }

    /// <summary>Neither the free booster of the day nor one that was just won is used up.</summary>
    [Fact]
    public void DailyAndNewBoostersAreNotUsedUp()
    {
        simulation.economy.boosters.cards = [13, 28, 32];
        // Which card is free depends on the day, so it is read from the profile instead of being
        // fixed here.
        var ofToday = Assert.Single(simulation.profile.dailyBoosters!.skills!);
        Assert.Equal(ofToday, Assert.Single(Use(ofToday)).clientId);
        // The free card could be used without being in the stock, and using it leaves no entry
        // behind.
        Assert.Empty(boosters);

        simulation.Play();
        var fresh = Assert.Single(simulation.profile.immunityBoosters!.boosters!);
        Assert.Equal((boosters.Single().skillId, 24 * 3600), (fresh.boosterId, fresh.immunitySeconds));
        // A booster won moments ago is protected for a day, so the stock must still hold it after
        // this battle.
        Use(fresh.boosterId);
        Assert.Single(boosters);
        // The clock counts milliseconds. 25 hours end the protection of 24 and also reach the next
        // day, which brings another free card.
        simulation.now += 25 * 3600_000;
        Assert.Empty(simulation.profile.immunityBoosters!.boosters!);
        Assert.NotEqual(ofToday, Assert.Single(simulation.profile.dailyBoosters!.skills!));
    }

    /// <summary>
    /// The price is 3 gems: 5 are enough for one booster, and the 2 left over are too few for a
    /// second.
    /// </summary>
    [Fact]
    public void MissingBoosterCanBeBoughtForGemsDuringTheEvent()
    {
        simulation.economy.boosters.cards = [13, 28, 32];
        var ofToday = simulation.profile.dailyBoosters!.skills![0];
        // First here and Last below pick the two different cards that remain of three once the
        // free one is left out.
        var wanted = simulation.economy.boosters.cards.First(card => card != ofToday);
        simulation.Change(person => person.balance[Currency.Gems] = 5);
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse(17));
        // The lower 32 bits of this id are those of the wanted card. Cut down to an int it would
        // pass as that card, so the server must compare the full value.
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse(wanted + (1L << 32)));
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(ofToday));
        simulation.player.Call(Calls.Skills.ReplenishBooster, new ReplenishBoosterRequestTO { boosterId = wanted });
        Assert.Equal((wanted, 1, 2), (boosters.Single().skillId, boosters.Single().count, simulation[Currency.Gems]));
        // One is in stock and two would fit, but buying is meant for cards that are missing.
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(wanted));
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, Refuse(simulation.economy.boosters.cards.Last(card => card != ofToday)));
        simulation.PassDays(7);
        // After the event this answer comes before the one about money, as the player still has
        // just 2 gems.
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(simulation.economy.boosters.cards.Last(card => card != ofToday)));

        ErrorCode Refuse(long card) => simulation.player.Fail(Calls.Skills.ReplenishBooster, new ReplenishBoosterRequestTO { boosterId = card });
    }

    /// <summary>
    /// A victory burns everything that was used, without a report. After a defeat one booster comes
    /// back by itself and another one on request.
    /// </summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void DefeatReturnsOneUsedBooster(bool won, int left)
    {
        // Four cards leave at least two besides the free one, and three slots take all three
        // chosen boosters.
        simulation.economy.boosters.cards = [13, 28, 32, 17];
        simulation.economy.events[0].boosters!.slots = 3;
        var ofToday = simulation.profile.dailyBoosters!.skills![0];
        int[] own = [.. simulation.economy.boosters.cards.Where(card => card != ofToday).Take(2)];
        Give((own[0], 1), (own[1], 1));
        // The free card goes first and so gets slot 0, which the assertions about immune slots
        // rely on.
        var used = Use([ofToday, .. own]);
        Assert.Empty(boosters);
        var match = new HistoryListTO.HistoryItem
        {
            matchId = 1, matcher = (int)BattleType.Challenge, conditions = Number, startBattleTime = simulation.now - 240_000,
            endBattleTime = simulation.now,
            players = [new()
            {
                userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = won, status = won ? 0 : 1,
                boosters = [.. used.Select(card => new HistoryListTO.HistoryItem.BattleSkillTO { clientId = card.clientId })],
            }],
        };
        simulation.economy.events[0].matches = null; // otherwise the match would give another one
        var end = simulation.Settle(match).boostersBurn;
        Assert.Equal(left, boosters.Length);
        Assert.Equal(won, end == null);
        if (end != null)
        {
            // The slots in the report are positions in the chosen list, so the protected one must
            // lead to the card that is back in stock.
            Assert.Equal(boosters.Single().skillId, used[end.protectedSlot].clientId);
            Assert.Equal([0], end.immuneSlots!);
            // Slot 0 is immune, which leaves 1 and 2. Their sum is 3, so if slot 1 is protected,
            // slot 2 must be the burnt one.
            Assert.Equal(3 - end.protectedSlot, Assert.Single(end.burntSlots!));
        }
        // Settling the same match again must not give back another booster.
        Assert.Null(simulation.Settle(match).boostersBurn);

        // Once a day one more can be saved.
        var request = new AdVideoTO { srcId = (int)FreeUse.Boosters, idx = won ? match.matchId : 2 };
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Rewards.TakeFreeUse, request));
        if (end == null) return;
        request.idx = match.matchId;
        var more = simulation.player.Call(Calls.Rewards.TakeFreeUse, request).boostersBurn!;
        // The second rescue takes the slot that was burnt before, so nothing is burnt any more and
        // both own boosters are back.
        Assert.Equal((end.burntSlots![0], 0, 2), (more.protectedSlot, more.burntSlots!.Length, boosters.Length));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, request));
    }

    /// <summary>
    /// Rewards contain boosters as long as there is space. The rest is paid in gold, as are all boosters of players without such an event.
    /// </summary>
    [Fact]
    public void RewardsGiveBoostersThatFitAndGoldForTheRest()
    {
        // Four of the five fit, and the fifth is paid with 5 gold. After the event both of two are
        // paid, which makes 10.
        Assert.Equal((4, 5), Grant(5)); // at most two each of two kinds
        Assert.Equal(4, boosters.Sum(card => card.count));
        simulation.PassDays(9);
        Assert.Equal((0, 10), Grant(2));

        (int, int) Grant(int count)
        {
            DropItemResponseTO drop = null!;
            simulation.Do(context => drop = context.Grant([new BoosterCards { count = count }]));
            return (drop.slots!.Sum(cargo => cargo.booster?.count ?? 0), PlayerSimulation.Count(drop, Currency.Gold));
        }
    }

    /// <summary>Expensive purchases at the market also give some points.</summary>
    [Fact]
    public void EventPointsFromRewardsAlsoGiveBoosters()
    {
        // 25 points are enough for two boosters at 10 points each; the other 5 are too few for a
        // third.
        simulation.Do(context => context.Grant([new EventPoints { id = Number, count = 25 }]));
        Assert.Equal(2, boosters.Sum(card => card.count));
    }

    [Fact]
    public void BoosterOfferNeedsARunningEventAndFreeSpace()
    {
        // The offer contains four boosters and needs an empty stock here. With one in it there is
        // space for three, so it is shown but can't be bought.
        var line = Array.Find(simulation.economy.offers.all, line => line.occasion == Offers.Occasion.Baking)!;
        simulation.Change(person => person.balance[Currency.Gems] = 100);
        Give((28, 1));
        Assert.False(FindOffer()!.purchasable); // there isn't enough space for all
        // Give sets the count and doesn't add to it, so this empties the stock again.
        Give((28, 0));
        simulation.player.Do(Calls.Shop.Buy, new BuyFairTO { id = FindOffer()!.id });
        Assert.Equal((4, 92), (boosters.Sum(card => card.count), simulation[Currency.Gems]));
        simulation.PassDays(7);
        Assert.Null(FindOffer());

        // Reads the profile anew at each call, as the offer changes with the stock and the date.
        OffersTO.OfferTO? FindOffer() => Array.Find(simulation.profile.offers!.items!, offer => offer.clientId == line.number);
    }

    /// <summary>Uses boosters in a battle that begins.</summary>
    private Matching.SkillChoice[] Use(params int[] cards)
    {
        Matching.SkillChoice[] chosen = [];
        // Choosing doesn't take anything yet. The payment below does, as at the start of a real
        // battle.
        simulation.Do(context => chosen = context.ChooseBoosters(Number, cards));
        simulation.player.server.PayBattle(simulation.player.id, Number, chosen).GetAwaiter().GetResult();
        return chosen;
    }

    /// <summary>
    /// Read anew at each access. It throws if the profile doesn't list the event.
    /// </summary>
    private VL2.ServerApi.Gifts.Card[] boosters => simulation.profile.challenges!.items!.Single(item => item.id == Number).boosters!;

    private void Give(params (int card, int count)[] cards) => simulation.Do(context =>
    {
        var progress = context.person.GetProgress(context.FindEvent(Number)!);
        foreach (var (card, count) in cards) progress.boosters[card] = count;
    });

    /// <summary>
    /// Counts the slots that hold a booster, and expects exactly one bonus in the drop.
    /// </summary>
    private static int CountBoosters(BattleDropTO drop) => drop.bonus!.Single().slots!.Count(cargo => cargo.type == (int)GiftType.Booster);
}
