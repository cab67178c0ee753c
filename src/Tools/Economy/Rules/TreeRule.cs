using Server.Economy;

namespace Tools.Economy.Rules;

/// <summary>Whoever goes on in the player's own tree comes to all of its skills.</summary>
internal sealed class TreeRule : EconomyRule
{
    protected override void Check()
    {
        var tree = economy.accountTree;
        var reached = new List<AccountTree.Skill>();
        while (tree.skills.Except(reached).Where(skill => skill.after.Length == 0 || reached.Exists(before => skill.after.Contains(before.name))).ToArray() is { Length: > 0 } next)
            reached.AddRange(next);
        foreach (var skill in tree.skills)
        {
            Expect(reached.Contains(skill), skill, $"Nothing leads to {skill.name}");
            foreach (var before in skill.after) Expect(tree.skills.Any(other => other.name == before), skill, $"The tree has no {before}");
            Expect(tree.skills.First(other => other.name == skill.name) == skill, skill, $"Another line is about {skill.name} too");
        }
    }
}
