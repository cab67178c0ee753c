using Server;
using Server.Economy;
using Server.Endpoints;
using Server.People;
using Server.Store;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace Tools.Economy.Rules;

/// <summary>A player who does everything in the game gets every offer at some time.</summary>
internal sealed class OfferValidator : EconomyValidator
{
    private const long Day = 24 * 60 * 60 * 1000;
    private const int DaysOfYear = 7 * EventOccurrence.WeeksOfYear, Away = 10, Plenty = 1_000_000;

    /// <summary>The morning of a season's first day.</summary>
    private static readonly long firstMorning = new DateTimeOffset(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Local)).ToUnixTimeMilliseconds();

    private readonly HashSet<int> offered = [];
    private long now = firstMorning;

    protected override void Check()
    {
        using var server = new GameServer(new MemoryStore(), new SimulatedClock(() => now), economy, DatabaseManager.instance.sharedMatches);
        var person = new Person();
        person.statistic.total.groups[MatchGroup.All] = new() { games = Plenty }; // so that nothing is still locked for newcomers
        for (var day = 0; day < DaysOfYear; day++, now += Day) Do(Celebrate);
        now += Away * Day;
        Do(context => context.Grant([.. economy.heroes.all.Select(hero => new Hero { id = hero.clientId })]));
        Do(Grow);
        Do(Merge);
        Do(Conquer);
        now = firstMorning + 2 * economy.seasonPass.seasonsInYear * economy.seasonPass.seasonDays * Day; // a season's first day has a special offer
        Do(_ => { });
        foreach (var offer in economy.offers.all) Expect(offered.Contains(offer.number), offer, "Players never get this offer");

        void Do(Action<CallContext> act)
        {
            person.clock.Follow(now);
            act(server.Begin(person));
            offered.UnionWith(person.offers.open.Select(offer => offer.number));
        }
    }

    /// <summary>Records a first match, and raises the player's points almost to the end of each event's road.</summary>
    private static void Celebrate(CallContext context)
    {
        if (context.person.firstMatch == 0) context.person.firstMatch = context.person.today.number;
        foreach (var occurrence in context.GetEvents())
            if (occurrence.rules.road is { steps: [.., var before, _] }) context.person.GetProgress(occurrence).passPoints = before.points;
    }

    private void Grow(CallContext context)
    {
        var hero = context.person.heroes[0];
        (context.person.balance[Currency.Gold], hero.roadPoints) = (Plenty, Plenty);
        while (hero.level < economy.heroes.topLevel)
        {
            hero.souls = economy.heroes.levels[hero.level - 1].souls; // not more, since a hero with enough souls for the next level is offered none
            HeroCalls.LevelUp(context, new IdTO { id = hero.clientId });
        }
    }

    private void Merge(CallContext context)
    {
        var gear = context.server.records.gear;
        var item = gear.all.First(item => gear.FindNext(item)?.rarity == HeroInventoryItemRarity.LEGENDARY);
        context.person.gear[item.clientId] = economy.gear.merged;
        GearCalls.Sync(context, new() { heroId = context.person.heroes[0].clientId, mergeItem = new() { clientId = item.clientId } });
    }

    private void Conquer(CallContext context)
    {
        foreach (var map in Conquest.GetAll(context).SelectMany(conquest => conquest.maps).ToArray())
            context.Settle(new CampaignBattleResult
            {
                number = map, map = map, difficulty = economy.campaign.stars.Length, hero = context.person.heroes[0].clientId, won = true,
            });
    }
}
