using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Learning;

/// <summary>Describes the selected skill, the effect of its next level, and what is needed to learn it.</summary>
public sealed class PassiveSkillInfoComponent : PanelComponent
{
    private const float MinPictureSize = 64, LargestMedal = 190, SignSize = 30, CornerSize = 52;

    private readonly PanelComponent picture;
    private readonly SkillMedalComponent medal = new() { largest = LargestMedal };
    private readonly SunburstComponent sunburst;
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };
    private readonly TextComponent text = new() { maxLines = 5, bestFit = true },
        need = new() { role = TextRole.Strong, maxLines = 4, bestFit = true };
    private readonly Group needs = new() { layout = LineLayout.Row(Theme.smallGap) };
    private readonly ImageComponent needSign = new();
    private readonly CostButtonComponent learn = new() { isEssential = true };
    private int frames;

    public PassiveSkillInfoComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 4));
        picture = Add(new PanelComponent(PanelKind.Hollow) { padding = Theme.smallGap }.MinHeight(MinPictureSize).Grow());
        picture.Add(sunburst = new(medal));
        var look = picture.Add(new Group { layout = LineLayout.Column(0) });
        look.Add(medal.Grow());
        look.Add(title);
        Add(text);
        Add(needs);
        needs.Add(needSign.Size(SignSize, SignSize).Align(Align.Center));
        needs.Add(need.Grow());
        Add(learn);
        learn.SetCallback(Learn);
        active = false; // until a skill is selected
    }

    /// <summary>The button of the selected skill; null until a skill is selected.</summary>
    public PassiveSkillGraphItemComponent? chosen { get; private set; }

    /// <summary>Called when the player has learned the next level of a skill.</summary>
    public Action<PassiveSkillGraphItemComponent>? onLearned { get; set; }

    /// <summary>Adds a small component to the upper right corner of the skill's picture.</summary>
    public T AddCorner<T>(T part) where T : WindowComponent
    {
        // in a low window, the component would otherwise cover the end of the title
        if (WindowSystem.isScreenLow) title.Margin((0, 0, CornerSize, 0));
        return picture.Add(part.MinWidth(0).MinHeight(0).Size(CornerSize, CornerSize).Align(Align.End, Align.Start));
    }

    /// <summary>Selects the pressed skill. A press on the selected skill only points out how to learn it, because learning costs something.</summary>
    public void Press(PassiveSkillGraphItemComponent item)
    {
        if (item == chosen) PointOut();
        else Show(item);
    }

    public void Show(PassiveSkillGraphItemComponent item)
    {
        chosen?.isChosen = false;
        chosen = item;
        item.isChosen = active = true;
        Refresh();
    }

    /// <summary>Shows the current state of the selected skill.</summary>
    public void Refresh()
    {
        if (chosen?.node is not { } node) return;
        medal.SetInfo(node.info, node.strength, node.level, node.maxLevel, isFar: false);
        sunburst.strength = (node.level + 1f) / (node.maxLevel + 1);
        title.SetText(node.info.GetTitle());
        text.SetText(node.Describe);
        var isLocked = !node.isComplete && !node.isUnlocked;
        needs.active = TellNeed() != null;
        need.SetText(() => TellNeed() ?? "");
        needSign.picture = isLocked ? "icon/lock" : "icon/up";
        learn.active = !isLocked;
        learn.SetEnabledState(!node.isComplete);
        learn.kind = node.isAffordable ? ButtonKind.Next : ButtonKind.Quiet;
        learn.SetText(node.isComplete ? "Learning|Learned" : "Learning|Learn");
        learn.SetIcon(node.isComplete ? "icon/check" : default);
        learn.SetInfo(node.isComplete ? [] : node.cost);

        string? TellNeed() => isLocked ? node.DescribeLock() : node.isComplete ? node.DescribeNext() : null;
    }

    /// <summary>Draws the content slightly later than the rest of the page, so that the page needn't wait for the content's pictures.</summary>
    protected override void DrawChildren(Painter painter)
    {
        if (frames > 1) base.DrawChildren(painter);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (frames <= 1) frames++;
    }

    private void PointOut()
    {
        (learn.active ? learn : (WindowObject)needs).motion.Hop();
        if (LastInputDevice.isSelecting && learn.isActiveInTree && learn.isSelectable) WindowInput.Select(learn);
    }

    private void Learn()
    {
        var item = chosen!;
        item.node!.Learn(learn, hasWorked =>
        {
            if (!hasWorked) return;
            item.FindInParents<PassiveSkillGraphComponent>()?.Celebrate(item);
            onLearned?.Invoke(item);
        });
    }
}

/// <summary>Rays of light behind the medal of a skill. They get stronger with the learned levels.</summary>
/// <param name="focus">The component at the centre of the rays.</param>
internal sealed class SunburstComponent(WindowObject focus) : WindowComponent
{
    /// <summary>The strength of the rays, from 0 to 1.</summary>
    public float strength { get; set; } = 1;

    protected override void Draw(Painter painter)
        => painter.DrawSunburst(rect, focus.placeOnStage.center - placeOnStage.position, strength);
}
