using Server.Economy;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Matchmaking;

/// <summary>The special rules of event battles.</summary>
internal sealed class EventMatchRules(MatchRecords records, EconomyData economy, Random chance)
{
    /// <summary>
    /// Whether event battles can be played on a map. Their rules can keep both sides equally strong forever, so the match must be able to end by
    /// sudden death.
    /// </summary>
    public static bool IsFor(MapHeader map) => !map.suddenDeathDisabled;

    /// <summary>The search criteria of players who want to play the battle of the event with this number.</summary>
    public MatchCriteria CreateCriteria(int number)
    {
        var rules = BattleTypeRules.Of(FindBattle(number)?.like ?? BattleType.Challenge);
        return new((int)BattleType.Challenge, rules.winMode, rules.playersCount, mapId: 0)
        {
            conditions = number, isInTeams = rules.mode == Mode.COOP,
        };
    }

    public void SetRules(Matching.Result match, MatchCriteria criteria, MapHeader map)
    {
        var battle = FindBattle(criteria.conditions)!;
        match.conditions = criteria.conditions;
        match.specialParameters = new(map)
        {
            specialRules = battle.FindRules(records, criteria.rules),
            heroEqualsLevel = battle.isEqual, ignoreHeroPassiveTree = battle.isEqual, ignoreCardsUpgrade = battle.isEqual,
        };
        if (battle.isEqual) StrengthBalancer.SetLowestLevel(match);
        if (economy.FindEvent(criteria.conditions)!.boosters != null) ShareBoosters(match);
    }

    /// <summary>
    /// Gives each computer player the highest number of boosters that a player has, but at least one, so that everybody gets to know boosters.
    /// </summary>
    private void ShareBoosters(Matching.Result match)
    {
        var count = int.Max(1, match.connectedPlayers.Max(player => player.user.hero.boosters.Length));
        foreach (var player in match.connectedPlayers)
            if (player.isBot) player.user = player.user with { hero = player.user.hero with { boosters = Draw(count) } };
    }

    private Matching.SkillChoice[] Draw(int count)
    {
        int[] cards = [.. economy.boosters.cards];
        chance.Shuffle(cards);
        return [.. cards.Take(count).Select(card => new Matching.SkillChoice(card, economy.boosters.level))];
    }

    private EventBattle? FindBattle(int number) => economy.FindEvent(number)?.battle;
}
