using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI;

namespace VL2.Learning;

/// <summary>Tells that there is something to learn, or a reward for having learned.</summary>
public sealed class PassiveTreeTabCounter : ITabCounter
{
    public int Count
    {
        get
        {
            var tiers = PassiveSkillsManager.GetGraph();
            return tiers.Count(tier => tier.CountAffordable() > 0) + tiers.Count(tier => tier.isRewardReady);
        }
    }

    /// <summary>Does nothing: the sign stays until somebody learns.</summary>
    public void Reset() { }
}

/// <summary>
/// Shows on the tab of the player's own tree how much they know of the part in which they learn. Skills aren't counted there: below the sign for
/// runes that would look like runes.
/// </summary>
public sealed class PassiveTreeTabProgress : ProgressComponent
{
    private const float Width = 74, Height = 24;

    public PassiveTreeTabProgress()
    {
        box.minimum = default;
        this.Size(Width, Height);
        label.role = TextRole.Badge;
    }

    /// <summary>Follows the tree in each frame, since it changes with each skill.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var tiers = PassiveSkillsManager.GetGraph();
        var tier = Array.Find(tiers, tier => !tier.isComplete || tier.isRewardReady) ?? tiers.LastOrDefault();
        if (tier == null) return;
        var known = tier.nodes.Count(node => node.isComplete) / (float)tier.nodes.Length;
        label.SetValue($"{known * 100:0}%");
        SetValue(known);
    }
}
