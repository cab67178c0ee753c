/*
 * Compares the battles of events with the game's records and the economy's heroes. Rules named by
 * the battle and the daily tournament come first, then the rule group and its challenges, if there
 * is a group. Find looks up rules, IsForBattles judges a chosen map, and CanFight asks the
 * matchmaking code whether a challenge can be served.
 */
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
            Expect(battle != null, rules, "An event with a group of rules needs a \"battle\"", nameof(Event.ruleGroup));
            Expect(records.Get<CustomRulesGroupInfo>(info => info.name == RuleGroup.Folder + group.name).Any(), group,
                $"There is no {RuleGroup.Folder}{group.name}", nameof(group.name));
            foreach (var challenge in group.challenges)
            {
                Find(challenge.rules, challenge);
                Expect(Array.TrueForAll(challenge.steps, step => step.Count() == 1), challenge, "Each step can only have one thing as its reward",
                    nameof(challenge.reward));
                foreach (var hero in challenge.heroes)
                    Expect(Array.Exists(economy.heroes.all, known => known.clientId == hero), challenge, $"There is no hero {hero}",
                        nameof(challenge.heroes));
                // A map of 0 passes here without a lookup, but still goes through CanFight below.
                Expect(challenge.map == 0 || IsForBattles(challenge.map), challenge, $"The map {challenge.map} can't be used for battles",
                    nameof(challenge.map));
                Expect(CanFight(rules.number, challenge), challenge, $"No map can be used for it with the winning condition {challenge.mode}",
                    nameof(challenge.mode));
            }
        }
    }

    /// <summary>
    /// If FindMap returns null, the pattern doesn't match, so the map counts as unusable, like one
    /// that isn't for free play.
    /// </summary>
    private bool IsForBattles(int map) => records.FindMap(map) is { isForFreePlay: true } header && EventMatchRules.IsFor(header);

    private bool CanFight(int number, RuleGroup.Challenge challenge)
    {
        var composer = new MatchComposer(records, economy, new(1));
        var matchCriteria = composer.ReadCriteria(new() { matcher = (int)BattleType.Challenge, conditions = number });
        // Narrows the criteria read for the event to the challenge's map and to the winning
        // conditions that both allow: of the bits 011 and 110, only 010 remains.
        return composer.CanServe(matchCriteria with { mapId = challenge.map, winMode = matchCriteria.winMode & challenge.mode });
    }

    private void Find(string name, object line)
        => Expect(records.Get<CustomRulesInfo>(rules => rules.name == EventBattle.Folder + name).Any(), line,
            $"There is no {EventBattle.Folder}{name}");
}
