using KX.Engine;
using Server;
using Server.Economy;
using Server.Endpoints;
using Server.People;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>
/// Somebody who plays without a game around them: they call the server as the game does, and do what their <see cref="Habit"/>s tell them.
/// </summary>
internal sealed class Player
{
    public readonly PlayerKind kind;
    public readonly GameServer server;
    public readonly long id;

    private readonly string token = "";

    /// <summary>The secret by which the server knows their machine.</summary>
    public readonly string secret = Guid.NewGuid().ToString();

    private readonly Dictionary<Currency, int> begun, spent = [];
    private Person? seen;

    public Player(GameServer server, PlayerKind kind, int seed)
    {
        (this.server, this.kind) = (server, kind);
        (wardrobe, rewards, promises) = (new(server.records), new(this), new());
        var answer = Call(Calls.SignIn.Authorize, new AuthTO { guid = secret });
        (id, token) = (answer.userId, answer.token!);
        Do(Calls.Profile.SetLanguage, new SetLanguageTO());
        begun = new(person.balance);
        favourites = [.. economy.heroes.all.Select(hero => hero.clientId)];
        var chance = new Random(seed);
        chance.Shuffle(favourites);
        fights = new(this, chance);
    }

    public EconomyData economy => server.economy;

    /// <summary>The person as the server knows them now.</summary>
    public Person person => seen ??= Look();

    /// <summary>Whether they play for the last time of a day. Many things are done only then.</summary>
    public bool isEvening { get; private set; }

    /// <summary>What the end of each season has brought, in next levels of their best hero.</summary>
    public List<(int season, float levels, int place, int rating)> seasonEnds { get; } = [];

    public Fights fights { get; }
    public Wardrobe wardrobe { get; }

    /// <summary>What they see of rewards that lie on roads and in chests.</summary>
    public RewardTables rewards { get; }

    public Promises promises { get; }

    /// <summary>All heroes, the best liked first.</summary>
    public int[] favourites { get; }

    public IEnumerable<OwnedHero> heroes => favourites.Select(hero => person.FindHero(hero)).OfType<OwnedHero>();

    /// <summary>Begins a turn at the server, for questions that no call answers.</summary>
    public Turn BeginTurn() => new(server, person);

    public int GetBalance(Currency currency) => person.balance.GetValueOrDefault(currency);

    /// <summary>All events in which they can do or take something today. Of one that has just come again it's the new one.</summary>
    public IEnumerable<EventDays> GetEvents()
    {
        var today = Calendar.GetDay(server.clock.GetDate());
        return person.GetEvents(economy, today).Where(days => days.GetPhase(today) != ChallengePhase.Soon).DistinctBy(days => days.rules.number);
    }

    /// <summary>What their game hears of an event; null if it isn't there.</summary>
    public ChallengesResponseTO.ChallengeItemTO? FindEvent(int number)
        => Array.Find(Call(Calls.Events.GetAll).items!, item => item.id == number);

    /// <summary>Gems that they don't save for the next pass or hero.</summary>
    public int CountSpareGems()
    {
        var (store, gems) = (economy.shop.store, GetBalance(Currency.Gems));
        if (kind.buysPass) return gems - store.pass.CountOf<Gems>();
        return economy.heroes.all.Length > person.heroes.Count ? gems - store.hero.CountOf<Gems>() : gems;
    }

    /// <summary>How much of a currency they have ever had, but for what everybody begins with.</summary>
    public int CountEarned(Currency currency) => GetBalance(currency) + spent.GetValueOrDefault(currency) - begun.GetValueOrDefault(currency);

    /// <summary>How many steps have made them stronger.</summary>
    public int CountSteps()
        => person.heroes.Sum(hero => hero.level - 1 + hero.learned.Values.Sum()) + person.cards.Sum(card => card.level - 1)
        + person.tree.levels.Sum() + person.forge.level - 1 + wardrobe.stars;

    /// <summary>Plays some matches, half of which they win, and then looks what there is to do.</summary>
    public void Sit(int count, bool isEvening)
    {
        this.isEvening = isEvening;
        fights.MeetOthers(count);
        foreach (var habit in Habit.all) habit.Follow(this);
    }

    /// <summary>Does something that the game would offer now, so the server must agree.</summary>
    public TAnswer Call<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest? request = null) where TRequest : ModelTO?
        => Read<TAnswer>(Send(call, request));

    /// <summary>Does something that changes them.</summary>
    public void Do(Call call, ModelTO? request = null)
    {
        Send(call, request);
        seen = null;
    }

    /// <summary>Takes or buys something of which the game has shown what it is.</summary>
    public void Take(IEnumerable<CargoTO?> shown, Call call, ModelTO? request = null)
    {
        var things = rewards.Open(shown);
        promises.Check(call, things, Send(call, request));
        seen = null;
    }

    /// <summary>Turns a wheel of an event.</summary>
    public void Spin<TRequest>(CargoTO?[] fields, Call<TRequest, RouletteDropItemResponseListTO> call, TRequest request) where TRequest : ModelTO
    {
        var things = Array.ConvertAll(fields, field => rewards.Open([field]));
        var answer = Send(call, request);
        var stops = Read<RouletteDropItemResponseListTO>(answer).drops!.Select(drop => int.Parse(drop.rewardGroupId!));
        promises.Check(call, [.. stops.SelectMany(stop => things[stop])], answer);
        seen = null;
    }

    /// <summary>Looks anew at who they are: something has happened that they haven't done by themselves.</summary>
    public void LookAgain() => seen = null;

    /// <summary>Does something that costs money. What comes back at once, such as gems in a chest, was neither spent nor earned.</summary>
    /// <param name="shown">What the purchase brings, as the game has shown it.</param>
    public void Buy(Call call, ModelTO request, params IEnumerable<CargoTO?> shown)
    {
        var before = new Dictionary<Currency, int>(person.balance);
        Take(shown, call, request);
        foreach (var (currency, count) in before)
            spent[currency] = spent.GetValueOrDefault(currency) + Math.Max(0, count - GetBalance(currency));
    }

    /// <summary>Buys a product as it is now: what was bought just before can have changed what lies there.</summary>
    public void Buy(ProductTO product)
    {
        var turn = BeginTurn();
        Buy(Calls.Shop.Buy, new BuyFairTO { id = product.id, count = 1 },
            ProductRecords.Of(turn, Shelf.Find(product.id)!.GetProduct(turn, product.id, 1)!).content!);
    }

    /// <summary>What they can buy at a place of the market.</summary>
    public IEnumerable<ProductTO> GetProducts(ShopPlace place)
        => Call(Calls.Shop.GetToday).products!.Where(product => product.place == place && !product.isSold);

    /// <summary>Whether a product can still be bought: what was bought just before can have made it useless.</summary>
    public bool IsStillForSale(long id)
    {
        var turn = BeginTurn();
        return Shelf.Find(id)?.GetProduct(turn, id, 1)?.IsForSale(turn) == true;
    }

    /// <summary>Whether they have as much as a product costs, and so much more of the same: gold, or else gems.</summary>
    public bool CanSpare(ProductTO product, int gold, int gems) => Array.TrueForAll(product.price!, part
        => GetBalance((Currency)part.currency.clientId) >= part.currency.count + (part.currency.clientId == (int)Currency.Gold ? gold : gems));

    /// <returns>The answer.</returns>
    private string Send(Call call, ModelTO? request)
    {
        var text = server.calls.Answer(new(call.path, token), JSON.Serialize(new RequestData<ModelTO>(request))).GetAwaiter().GetResult();
        var error = JSON.Deserialize<ResponseData<ModelTO>>(text)!.error;
        return error == null ? text : throw new InvalidOperationException($"{call.path} was refused: {error.text}");
    }

    private static TAnswer Read<TAnswer>(string answer) => JSON.Deserialize<ResponseData<TAnswer>>(answer)!.data!;

    /// <summary>The person as the server holds them, and no copy: making one for each look would take longer than all that they do.</summary>
    private Person Look()
    {
        Person? self = null;
        server.people.Ask(id, person =>
        {
            self = person;
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
        return self!;
    }
}
