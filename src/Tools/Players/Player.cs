using Server;
using Server.Economy;
using Server.Endpoints;
using Server.People;
using Tools.Players.Habits;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>
/// Somebody who plays without a game around them: they call the server as the game does, and do what their <see cref="Habit"/>s tell them.
/// </summary>
internal sealed class Player
{
    private const int MatchMinutes = 4;

    public readonly PlayerKind kind;
    public readonly GameServer server;

    private readonly Random chance;
    private readonly long id;
    private readonly string token = "";

    /// <summary>The secret by which the server knows their machine.</summary>
    public readonly string secret = Guid.NewGuid().ToString();

    private readonly Dictionary<Currency, int> begun, spent = [];
    private int matches;
    private Person? seen;

    public Player(GameServer server, PlayerKind kind, int seed)
    {
        (this.server, this.kind, chance, wardrobe) = (server, kind, new Random(seed), new(server.records));
        (rewards, promises) = (new(this), new());
        var answer = Call(Calls.SignIn.Authorize, new AuthTO { guid = secret });
        (id, token) = (answer.userId, answer.token!);
        Do(Calls.Profile.SetLanguage, new SetLanguageTO());
        begun = new(person.balance);
        favourites = [.. economy.heroes.all.Select(hero => hero.clientId)];
        chance.Shuffle(favourites);
    }

    public EconomyData economy => server.economy;

    /// <summary>The person as the server knows them now.</summary>
    public Person person => seen ??= Look();

    /// <summary>Whether they play for the last time of a day. Many things are done only then.</summary>
    public bool isEvening { get; private set; }

    /// <summary>What the end of each season has brought, in next levels of their best hero.</summary>
    public List<(int season, float levels, int place, int rating)> seasonEnds { get; } = [];

    public Wardrobe wardrobe { get; }

    /// <summary>What they see of rewards that lie on roads and in chests.</summary>
    public RewardTables rewards { get; }

    public Promises promises { get; }

    /// <summary>All heroes, the best liked first.</summary>
    public int[] favourites { get; }

    public IEnumerable<OwnedHero> heroes => favourites.Select(hero => person.FindHero(hero)).OfType<OwnedHero>();

    public int GetBalance(Currency currency) => person.balance.GetValueOrDefault(currency);

    /// <summary>All events in which they can do or take something today. Of one that has just come again it's the new one.</summary>
    public IEnumerable<EventDays> GetEvents()
    {
        var today = Calendar.GetDay(server.clock.Now());
        return person.GetEvents(economy, today).Where(days => days.GetPhase(today) != ChallengePhase.Soon).DistinctBy(days => days.rules.number);
    }

    /// <summary>What their game hears of an event; null if it isn't there.</summary>
    public ChallengesResponseTO.ChallengeItemTO? FindEvent(int number)
        => Array.Find(Call(Calls.Events.GetAll).items!, item => item.id == number);

    /// <summary>Gems that they don't save for the next pass or hero.</summary>
    public int CountSpareGems()
    {
        var store = economy.shop.store;
        return GetBalance(Currency.Gems)
            - (kind.buysPass ? store.pass : economy.heroes.all.Length > person.heroes.Count ? store.hero : []).CountOf<Gems>();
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
        int[] owned = [.. heroes.Select(hero => hero.clientId)];
        if (PlayCampaign.FindNext(this) != null || ChaseTroublemakers.FindNext(this) != null) count--; // one of them is fought there
        for (var i = 0; i < count; i++) Fight(FindWish(quest => quest.hero) is > 0 and var wanted ? wanted : ChooseHero(owned));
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
        var turn = new Turn(server, person);
        Buy(Calls.Shop.Buy, new BuyFairTO { id = product.id, count = 1 },
            ProductRecords.Of(turn, Shelf.Find(product.id)!.GetProduct(turn, product.id, 1)!).content!);
    }

    /// <summary>What they can buy at a place of the market.</summary>
    public IEnumerable<ProductTO> GetProducts(ShopPlace place)
        => Call(Calls.Shop.GetToday).products!.Where(product => product.place == place && !product.isSold);

    /// <summary>Whether a product can still be bought: what was bought just before can have made it useless.</summary>
    public bool IsStillForSale(long id) => new Turn(server, person) is var turn && Shelf.Find(id)?.GetProduct(turn, id, 1)?.IsForSale(turn) == true;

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

    private void Fight(int hero)
    {
        var (now, won, number, rules) = (server.clock.Now(), chance.Next(2) == 0, FindTournament(), 0);
        if (number == 0 && WinByRules.FindNext(this) is { } battle) (number, rules) = battle;
        var boosters = number == 0 ? TakeBoosters(ref number) : [];
        if (number == 0 && FightTrials.FindNext(this) is { } trial) (number, hero) = trial;
        var kind = number == 0 ? ChooseKind() : BattleType.Challenge;
        server.Settle(id, new HistoryListTO.HistoryItem
        {
            matchId = ++matches,
            matcher = (int)kind,
            conditions = number,
            specialParameters = rules == 0 ? null : JSON.Serialize(new BattleStartParameters { specialRules = [rules] }),
            startBattleTime = now - MatchMinutes * 60_000,
            endBattleTime = now,
            players = [new()
            {
                userInfo = new() { userId = id }, heroClientId = hero, isRated = kind == BattleType.Rating, win = won, values = Count(),
                battleSkills = [new() { clientId = FindWish(quest => quest.card) }],
                boosters = [.. boosters.Select(card => new HistoryListTO.HistoryItem.BattleSkillTO { clientId = card.clientId, level = card.level })],
            }],
        }).GetAwaiter().GetResult();
        seen = null;
    }

    /// <summary>Fights a battle of the campaign, and wins every other one.</summary>
    public void Conquer(int map, int stars) => Fight(new FoughtBattle { number = ++matches, map = map, difficulty = stars });

    /// <inheritdoc cref="Conquer"/>
    public void Fight(Skirmish skirmish) => Fight(new FoughtBattle
    {
        number = ++matches, map = skirmish.map.mapId, difficulty = (int)skirmish.complexity, skirmish = skirmish.place.number,
        victories = skirmish.victories,
    });

    private void Fight(FoughtBattle battle)
    {
        battle = battle with
        {
            length = MatchMinutes * 60_000,
            hero = ChooseHero([.. heroes.Select(hero => hero.clientId)]),
            won = chance.Next(2) == 0,
            counts = Count(),
        };
        server.people.Change(id, null, person =>
        {
            server.Begin(person).Settle(battle);
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
        seen = null;
    }

    /// <summary>About as much of everything as quests expect.</summary>
    private float[] Count()
    {
        var counts = new float[PlayerStatistic.KeysCount];
        foreach (var goal in economy.quests.goals)
            counts[(int)goal.counts[0]] = MathF.Round(2 * goal.perMatch * chance.NextSingle()); // the most common of those that are added up
        counts[(int)PlayerStatistic.Key.MultiplayerWins] = 0;
        counts[(int)PlayerStatistic.Key.AttackCount] = float.Max(1, counts[(int)PlayerStatistic.Key.AttackCount]); // who only waits gets nothing
        return counts;
    }

    /// <summary>The hero or the card for which the day asks; 0 if there is none.</summary>
    private int FindWish(Func<Quest, int> wish)
        => person.quests.daily.Where(quest => !quest.IsDone(economy.quests, person)).Select(wish).FirstOrDefault(wanted => wanted != 0);

    /// <summary>The kind of match that an event wants, or else one for the rating.</summary>
    private BattleType ChooseKind()
        => GetEvents().Select(days => days.rules.matches?.kind).FirstOrDefault(kind => kind != null) ?? BattleType.Rating;

    /// <returns>The event in whose tournament another battle of today counts; 0 if there is none.</returns>
    private int FindTournament()
    {
        var today = Calendar.GetDay(server.clock.Now());
        return GetEvents().FirstOrDefault(days => days.rules.tournament is { } rules && days.GetPhase(today) == ChallengePhase.Active
            && !(new EventContest(days, 1 + today - days.firstDay).FindPlace(person)?.scores.Count >= rules.battles))?.rules.number ?? 0;
    }

    /// <summary>Whoever has boosters uses them up at once. That of the day comes along where there is room.</summary>
    /// <param name="number">Becomes that of the event for whose battle they are.</param>
    private Matching.SkillChoice[] TakeBoosters(ref int number)
    {
        var today = Calendar.GetDay(server.clock.Now());
        var days = GetEvents().FirstOrDefault(days => days.GetPhase(today) == ChallengePhase.Active && person.ReadProgress(days).boosters.Count > 0);
        if (days == null) return [];
        number = days.rules.number;
        int[] wish = [.. person.ReadProgress(days).boosters.Keys, economy.boosters.GetOfTheDay(today)];
        var boosters = new Turn(server, person).ChooseBoosters(number, wish);
        server.PayBattle(id, number, boosters).GetAwaiter().GetResult();
        return boosters;
    }

    /// <summary>
    /// Chooses the favourite for every other match, the next hero for every other one of the rest, and so on. Whoever has come to the top lets
    /// those lead who still need their own victories for it.
    /// </summary>
    private int ChooseHero(int[] owned)
    {
        int[] growing = [.. owned.Where(hero => person.FindHero(hero)!.level < economy.heroes.topLevel)];
        if (growing.Length > 0) owned = growing;
        var choice = 0;
        while (choice < owned.Length - 1 && chance.Next(2) == 0) choice++;
        return owned[choice];
    }
}
