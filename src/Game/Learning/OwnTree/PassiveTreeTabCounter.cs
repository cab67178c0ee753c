using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI;

namespace VL2.Learning;

/// <summary>Counts the tiers with skills that the player can afford or with rewards to take.</summary>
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

    /// <summary>Does nothing, because the number stays until the player learns a skill.</summary>
    public void Reset() { }
}

/// <summary>
/// The progress on the tab of the player's own tree: the current tier, and its share of learned skills. It isn't a number of skills, since next to
/// the rune icon that would look like runes.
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
