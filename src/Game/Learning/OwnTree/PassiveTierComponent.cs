using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>A tier of the player's own tree with its landscape, and the reward at the upper end.</summary>
internal sealed class PassiveTierComponent : WindowComponent
{
    private const float RewardSize = 66, Sign = 7;
    private const int Unfolding = 2;

    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(RewardSize), layout = LineLayout.Row(Sign) };
    private readonly PanelComponent sign = new() { padding = Sign };
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 2, bestFit = true };

    /// <summary>How many objects of the landscape are drawn already.</summary>
    private int unfolded;
    private bool isTaking;

    public PassiveTierComponent()
    {
        layout = LineLayout.Column(0);
        var head = Add(new Group { layout = new GridLayout(0, Theme.smallGap, 3) }.Padding((Theme.smallGap, Theme.smallGap, Theme.smallGap, 0)));
        head.Add(title.Height(RewardSize).Align(Align.Stretch, Align.Start));
        head.Add(sign.Align(Align.Center)).Add(rewards);
        head.Add(new Group()); // leaves space for the page's arrows
        board = Add(new PassiveSkillGraphComponent().Grow());
    }

    public PassiveSkillGraphComponent board { get; }

    public PassiveSkillTier? tier { get; private set; }

    /// <summary>Called when the player has received the reward.</summary>
    public Action? onTaken { get; set; }

    private bool isSeen => FindInParents<ScrollComponent>()!.SideOf(this) == NavigationSide.None;

    public void SetInfo(PassiveSkillTier tier)
    {
        this.tier = tier;
        title.SetText(() => tier.heading);
        board.SetGraph(tier);
        var all = tier.rewards;
        sign.active = all.Length > 0;
        var state = tier.isRewardTaken ? RewardState.Taken : tier.isRewardReady ? RewardState.Ready : RewardState.Shown;
        rewards.Fill<RewardItemComponent>(all.Length, (reward, index) => reward.SetInfo(all[index], state, () => Take(tier, reward)));
    }

    /// <summary>Takes the reward if it is ready and the server can be reached.</summary>
    public void TakeReward()
    {
        if (tier!.isRewardReady && !isTaking && !OfflineManager.IsOfflineMode()) Take(tier, rewards.GetItem<RewardItemComponent>(0));
    }

    /// <summary>Draws nothing while the tier is scrolled out of view.</summary>
    public override void DrawTree(Painter painter)
    {
        if (isSeen) base.DrawTree(painter);
    }

    /// <summary>Draws the skills and rewards slightly later than the landscape, so that the first frame doesn't take too long.</summary>
    protected override void DrawChildren(Painter painter)
    {
        if (unfolded > Unfolding) base.DrawChildren(painter);
    }

    /// <summary>Adds only a few objects to the landscape in each frame, because loading all their pictures at once would take too long.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isSeen && unfolded < TierLand.MaxThings) unfolded += Unfolding;
    }

    /// <summary>Draws the landscape, and the links that connect the skills with the reward and the adjacent tiers.</summary>
    protected override void Draw(Painter painter)
    {
        if (tier == null) return;
        painter.PushClip(rect);
        TierLand.Find(tier.number).Draw(painter, size, HeroesManager.instance.leader.GetLook().color, unfolded);
        var before = new Vector2(size.x / 2, size.y + Theme.gap);
        var chest = new Vector2(size.x / 2, RewardSize / 2);
        var after = new Vector2(size.x / 2, -Theme.gap);
        painter.DrawLink(chest, after, tier.isComplete, tier.isRewardTaken);
        foreach (var node in tier.nodes)
        {
            var position = board.position + board.FindMiddle(node);
            if (node.prev.Count == 0 && tier.number > 1) painter.DrawLink(before, position, tier.isOpen, node.isReached);
            if (node.next.Count == 0) painter.DrawLink(position, chest, node.isReached, tier.isComplete);
        }
        painter.PopClip();
    }

    private void Take(PassiveSkillTier tier, RewardItemComponent reward)
    {
        isTaking = true;
        tier.TakeReward(reward, hasWorked =>
        {
            isTaking = false;
            if (hasWorked) onTaken?.Invoke();
        });
    }
}
