using Server.Economy;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Meeting;

/// <summary>What is special about the battles of events.</summary>
internal sealed class EventMatches(MatchRecords records, EconomyData economy)
{
    /// <summary>Who knows how a match ends by such rules? So they are only played where time does it.</summary>
    public static bool IsFor(MapHeader map) => !map.suddenDeathDisabled;

    /// <summary>People meet only those who want to play in the same event.</summary>
    public Wish Read(int number)
    {
        var rules = BattleTypeRules.Of(FindBattle(number)?.like ?? BattleType.Challenge);
        return new((int)BattleType.Challenge, rules.winMode, rules.playersCount, mapId: 0) { conditions = number, isInTeams = rules.mode == Mode.COOP };
    }

    public void SetRules(Matching.Result match, int number, MapHeader map)
    {
        var battle = FindBattle(number)!;
        match.conditions = number;
        match.specialParameters = new(map)
        {
            specialRules = battle.FindRules(records),
            heroEqualsLevel = battle.isEqual, ignoreHeroPassiveTree = battle.isEqual, ignoreCardsUpgrade = battle.isEqual,
        };
        if (battle.isEqual) EvenSeats.SetLowestLevel(match);
    }

    private EventBattle? FindBattle(int number) => economy.FindEvent(number)?.battle;
}
