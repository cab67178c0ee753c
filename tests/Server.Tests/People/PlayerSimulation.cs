using Server.Economy;
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.Tests.People;

/// <summary>A simulated player who can win and lose matches, with a clock that the test controls.</summary>
internal sealed class PlayerSimulation
{
    private const long Day = 24 * 60 * 60 * 1000;

    public readonly Player player;
    /// <summary>Noon on a Monday on which a season begins, in the local time zone.</summary>
    public long now = new DateTimeOffset(new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Local)).ToUnixTimeMilliseconds();

    private long matches;

    /// <param name="records">The records; null for those of the game.</param>
    /// <param name="economy">The economy; null for that of the game.</param>
    public PlayerSimulation(MatchRecords? records = null, EconomyData? economy = null, IStore? store = null)
        => player = new Player(new GameServer(store ?? TestStore.Open(), new SimulatedClock(() => now), economy, records ?? SeededMatch.records));

    /// <summary>Creates another player on the server of a friend.</summary>
    public PlayerSimulation(PlayerSimulation friend) => player = new Player(friend.player.server);

    public EconomyData economy => player.server.economy;

    /// <summary>The profile as the game sees it. New rewards are confirmed at once, as the game does when it has shown them.</summary>
    public ProfileResponseTO profile
    {
        get
        {
            var profile = player.Call(Calls.Profile.Get, new ProfileRequestTO());
            int[] seen = [.. profile.drops!.Concat<OwnNewsTO>(profile.levelUps!).Select(news => news.newsId)];
            if (seen.Length > 0) player.Do(Calls.Rewards.ConfirmNews, new SeenNewsTO { ids = seen });
            return profile;
        }
    }

    public int this[Currency currency] => Array.Find(profile.currencies!, part => part.clientId == (int)currency).count;

    /// <summary>The products on sale at the market today.</summary>
    public ProductTO[] GetProducts(MarketSection section)
        => Array.FindAll(player.Call(Calls.Shop.GetMarket).products!, product => product.place == section);

    /// <summary>The event's data as the game gets it; null if it isn't running.</summary>
    public ChallengesResponseTO.ChallengeItemTO? FindEvent(int number)
        => Array.Find(player.Call(Calls.Events.GetAll).items!, item => item.id == number);

    /// <summary>The amount of a currency in a reward.</summary>
    public static int Count(DropItemResponseTO drop, Currency currency)
        => drop.slots!.Where(cargo => cargo.currency.clientId == (int)currency).Sum(cargo => cargo.currency.count);

    public void PassDays(int days) => now += days * Day;

    /// <summary>Plays a duel against a computer player.</summary>
    /// <param name="reason">Why the match was lost.</param>
    /// <param name="conditions">The event whose battle it was.</param>
    public BattleDropTO Play(bool won = true, BattleType type = BattleType.Rating, int seconds = 240, DefeatStatus reason = DefeatStatus.Lose,
        int conditions = 0)
        => Settle(new()
        {
            matchId = ++matches,
            matcher = (int)type,
            conditions = conditions,
            startBattleTime = now - seconds * 1000,
            endBattleTime = now,
            players =
            [
                new()
                {
                    userInfo = new() { userId = player.id }, heroClientId = 1, isRated = type == BattleType.Rating, win = won,
                    status = won ? 0 : (int)reason,
                },
                new() { userInfo = new() { userId = -1 }, heroClientId = 2, win = !won },
            ],
        });

    public BattleDropTO Settle(HistoryListTO.HistoryItem match) => player.server.Settle(player.id, match).GetAwaiter().GetResult();

    public void Win(int times)
    {
        for (var i = 0; i < times; i++) Play();
    }

    /// <summary>Opens features of the game to all players, from their first match on.</summary>
    public void Open(params FeatureId[] features)
    {
        foreach (var feature in features) economy.start.Find(feature)!.matches = 0;
    }

    /// <summary>Changes the player's document directly, for what no call can do.</summary>
    public void Change(Action<Person> change) => Do(context => change(context.person));

    /// <inheritdoc cref="Change"/>
    public void Do(Action<CallContext> action) => player.server.players.Change(player.id, null, person =>
    {
        action(player.server.Begin(person));
        return Task.FromResult("");
    }).GetAwaiter().GetResult();
}
