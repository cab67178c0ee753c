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
/// Shows on the tab of the player's own tree in which of its parts they learn, and how much they know of that. Skills aren't counted there: below
/// the sign for runes that would look like runes.
/// </summary>
public sealed class PassiveTreeTabProgress : WindowComponent
{
    private const float Width = 62, Height = 24;

    private readonly TextComponent number = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly ProgressComponent progress = new();

    public PassiveTreeTabProgress()
    {
        layout = LineLayout.Row(4, Align.Center);
        Add(number.Height(Height));
        Add(progress).box.minimum = default;
        progress.Size(Width, Height);
        progress.label.role = TextRole.Badge;
    }

    /// <summary>Follows the tree in each frame, since it changes with each skill.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var tiers = PassiveSkillsManager.GetGraph();
        var tier = Array.Find(tiers, tier => !tier.isComplete || tier.isRewardReady) ?? tiers.LastOrDefault();
        if (tier == null) return;
        var known = tier.nodes.Count(node => node.isComplete) / (float)tier.nodes.Length;
        number.SetValue(tier.number);
        progress.label.SetValue($"{known * 100:0}%");
        progress.SetValue(known);
    }
}
