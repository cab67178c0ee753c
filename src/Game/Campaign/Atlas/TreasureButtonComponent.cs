using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>Where the treasure of a land lies buried: the best of it, and its price. It leads to all the rest.</summary>
internal sealed class TreasureButtonComponent : PlaceButtonComponent
{
    private const float Width = 150, PictureSize = 50;

    private static readonly ButtonSurface surface = new(Theme.quiet, Theme.buttonRadius, false);

    private readonly CampaignMapInfo campaign;
    private readonly CampaignMainRewardComponent reward = new();
    private readonly CostComponent price = new();

    public TreasureButtonComponent(CampaignMapInfo campaign) : base(Width)
    {
        this.campaign = campaign;
        SetText("Campaign|Treasure");
        Insert(0, reward.Size(PictureSize, PictureSize).Align(Align.Center).Margin((0, (faceSize.y - PictureSize) / 2 - 2)));
        Add(price.Align(Align.Center));
        SetCallback(() => CampaignRoad.Show(campaign));
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    protected override Vector2 faceSize => new(62, 62);

    /// <summary>Shows the treasure's best part and its price. Whoever has it finds its parts beside the chests, so nothing is shown here.</summary>
    private void Refresh()
    {
        var (season, wasActive) = (new CampaignSeason(campaign), active);
        active = season.canBuyTreasure;
        reward.SetInfo(season);
        price.SetInfo(season.treasurePrice);
        if (active && !wasActive) motion.Appear();
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(surface, face, Color.white);
        painter.Fill(new Rect(price.position.x - Theme.smallGap, price.position.y, price.size.x + 2 * Theme.smallGap, price.size.y), Theme.shade,
            price.size.y / 2);
        base.Draw(painter);
    }
}
