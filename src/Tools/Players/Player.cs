using KX.Engine;
using Server;
using Server.Economy;
using Server.Endpoints;
using Server.People;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>
/// A simulated player. Apart from battles, it uses the same server calls as the game. The <see cref="Habit"/>s decide what it does.
/// </summary>
internal sealed class Player
{
    public readonly PlayerKind kind;
    public readonly GameServer server;
    public readonly long id;

    private readonly string token = "";

    /// <summary>The secret by which the server recognises the player's device.</summary>
    public readonly string secret = Guid.NewGuid().ToString();

    private readonly Dictionary<Currency, int> begun, spent = [];
    private Person? seen;

    public Player(GameServer server, PlayerKind kind, int seed)
    {
        (this.server, this.kind) = (server, kind);
        (gearQuality, rewards, promisedRewardsCheck) = (new(server.records), new(this), new());
        var answer = Call(Calls.SignIn.Authorize, new AuthTO { guid = secret });
        (id, token) = (answer.userId, answer.token!);
        Do(Calls.Profile.SetLanguage, new SetLanguageTO());
        begun = new(person.balance);
        favourites = [.. economy.heroes.all.Select(hero => hero.clientId)];
        var chance = new Random(seed);
        chance.Shuffle(favourites);
        battles = new(this, chance);
    }

    public EconomyData economy => server.economy;

    /// <summary>The player's current data on the server.</summary>
    public Person person => seen ??= Look();

    /// <summary>Whether this is the day's last session. Many habits only apply then.</summary>
    public bool isEvening { get; private set; }

    /// <summary>For each ended season: the reward's gold, measured in level-ups of the best hero, and the player's place and rating.</summary>
    public List<(int season, float levels, int place, int rating)> seasonEnds { get; } = [];

    public SimulatedBattles battles { get; }
    public GearQuality gearQuality { get; }

    /// <summary>The rewards on roads and in chests, as the game shows them.</summary>
    public PromisedRewards rewards { get; }

    public PromisedRewardsCheck promisedRewardsCheck { get; }

    /// <summary>The ids of all heroes in the game, in the player's order of preference.</summary>
    public int[] favourites { get; private set; }

    public IEnumerable<OwnedHero> heroes => favourites.Select(hero => person.FindHero(hero)).OfType<OwnedHero>();

    /// <summary>Gives direct access to the server's rules, without a server call.</summary>
    public CallContext CreateContext() => new(server, person);

    public int GetBalance(Currency currency) => person.balance.GetValueOrDefault(currency);

    /// <summary>
    /// The player's events that run today, or whose last rewards can still be taken. If an event has started again, its previous run is left out.
    /// </summary>
    public IEnumerable<EventOccurrence> GetEvents()
    {
        var today = Calendar.GetDay(server.clock.GetUnixTime());
        return person.GetEvents(economy, today).Where(occurrence => occurrence.GetPhase(today) != ChallengePhase.Soon)
            .DistinctBy(occurrence => occurrence.rules.number);
    }

    /// <summary>The data of an event as the game receives it; null if the player can't see the event.</summary>
    public ChallengesResponseTO.ChallengeItemTO? FindEvent(int number)
        => Array.Find(Call(Calls.Events.GetAll).items!, item => item.id == number);

    /// <summary>Gems beyond those saved for the next pass or hero.</summary>
    public int CountSpareGems()
    {
        var (store, gems) = (economy.shop.store, GetBalance(Currency.Gems));
        if (kind.buysPass) return gems - store.pass.CountOf<Gems>();
        return economy.heroes.all.Length > person.heroes.Count ? gems - store.hero.CountOf<Gems>() : gems;
    }

    /// <summary>The total of a currency ever earned, without the starting balance.</summary>
    public int CountEarned(Currency currency) => GetBalance(currency) + spent.GetValueOrDefault(currency) - begun.GetValueOrDefault(currency);

    /// <summary>The number of improvements so far: gained levels, and stars of the heroes' gear.</summary>
    public int CountSteps()
        => person.heroes.Sum(hero => hero.level - 1 + hero.learned.Values.Sum()) + person.cards.Sum(card => card.level - 1)
        + person.tree.levels.Sum() + person.forge.level - 1 + gearQuality.stars;

    /// <summary>Simulates a session: plays some matches, then follows all habits.</summary>
    public void PlaySession(int count, bool isEvening)
    {
        this.isEvening = isEvening;
        battles.PlayMatches(count);
        foreach (var habit in Habit.all)
            if (habit.feature is not { } feature || person.HasOpened(economy, feature)) habit.Follow(this);
    }

    /// <summary>Makes a server call and returns the answer. Throws if the server refuses the call.</summary>
    public TAnswer Call<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest? request = null) where TRequest : ModelTO?
        => Read<TAnswer>(Send(call, request));

    /// <summary>Makes a server call that changes the player's data.</summary>
    public void Do(Call call, ModelTO? request = null)
    {
        Send(call, request);
        seen = null;
    }

    /// <summary>Takes or buys something, and compares what the player gets with what the game has shown.</summary>
    public void Take(IEnumerable<CargoTO?> shown, Call call, ModelTO? request = null)
    {
        var things = rewards.Open(shown);
        promisedRewardsCheck.Check(call, things, Send(call, request));
        seen = null;
    }

    /// <summary>Spins an event's wheel.</summary>
    public void Spin<TRequest>(CargoTO?[] fields, Call<TRequest, RouletteDropItemResponseListTO> call, TRequest request) where TRequest : ModelTO
    {
        var things = Array.ConvertAll(fields, field => rewards.Open([field]));
        var answer = Send(call, request);
        var stops = Read<RouletteDropItemResponseListTO>(answer).drops!.Select(drop => int.Parse(drop.rewardGroupId!));
        promisedRewardsCheck.Check(call, [.. stops.SelectMany(stop => things[stop])], answer);
        seen = null;
    }

    /// <summary>Makes a hero the first of the player's favourites.</summary>
    public void SetFavourite(int hero) => favourites = [hero, .. favourites.Where(other => other != hero)];

    /// <summary>Reloads the player's data after a change that wasn't made by a server call.</summary>
    public void Reload() => seen = null;

    /// <summary>Makes a purchase, and records by how much it has reduced the balance of each currency.</summary>
    /// <param name="shown">What the game has shown as the content of the purchase.</param>
    public void Buy(Call call, ModelTO request, params IEnumerable<CargoTO?> shown)
    {
        var before = new Dictionary<Currency, int>(person.balance);
        Take(shown, call, request);
        foreach (var (currency, count) in before)
            spent[currency] = spent.GetValueOrDefault(currency) + Math.Max(0, count - GetBalance(currency));
    }

    /// <summary>Buys a product. Its content is read again, because an earlier purchase may have changed it.</summary>
    public void Buy(ProductTO product)
    {
        var context = CreateContext();
        Buy(Calls.Shop.Buy, new BuyFairTO { id = product.id, count = 1 },
            ProductMapper.Of(context, Shelf.Find(product.id)!.GetProduct(context, product.id, 1)!).content!);
    }

    /// <summary>The products for sale in a section of the market.</summary>
    public IEnumerable<ProductTO> GetProducts(MarketSection section)
        => Call(Calls.Shop.GetMarket).products!.Where(product => product.place == section && !product.isSold);

    /// <summary>Whether a product can still be bought. An earlier purchase may have made it useless.</summary>
    public bool IsStillForSale(long id)
    {
        var context = CreateContext();
        return Shelf.Find(id)?.GetProduct(context, id, 1)?.IsForSale(context) == true;
    }

    /// <summary>
    /// Whether the player still has at least this much gold or gems after buying the product. Only the currencies of its price are checked.
    /// </summary>
    public bool CanSpare(ProductTO product, int gold, int gems) => Array.TrueForAll(product.price!, part
        => GetBalance((Currency)part.currency.clientId) >= part.currency.count + (part.currency.clientId == (int)Currency.Gold ? gold : gems));

    /// <returns>The server's answer as JSON.</returns>
    private string Send(Call call, ModelTO? request)
    {
        var text = server.calls.Answer(new(call.path, token), JSON.Serialize(new RequestData<ModelTO>(request))).GetAwaiter().GetResult();
        var error = JSON.Deserialize<ResponseData<ModelTO>>(text)!.error;
        return error == null ? text : throw new InvalidOperationException($"{call.path} was refused: {error.text}");
    }

    private static TAnswer Read<TAnswer>(string answer) => JSON.Deserialize<ResponseData<TAnswer>>(answer)!.data!;

    /// <summary>Returns the server's own object, not a copy, because copying it each time would be slow.</summary>
    private Person Look()
    {
        Person? self = null;
        server.players.Ask(id, person =>
        {
            self = person;
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
        return self!;
    }
}
