using Server.Economy;
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.Tests.People;

/// <summary>Somebody whose time a test turns, and who can win and lose matches.</summary>
internal sealed class Life
{
    private const long Day = 24 * 60 * 60 * 1000;

    public readonly Player player;
    /// <summary>Noon of a Monday, on which a season begins, wherever the test runs.</summary>
    public long now = new DateTimeOffset(new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Local)).ToUnixTimeMilliseconds();

    private long matches;

    /// <param name="records">The records; none for those of the game.</param>
    /// <param name="economy">The economy; none for that of the game.</param>
    public Life(MatchRecords? records = null, EconomyData? economy = null, IStore? store = null)
        => player = new Player(new GameServer(store ?? TestStore.Open(), new Clock(() => now), economy, records ?? SeededMatch.records));

    /// <summary>Begins another life on the server of a friend.</summary>
    public Life(Life friend) => player = new Player(friend.player.server);

    public EconomyData economy => player.server.economy;

    /// <summary>The profile as the game sees it, which at once shows what has come by itself.</summary>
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

    /// <summary>What lies there at the market today.</summary>
    public ProductTO[] GetProducts(ShopPlace place) => Array.FindAll(player.Call(Calls.Shop.GetToday).products!, product => product.place == place);

    /// <summary>What the game hears of an event; null if it isn't there.</summary>
    public ChallengesResponseTO.ChallengeItemTO? FindEvent(int number)
        => Array.Find(player.Call(Calls.Events.GetAll).items!, item => item.id == number);

    /// <summary>How much of a currency somebody was given.</summary>
    public static int Count(DropItemResponseTO drop, Currency currency)
        => drop.slots!.Where(cargo => cargo.currency.clientId == (int)currency).Sum(cargo => cargo.currency.count);

    public void PassDays(int days) => now += days * Day;

    /// <summary>Fights a duel with a computer player.</summary>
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

    /// <summary>Lets something happen to the person that no call does.</summary>
    public void Change(Action<Person> change) => Do(turn => change(turn.person));

    /// <inheritdoc cref="Change"/>
    public void Do(Action<Turn> action) => player.server.people.Change(player.id, null, person =>
    {
        action(player.server.Begin(person));
        return Task.FromResult("");
    }).GetAwaiter().GetResult();
}
