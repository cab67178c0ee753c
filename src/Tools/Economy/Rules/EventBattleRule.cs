using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy.Rules;

/// <summary>Whoever comes to the battle of an event reads what is different there, or has other cards than usual.</summary>
internal sealed class EventBattleRule : EconomyRule
{
    protected override void Check()
    {
        DatabaseManager.LoadIfNeeded();
        foreach (var (rules, battle) in economy.events.Where(rules => rules.battle != null).Select(rules => (rules, rules.battle!)))
        {
            foreach (var name in battle.rules)
                Expect(DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.name == EventBattle.Folder + name).Any(), battle, $"There is no {EventBattle.Folder}{name}", nameof(battle.rules));
            Expect(battle.rules.Length > 0 || rules.boosters != null, battle, "What is different there?");
        }
    }
}
