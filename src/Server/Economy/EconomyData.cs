namespace Server.Economy;

/// <summary>
/// All prices, chances, rewards and calendars of the game. Each field is read from the file or folder of that name in <c>content/economy</c>.
/// </summary>
public sealed class EconomyData
{
    public required Start start;
    public required Matches matches;
    public required MatchModes modes;
    [AbTestable] public required PlayerLevelRewards levels;
    public required Heroes heroes;
    public required Cards cards;
    public required AccountSkillTree accountTree;
    public required Gear gear;
    public required Chests chests;
    [AbTestable] public required Quests quests;
    [AbTestable] public required Gifts gifts;
    public required Codes codes;
    public required SeasonPass seasonPass;
    public required Ratings ratings;
    public required HeroLeagues heroLeagues;
    public required Campaign campaign;
    public required Shop shop;
    public required Roulette roulette;
    [AbTestable] public required Merchant merchant;
    [AbTestable] public required Offers offers;
    [AbTestable] public required FreeUses freeUses;
    public required Event[] events;
    public required Boosters boosters;
    [AbTestable] public required Library library;
    public required ReferralRewards company;
    public required SurplusGold worth;
    public required Variant[] variants;

    /// <summary>The economy for a player, which can differ in an A/B test. Matches and everything that other players see use the usual one.</summary>
    public EconomyData For(long person) => FindVariant(person)?.economy ?? this;

    /// <summary>The A/B test in which a player takes part; null for none. It depends only on the player's id.</summary>
    public Variant? FindVariant(long person)
    {
        var place = person % 100;
        foreach (var variant in variants)
        {
            place -= variant.percent;
            if (place < 0) return variant;
        }
        return null;
    }

    /// <returns>Null if there is no such event any more.</returns>
    public Event? FindEvent(int number) => Array.Find(events, rules => rules.number == number);
}

/// <summary>
/// Marks a table that can be different in an A/B test. It must not affect matches or what other players see, since these are the same for everybody.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class AbTestableAttribute : Attribute;
