using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Something that a person can buy.</summary>
/// <param name="id">The number by which the game buys it.</param>
internal sealed record Product(long id, Price price, Action<Loot> Deliver)
{
    public int count = 1;

    /// <summary>How much gold each one that is bought adds to the price of the next.</summary>
    public int rise;

    /// <summary>How many levels of a road it brings.</summary>
    public int levels;

    /// <summary>The number of the event that sells it; 0 for all others.</summary>
    public int eventNumber;

    /// <summary>What it costs beside its price, in tokens of the event that sells it.</summary>
    public int tokens;

    /// <summary>How many there still are, if they can run out.</summary>
    public int? left;

    /// <summary>The number of the offer that it belongs to, if it is one of its choices.</summary>
    public int offer;

    /// <summary>What players see of it.</summary>
    public Reward? reward;

    /// <summary>What comes along with it. The market shows only the product itself large.</summary>
    public Belonging? bonus;

    /// <summary>No product beside it brings more for the same price.</summary>
    public bool bestPrice;

    /// <summary>More people have bought it last than anything beside it.</summary>
    public bool mostPopular;

    /// <summary>The number of the hero for whom it is; 0 if it is for no certain one.</summary>
    public int hero;

    /// <summary>What the same costs elsewhere, if it is cheaper here.</summary>
    public Price? oldPrice;

    /// <summary>The person has it, or it isn't there for them. What would only become gold needs no mark: see <see cref="IsForSale"/>.</summary>
    public bool isGone;

    /// <summary>The place of the market where it lies, if that isn't the one of its shelf.</summary>
    public ShopPlace? place;

    /// <summary>When it becomes free, in milliseconds since 1970. Until then it costs what the time is worth.</summary>
    public long readyAt;

    /// <summary>The day on which it is gone, if that is known.</summary>
    public int? endDay;

    /// <summary>Whether people can get it for nothing, now or when it comes again.</summary>
    public bool isGift => readyAt > 0 || isFree;

    /// <summary>
    /// Whether somebody can buy it. Nobody pays for something that would become gold, all of it or a part. What is free can always be taken.
    /// </summary>
    public bool IsForSale(Turn turn)
        => !isGone && (isFree || reward?.All(some => some.HasUse(turn, turn.person.FindHero(hero))) != false);

    private bool isFree => !price.Any() && tokens == 0;

    public static Product Of(long id, Price price, Reward reward) => new(id, price, loot => loot.Add(reward)) { reward = reward };

    /// <summary>The same with points for an event that runs, if they lead anywhere there.</summary>
    /// <param name="percent">How much of its road they are, since some events take ten times as many points as others.</param>
    public Product WithPoints(Turn turn, int percent)
    {
        var bonus = from days in turn.GetEvents()
                    let points = days.rules.road?.steps[^1].points ?? 0
                    where days.GetPhase(turn.person.today.number) == ChallengePhase.Active && turn.person.ReadProgress(days).passPoints < points
                    select new EventPoints { id = days.rules.number, count = int.CreateSaturating((points * (long)percent + 99) / 100) };
        return percent > 0 && bonus.FirstOrDefault() is { } some ? With(some) : this;
    }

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
