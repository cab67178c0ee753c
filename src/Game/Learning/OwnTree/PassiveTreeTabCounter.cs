using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI;

namespace VL2.Learning;

/// <summary>Counts the tiers with a reward to take. Skills that the player can afford are news.</summary>
public sealed class PassiveTreeTabCounter : ITabCounter
{
    public int Count => PassiveSkillsManager.GetGraph().Count(tier => tier.isRewardReady);

    public bool HasNews => PassiveSkillsManager.GetGraph().Any(tier => tier.CountAffordable() > 0);

    /// <summary>Does nothing: the player can still learn the skills and take the rewards after opening the page.</summary>
    public void Reset() { }
}

/// <summary>
/// Shows the number of the current tier on the tab of the player's own tree, and the percentage of the tier's skills that are learned. A plain number
/// of skills would look like a number of runes, because the tab has a rune icon.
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
