using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>A button on the land, with its picture at a given place and its name below.</summary>
internal abstract class PlaceButtonComponent : ButtonComponent
{
    private const float UsualZoom = 0.35f;

    private readonly float width;

    /// <param name="width">The width available for the name.</param>
    protected PlaceButtonComponent(float width)
    {
        this.width = width;
        kind = ButtonKind.Bare;
        (layout, padding) = (LineLayout.Column(0), default);
        label.role = TextRole.Badge;
    }

    protected abstract Vector2 faceSize { get; }

    /// <summary>The area of the button's face, in the middle of the upper edge.</summary>
    protected Rect face => new((size.x - faceSize.x) / 2, 0, faceSize.x, faceSize.y);

    /// <param name="zoom">The zoom of the land. If it is small, the button shrinks as well.</param>
    public void ArrangeAround(Vector2 position, float zoom)
    {
        var part = MathF.Min(1, zoom / UsualZoom);
        scale = Vector2.one * part;
        Arrange(new(position.x - width / 2 * part, position.y - faceSize.y / 2 * part, width, Measure(new(width, float.PositiveInfinity)).y));
    }
}

/// <summary>The button of a skirmish, with the opponent's portrait. After a victory another opponent appears there.</summary>
internal sealed class SkirmishButtonComponent : PlaceButtonComponent
{
    private const float Width = 150, IconSize = 46;

    private static readonly ButtonSurface surface = new(Theme.bad, Theme.buttonRadius, false);

    public SkirmishButtonComponent(SkirmishPlace skirmish) : base(Width)
    {
        this.place = skirmish;
        icon.Size(IconSize, IconSize).Margin((0, (faceSize.y - IconSize) / 2 - 2));
        SetText(skirmish.title);
    }

    public SkirmishPlace place { get; }

    protected override Vector2 faceSize => new(56, 56);

    /// <param name="isSeen">Whether the player has seen the animation that adds the surrounding area to their land.</param>
    public void SetInfo(CampaignSkirmish skirmish, bool isSeen)
    {
        var wasActive = active;
        active = isSeen && CampaignManager.IsOpened(skirmish);
        SetIcon(skirmish.hero.GetIconResource(Database.IconSize.Normal));
        if (active && !wasActive) motion.Appear();
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(surface, face, Color.white);
        base.Draw(painter);
    }
}

/// <summary>The button that leads to the offer of a land's treasure, with the best reward and the price.</summary>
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
        SetText("Campaign|DigTreasure");
        Insert(0, reward.Size(PictureSize, PictureSize).Align(Align.Center).Margin((0, (faceSize.y - PictureSize) / 2 - 2)));
        Add(price.Align(Align.Center));
        SetCallback(() => CampaignRewardRoad.Show(campaign));
        this.Follow(Refresh, CallbackEventType.BinDataChanged, CallbackEventType.ShopChanged); // the shop can have a discount for the treasure
    }

    protected override Vector2 faceSize => new(62, 62);

    /// <summary>Updates the reward and the price. The button is hidden while the treasure can't be bought.</summary>
    private void Refresh()
    {
        var rewards = new CampaignRewards(campaign);
        var wasActive = active;
        active = rewards.canBuyTreasure;
        reward.SetInfo(rewards);
        price.SetInfo(rewards.treasurePrice);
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
