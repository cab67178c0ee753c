using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>Says what the chosen skill does, what its next level makes of that, and what it takes to learn it.</summary>
public sealed class PassiveSkillInfoComponent : PanelComponent
{
    private const float PictureSize = 72;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 2, bestFit = true };
    private readonly TextComponent step = new() { role = TextRole.Small };
    private readonly TextComponent text = new() { maxLines = 6, bestFit = true }, need = new() { role = TextRole.Small, maxLines = 3, bestFit = true };
    private readonly CostButtonComponent learn = new() { kind = ButtonKind.Next };

    public PassiveSkillInfoComponent()
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 4));
        var head = Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        head.Add(picture.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
        var names = head.Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Stage.Windows.Align.Center));
        names.Add(title);
        names.Add(step);
        Add(text.Grow());
        Add(need);
        Add(learn);
        learn.SetCallback(Learn);
        active = false; // until there is something to tell of
    }

    /// <summary>The skill that the player looks at.</summary>
    public PassiveSkillGraphItemComponent? chosen { get; private set; }

    public void Choose(PassiveSkillGraphItemComponent item)
    {
        chosen?.isChosen = false;
        chosen = item;
        item.isChosen = active = true;
        Refresh();
    }

    /// <summary>The player has more or less than before.</summary>
    public void Refresh()
    {
        if (chosen?.node is not { } node) return;
        picture.picture = node.info.GetIconResource(IconSize.Large);
        title.SetText(node.info.GetTitle());
        step.SetText("Learning|Level", node.level, node.maxLevel);
        text.SetValue(node.Describe());
        need.active = !node.isComplete && !node.isUnlocked;
        if (need.active) need.SetValue(node.DescribeLock());
        learn.active = !need.active;
        learn.SetEnabledState(!node.isComplete);
        learn.SetText(node.isComplete ? "Learning|Learned" : "Learning|Learn");
        learn.SetIcon(node.isComplete ? "icon/check" : default);
        learn.SetInfo(node.isComplete ? [] : node.cost);
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Refresh();
    }

    private void Learn()
    {
        var item = chosen!;
        item.node!.Learn(learn, hasWorked =>
        {
            if (hasWorked) item.motion.Hop();
        });
    }
}
