using VL2.Gameplay.Modules.AI;
using VL2.Managers;

namespace VL2.Database;

/// <summary>How a computer player plays at one difficulty. Each AI algorithm has a subclass with its own settings.</summary>
public abstract class AIComplexityInfo : DatabaseItem<AIComplexityInfo>
{
    public AIComplexity complexity;
    public bool useSkills = true;
    public bool canMoveInBlizzard;

    /// <summary>
    /// Whether the AI also sends units to help its allies. Only the algorithms <see cref="Algorithm.AI6"/> and <see cref="Algorithm.Quorne"/> use
    /// this.
    /// </summary>
    public bool helpsFriends = true;

    // How many seconds a skill has to be ready before the AI looks for a good moment to cast it, for each slot. The last slot is the talent.
    public float skillSlotAwaitDuration1 = 90;
    public float skillSlotAwaitDuration2 = 60;
    public float skillSlotAwaitDuration3 = 30;
    public float skillSlotAwaitDuration4 = 15;
    public float skillSlotAwaitDuration5 = 15;

    /// <summary>The least number of units that a cast should affect for each point of energy that it costs.</summary>
    public float unitsPerEnergy;

    /// <summary>Special rules for computer players with these settings.</summary>
    public CustomRulesInfo[] passiveSkills = [];

    public abstract Algorithm GetAlgorithm();
}
