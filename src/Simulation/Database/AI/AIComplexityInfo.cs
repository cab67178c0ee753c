using VL2.Gameplay.Modules.AI;
using VL2.Managers;

namespace VL2.Database;

/// <summary>How a computer player plays at one difficulty. Each way of thinking has numbers of its own.</summary>
public abstract class AIComplexityInfo : DatabaseItem<AIComplexityInfo>
{
    public AIComplexity complexity;
    public bool useSkills = true;
    public bool canMoveInBlizzard;

    // How many seconds pass before the skill of a slot is thought of again.
    public float skillSlotAwaitDuration1 = 90;
    public float skillSlotAwaitDuration2 = 60;
    public float skillSlotAwaitDuration3 = 30;
    public float skillSlotAwaitDuration4 = 15;
    public int[]? passiveSkills;

    public abstract Algorithm GetAlgorithm();
}
