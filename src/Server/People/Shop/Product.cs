using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Something that a person can buy.</summary>
/// <param name="id">By this number the game buys it.</param>
internal sealed record Product(long id, Price price, Action<Loot> Deliver)
{
    public int count = 1;

    /// <summary>By so much gold each one makes the next dearer.</summary>
    public int rise;

    /// <summary>Of a road.</summary>
    public int levels;

    /// <summary>The number of the event that sells it; 0 for all others.</summary>
    public int eventNumber;

    /// <summary>What it costs beside its price, in tokens of that event.</summary>
    public int tokens;

    /// <summary>How many there still are, if they can run out.</summary>
    public int? left;

    /// <summary>The number of the offer that it belongs to, if it is one of its choices.</summary>
    public int offer;

    /// <summary>What players see of it.</summary>
    public Reward? reward;

    /// <summary>What comes along with it. Where it lies, only the thing itself is shown large.</summary>
    public Belonging? bonus;

    /// <summary>Nothing beside it brings more for the same.</summary>
    public bool bestPrice;

    /// <summary>For whom it is, if it is for a certain hero.</summary>
    public int hero;

    /// <summary>Elsewhere, if it is cheaper here.</summary>
    public Price? oldPrice;

    /// <summary>They have it, or it isn't there for them. What would only become gold needs no mark: see <see cref="IsForSale"/>.</summary>
    public bool isGone;

    /// <summary>Where it lies at the market, if that isn't the place of its shelf.</summary>
    public ShopPlace? place;

    /// <summary>From then on it is free, in milliseconds since 1970. Until then it costs what the time is worth.</summary>
    public long readyAt;

    /// <summary>The day on which it is gone, if that is known.</summary>
    public int? endDay;

    /// <summary>People can get it for nothing, now or when it comes again.</summary>
    public bool isGift => readyAt > 0 || isFree;

    /// <summary>Nobody pays for something that would become gold, all of it or a part. What is free can always be taken.</summary>
    public bool IsForSale(Turn turn)
        => !isGone && (isFree || reward?.All(some => some.HasUse(turn, turn.person.FindHero(hero))) != false);

    private bool isFree => !price.Any() && tokens == 0;

    public static Product Of(long id, Price price, Reward reward) => new(id, price, loot => loot.Add(reward)) { reward = reward };

    public Product With(Belonging bonus) => this with
    {
        bonus = bonus,
        Deliver = loot =>
        {
            Deliver(loot);
            loot.Add(bonus);
        },
    };
}
