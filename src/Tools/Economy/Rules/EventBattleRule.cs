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
        foreach (var rules in economy.events)
        {
            var (battle, group, daily) = (rules.battle, rules.ruleGroup, rules.tournament?.rules ?? []);
            Expect(battle == null || battle.rules.Length + daily.Length > 0 || group != null || rules.boosters != null, rules,
                "What is different there?", nameof(Event.battle));
            foreach (var name in battle?.rules ?? []) Find(name, battle!);
            foreach (var name in daily) Find(name, rules.tournament!);
            if (group == null) continue;
            Expect(battle != null, rules, "There has to be a battle with these rules", nameof(Event.ruleGroup));
            Expect(DatabaseManager.GetFiltered<CustomRulesGroupInfo>(info => info.name == RuleGroup.Folder + group.name).Length == 1, group,
                $"There is no {RuleGroup.Folder}{group.name}", nameof(group.name));
            foreach (var challenge in group.challenges)
            {
                Find(challenge.rules, challenge);
                Expect(challenge.reward.Count() == 1, challenge, "Beside each there is room for one thing", nameof(challenge.reward));
            }
        }
    }

    private void Find(string name, object line)
        => Expect(DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.name == EventBattle.Folder + name).Length == 1, line,
            $"There is no {EventBattle.Folder}{name}");
}
