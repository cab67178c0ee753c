/*
 * Looks up the rules that an event's battle, daily tournament and rule group name, and reports
 * those without a record. Find does this for single rules, while the group is looked up in records
 * of its own. Events without a group are done after the first two loops.
 */
using VL2.Database;

namespace Server.Economy;

/// <summary>What is different in the battle of an event is there.</summary>
internal sealed class EventBattleRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            var (battle, group, daily) = (rules.battle, rules.ruleGroup, rules.tournament?.rules ?? []);
            // A missing battle gives an empty loop, so Find never receives null as the object to
            // blame.
            foreach (var name in battle?.rules ?? []) Find(name, battle!);
            foreach (var name in daily) Find(name, rules.tournament!);
            if (group == null) continue;
            Expect(battle != null, rules, "There has to be a battle with these rules", nameof(Event.ruleGroup));
            Expect(records.Get<CustomRulesGroupInfo>(info => info.name == RuleGroup.Folder + group.name).Any(), group,
                $"There is no {RuleGroup.Folder}{group.name}", nameof(group.name));
            foreach (var challenge in group.challenges)
            {
                Find(challenge.rules, challenge);
                Expect(challenge.reward.Count() == 1, challenge, "Beside each there is room for one thing", nameof(challenge.reward));
            }
        }
    }

    private void Find(string name, object line)
        => Expect(records.Get<CustomRulesInfo>(rules => rules.name == EventBattle.Folder + name).Any(), line,
            $"There is no {EventBattle.Folder}{name}");
}
