/*
 * Adjusts three morale numbers in the parts of a skill that implement the interface; the inherited
 * Apply finds these parts and passes each to Change.
 */
namespace VL2.Database.EnergySkills;

public interface IModifiableAdditionalMoraleStars
{
    int lowMoraleEdgeMod { get; set; }
    int giveMoraleOnStartMod { get; set; }
    int additionalStarsOnUseMod { get; set; }
}

/// <summary>Levels of morale that a player never loses, begins with, or gets in addition when the skill is cast.</summary>
public sealed class SkillAdditionalMoraleStars : SkillPartModificator<IModifiableAdditionalMoraleStars>
{
    /// <summary>
    /// Since Set is the default, an amount left at 0 overwrites the part's number with 0; Add with
    /// 0 keeps it.
    /// </summary>
    public Operation operationLowMoraleEdge = Operation.Set;
    public int lowMoraleEdge;
    public Operation operationGiveMoraleOnStart = Operation.Set;
    public int giveMoraleOnStart;
    public Operation operationAdditionStarsOnUse = Operation.Set;
    public int additionalStarsOnUse;

    protected override void Change(IModifiableAdditionalMoraleStars part)
    {
        // Operate calculates in floats, hence the cast: 2 with an amount of 1 becomes 3 for Add,
        // but 1 for Set.
        part.lowMoraleEdgeMod = (int)Operate(part.lowMoraleEdgeMod, lowMoraleEdge, operationLowMoraleEdge);
        part.giveMoraleOnStartMod = (int)Operate(part.giveMoraleOnStartMod, giveMoraleOnStart, operationGiveMoraleOnStart);
        part.additionalStarsOnUseMod = (int)Operate(part.additionalStarsOnUseMod, additionalStarsOnUse, operationAdditionStarsOnUse);
    }
}
