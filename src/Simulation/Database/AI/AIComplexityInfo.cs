using VL2.Gameplay.Modules.AI;
using VL2.Managers;

namespace VL2.Database;

/// <summary>How a computer player plays at one difficulty. Each way of thinking has numbers of its own.</summary>
public abstract class AIComplexityInfo : DatabaseItem<AIComplexityInfo>
{
    public AIComplexity complexity;
    public bool useSkills = true;
    public bool canMoveInBlizzard;

    /// <summary>In a team the player also looks after the others: saves their buildings, and joins attacks that would fail.</summary>
    public bool helpsFriends = true;

    // How many seconds pass before the skill of a slot is thought of again; the last slot has the talent.
    public float skillSlotAwaitDuration1 = 90;
    public float skillSlotAwaitDuration2 = 60;
    public float skillSlotAwaitDuration3 = 30;
    public float skillSlotAwaitDuration4 = 15;
    public float skillSlotAwaitDuration5 = 15;

    /// <summary>How many units a skill has to concern for each energy that it costs. At 0 it is cast at the first chance.</summary>
    public float unitsPerEnergy;

    /// <summary>Rules that make such a player better or worse than people.</summary>
    public CustomRulesInfo[] passiveSkills = [];

    public abstract Algorithm GetAlgorithm();
}
