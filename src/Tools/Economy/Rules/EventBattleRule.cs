using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy.Rules;

/// <summary>Whoever comes to the battle of an event reads what is different there.</summary>
internal sealed class EventBattleRule : EconomyRule
{
    protected override void Check()
    {
        DatabaseManager.LoadIfNeeded();
        foreach (var battle in GetAll<EventBattle>())
        {
            foreach (var name in battle.rules)
                Expect(DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.name == EventBattle.Folder + name).Any(), battle, $"There is no {EventBattle.Folder}{name}", nameof(battle.rules));
            Expect(battle.rules.Length > 0, battle, "What is different there?");
        }
    }
}
