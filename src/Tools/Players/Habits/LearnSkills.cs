using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Spends each hero's points in the hero's own skill tree, on the skills with the lowest levels first.</summary>
internal sealed class LearnSkills : Habit
{
    public override void Follow(Player player)
    {
        if (!player.person.HasOpened(player.economy, FeatureId.HeroLeagues)) return; // the game hides the trees until this feature is open
        foreach (var id in player.heroes.Select(hero => hero.clientId).ToArray())
            while (Find(player, player.person.FindHero(id)!) is { } skill) player.Do(Calls.Skills.LearnForHero, skill);
    }

    private static CraftPassiveSkillTO? Find(Player player, OwnedHero hero)
    {
        var tree = player.server.rulebook.GetTree(hero.clientId);
        return (from skill in tree.skills
                let level = skill.GetLevel(hero)
                where level < skill.prices.Length && skill.prices[level] <= tree.CountPoints(hero) && tree.IsOpen(hero, skill)
                orderby level
                select new CraftPassiveSkillTO { heroId = hero.clientId, skillId = skill.id, skillLevel = level + 1 }).FirstOrDefault();
    }
}
