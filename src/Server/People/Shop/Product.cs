using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Something that a person can buy.</summary>
/// <param name="id">The number by which clients buy it.</param>
internal sealed record Product(long id, Price price, Action<RewardGrant> Deliver)
{
    public int count = 1;

    /// <summary>How much more gold each piece costs than the piece before.</summary>
    public int rise;

    /// <summary>How many levels of a road it brings.</summary>
    public int levels;

    /// <summary>The number of the event that sells it; 0 for none.</summary>
    public int eventNumber;

    /// <summary>Its price in tokens of the event that sells it, in addition to <see cref="price"/>.</summary>
    public int tokens;

    /// <summary>How many the player can still buy; null if players needn't see a number.</summary>
    public int? left;

    /// <summary>The id of the step of a special offer to which it belongs; 0 for none.</summary>
    public int offer;

    /// <summary>Its content, as players see it.</summary>
    public Reward? reward;

    /// <summary>An additional reward, which the market shows smaller than the product itself.</summary>
    public Belonging? bonus;

    /// <summary>Whether it is marked as the best value for its price: see <see cref="BestValue"/>.</summary>
    public bool bestPrice;

    /// <summary>Whether it is marked as more popular than the products beside it: see <see cref="Popularity"/>.</summary>
    public bool mostPopular;

    /// <summary>The number of the hero for whom it is; 0 for none.</summary>
    public int hero;

    /// <summary>The usual price, if it is cheaper here.</summary>
    public Price? oldPrice;

    /// <summary>
    /// Whether the player can't buy it now, for instance because they have it already. This needn't be set for products that would become gold,
    /// because <see cref="IsForSale"/> recognizes them.
    /// </summary>
    public bool isUnavailable;

    /// <summary>The section of the market where it is sold; null for the one of its shelf.</summary>
    public MarketSection? place;

    /// <summary>When it becomes free, in milliseconds since 1970. Before that, players can pay for skipping the wait.</summary>
    public long readyAt;

    /// <summary>The first day on which it is no longer sold, if that is known.</summary>
    public int? endDay;

    /// <summary>Whether it is free, now or when it returns.</summary>
    public bool isGift => readyAt > 0 || isFree;

    /// <summary>Whether the player can buy it. Products that would become gold for the player, even in part, are only given for free.</summary>
    public bool IsForSale(CallContext context)
        => !isUnavailable && (isFree || reward?.All(item => item.HasUse(context, context.person.FindHero(hero))) != false);

    public bool isFree => !price.Any() && tokens == 0;

    public static Product Of(long id, Price price, Reward reward) => new(id, price, grant => grant.Add(reward)) { reward = reward };

    /// <summary>The same product with points for a running event, if the player still needs points there.</summary>
    /// <param name="percent">The number of points, in percent of all points that the event's road takes.</param>
    public Product WithPoints(CallContext context, int percent)
    {
        var bonus = from occurrence in context.GetEvents()
                    let points = occurrence.rules.road?.steps[^1].points ?? 0
                    where occurrence.GetPhase(context.person.today.number) == ChallengePhase.Active
                    && context.person.ReadProgress(occurrence).passPoints < points
                    select new EventPoints { id = occurrence.rules.number, count = int.CreateSaturating((points * (long)percent + 99) / 100) };
        return percent > 0 && bonus.FirstOrDefault() is { } item ? With(item) : this;
    }

    public Product With(Belonging bonus) => this with
    {
        bonus = bonus,
        Deliver = grant =>
        {
            Deliver(grant);
            grant.Add(bonus);
        },
    };
}
