using VL2.Database.Skills;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses a building at random.</summary>
public sealed class SkillRandomPointsFilter : SkillPointsFilterBase
{
    public override bool isRandom => true;

    public override void FindPossible(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        foreach (var point in cast.battle.gameplay.points)
            if (TestPoint(point, cast)) result.Add(point);
    }

    public override bool Find(List<IModifiable> result, in SkillCast cast)
    {
        FindPossible(result, cast);
        if (result.Count == 0) return false;
        var chosen = result[cast.battle.random.GetInt(0, result.Count)];
        result.Clear();
        result.Add(chosen);
        return true;
    }
}
