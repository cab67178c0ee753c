using VL2.Gameplay.Modules.AI;
using VL2.Managers;

namespace VL2.Database;

/// <summary>How a computer player plays at one difficulty. Each AI algorithm has a subclass with its own settings.</summary>
public abstract class AIComplexityInfo : DatabaseItem<AIComplexityInfo>
{
    public AIComplexity complexity;
    public bool useSkills = true;
    public bool canMoveInBlizzard;

    /// <summary>Whether the AI also helps its allies: it defends their buildings, and joins attacks that would fail.</summary>
    public bool helpsFriends = true;

    // How many seconds the AI waits before it uses a skill that is ready, for each slot; the last slot is the talent.
    public float skillSlotAwaitDuration1 = 90;
    public float skillSlotAwaitDuration2 = 60;
    public float skillSlotAwaitDuration3 = 30;
    public float skillSlotAwaitDuration4 = 15;
    public float skillSlotAwaitDuration5 = 15;

    /// <summary>
    /// How many units a cast has to affect for each point of energy that it costs. At 0 the skill is cast at the first opportunity.
    /// </summary>
    public float unitsPerEnergy;

    /// <summary>Rules that make this computer player stronger or weaker than human players.</summary>
    public CustomRulesInfo[] passiveSkills = [];

    public abstract Algorithm GetAlgorithm();
}
