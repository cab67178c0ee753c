using VL2.Database.Skills;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>
/// Chooses whom a skill acts on. It knows nothing but its own fields, the cast and the state of the match, so every client chooses the
/// same, in the same order.
/// </summary>
public abstract class SkillFilterBase
{
    /// <summary>Half the width of the ground it covers; 0 when that plays no part.</summary>
    public virtual float startRange { get => 0; set { } }

    /// <summary>So fast the range grows.</summary>
    public virtual float startVelocity { get => 0; set { } }

    /// <summary>Empties the list first, and fills it with all that the filter finds.</summary>
    /// <param name="timeShift">For filters that grow: as if the skill had begun so many seconds earlier.</param>
    /// <returns>False when it can't choose at all, which is not the same as to find nobody.</returns>
    public abstract bool Find(List<IModifiable> result, in SkillCast cast, float timeShift = 0);

    /// <summary>
    /// Whether chance chooses. Then <see cref="Find"/> changes the match, and who only aims may ask no more than <see cref="FindPossible"/>.
    /// </summary>
    public virtual bool isRandom => false;

    /// <summary>Finds all whom the filter could choose, wherever the skill is cast.</summary>
    public virtual void FindPossible(List<IModifiable> result, in SkillCast cast) => Find(result, cast);

    /// <summary>A new list, or none when the filter can't choose at all.</summary>
    public List<IModifiable>? GetObjects(in SkillCast cast, float timeShift = 0)
    {
        List<IModifiable> result = [];
        return Find(result, cast, timeShift) ? result : null;
    }

    public SkillFilterBase Copy() => (SkillFilterBase)MemberwiseClone();
}

/// <summary>For skills that only need a place.</summary>
public sealed class SkillPositionFilter : SkillFilterBase
{
    public override bool Find(List<IModifiable> result, in SkillCast cast, float timeShift = 0)
    {
        result.Clear();
        return true;
    }
}

/// <summary>Makes a copy of a filter that reaches as far as the skill itself.</summary>
public abstract class SkillFilterCopierBase
{
    public abstract SkillFilterBase? ApplyToCopy(SkillFilterBase filter, SkillDataElement element);
}
