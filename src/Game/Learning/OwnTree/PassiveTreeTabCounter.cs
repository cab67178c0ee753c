using VL2.UI;

namespace VL2.Learning;

/// <summary>Tells that there is something to learn, or a reward for having learned.</summary>
public sealed class PassiveTreeTabCounter : ITabCounter
{
    public int Count
        => PassiveSkillsManager.GetGraph().Sum(tier => (Array.Exists(tier.nodes, node => node.isAffordable) ? 1 : 0) + (tier.isRewardReady ? 1 : 0));

    /// <summary>Does nothing: the sign stays until somebody learns.</summary>
    public void Reset() { }
}
