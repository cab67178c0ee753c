using Server.Battles.Matchmaking;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace Server.Economy;

/// <summary>The rules, heroes and maps of event battles must exist.</summary>
internal sealed class EventBattleValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var rules in economy.events)
        {
            var (battle, group, daily) = (rules.battle, rules.ruleGroup, rules.tournament?.rules ?? []);
            foreach (var name in battle?.rules ?? []) Find(name, battle!);
            foreach (var name in daily) Find(name, rules.tournament!);
            if (group == null) continue;
            Expect(battle != null, rules, "There has to be a battle with these rules", nameof(Event.ruleGroup));
            Expect(records.Get<CustomRulesGroupInfo>(info => info.name == RuleGroup.Folder + group.name).Any(), group,
                $"There is no {RuleGroup.Folder}{group.name}", nameof(group.name));
            foreach (var challenge in group.challenges)
            {
                Find(challenge.rules, challenge);
                Expect(Array.TrueForAll(challenge.steps, step => step.Count() == 1), challenge, "Beside each there is room for one thing",
                    nameof(challenge.reward));
                foreach (var hero in challenge.heroes)
                    Expect(Array.Exists(economy.heroes.all, known => known.clientId == hero), challenge, $"There is no hero {hero}",
                        nameof(challenge.heroes));
                Expect(challenge.map == 0 || IsForBattles(challenge.map), challenge, $"Nobody can fight it on the map {challenge.map}",
                    nameof(challenge.map));
                Expect(CanFight(rules.number, challenge), challenge, $"There is no map for it that is won by {challenge.mode}",
                    nameof(challenge.mode));
            }
        }
    }

    private bool IsForBattles(int map) => records.FindMap(map) is { isForFreePlay: true } header && EventMatches.IsFor(header);

    private bool CanFight(int number, RuleGroup.Challenge challenge)
    {
        var composer = new MatchComposer(records, economy, new(1));
        var matchCriteria = composer.ReadCriteria(new() { matcher = (int)BattleType.Challenge, conditions = number });
        return composer.CanServe(matchCriteria with { mapId = challenge.map, winMode = matchCriteria.winMode & challenge.mode });
    }

    private void Find(string name, object line)
        => Expect(records.Get<CustomRulesInfo>(rules => rules.name == EventBattle.Folder + name).Any(), line,
            $"There is no {EventBattle.Folder}{name}");
}
