using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Managers;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>A button with a land's picture and name, and the player's medals.</summary>
internal sealed class CampaignItemComponent : ButtonComponent
{
    private const float MinHeight = 150, MedalSize = 30;

    private readonly LandPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly CampaignMainRewardComponent reward = new();
    private readonly ImageComponent sign = new();
    private readonly TextComponent medals = new() { role = TextRole.Strong };

    public CampaignItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, LineLayout.Column(Theme.smallGap), (14, 14, 14, 22));
        Add(picture.MinHeight(MinHeight).Grow().Align(Align.Stretch));
        var line = Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Align(Align.Stretch));
        line.Add(title.Grow().Align(Align.Center));
        line.Add(reward.Size(MedalSize, MedalSize).Align(Align.Center));
        line.Add(sign.Size(MedalSize, MedalSize).Align(Align.Center));
        line.Add(medals.Align(Align.Center));
    }

    public override string description => $"button \"{title.text}\"";

    public void SetInfo(Pictures pictures, CampaignMapInfo campaign)
    {
        var rewards = new CampaignRewards(campaign);
        picture.SetLand(pictures, campaign);
        title.SetText(campaign.title);
        reward.SetInfo(rewards);
        reward.active = rewards.medals == 0 && !reward.picture.isEmpty;
        sign.picture = !rewards.isOpen ? "icon/lock" : rewards.medals < rewards.maxMedals ? "icon/medal" : "icon/check";
        medals.SetValue(rewards.isOpen ? $"{rewards.medals}/{rewards.maxMedals}" : $"{rewards.medalsBefore}/{rewards.medalsToOpen}");
    }
}

/// <summary>A framed picture of a campaign's land with the player's area.</summary>
internal sealed class LandPictureComponent : FramedViewComponent
{
    /// <summary>The approximate aspect ratio of the part of a land that is always visible.</summary>
    private const float Ratio = 2;

    private Pictures? pictures;
    private CampaignMapInfo? campaign;

    public override string? description => campaign == null ? null : "land";

    protected override bool isReady => campaign != null;

    public void SetLand(Pictures pictures, CampaignMapInfo campaign)
    {
        var isSame = this.campaign == campaign;
        (this.pictures, this.campaign) = (pictures, campaign);
        Redraw(atOnce: false, keepsImage: isSame);
    }

    protected override Camera CreateView(Vector2 size)
    {
        var view = new CampaignLandView(pictures!, campaign!);
        view.SetOwnAreas(index => CampaignManager.GetMaxCompletedComplexity(campaign!, index) != AIComplexity.Any);
        var height = MathF.Max(size.y, size.x / Ratio); // a low picture crops the land at the top and bottom
        view.Fit(size, new(0, (size.y - height) / 2, size.x, height));
        return view;
    }
}
