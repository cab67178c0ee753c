using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Matches;

/// <summary>
/// A banner in a player's colour, shown before the match. It presents the player and their hero, and shows how far they have loaded.
/// </summary>
internal sealed class PlayerComponent : WindowComponent
{
    private const float LargestPortrait = 220, SmallestPortrait = 80, EmblemWidth = 52, EmblemHeight = 58, DotSize = 62, BadgeSize = 50,
        BarHeight = 22, NameHeight = 42, LowNameHeight = 30, CardSize = 32;

    /// <summary>The least width of a banner with a readable name.</summary>
    public const float MinWidth = 100;

    /// <summary>The least width of a banner of the usual kind.</summary>
    private const float UsualWidth = 220;

    /// <summary>
    /// How far the label that marks the player and their allies hangs over the portrait's edge, so that it covers less of a small portrait.
    /// </summary>
    private const float Overhang = 12;

    /// <summary>How far the name overlaps the portrait on a low banner. This leaves more space for the portrait.</summary>
    private const float OverChin = 20;

    private const float Stiffness = 130, Damping = 0.62f, Beyond = 900;

    /// <summary>How much darker the cloth is than the player's colour, so that light text is readable on every colour.</summary>
    private const float Dye = 0.08f;

    private readonly Group place = new() { layout = new DiscLayout(EmblemWidth / 2) };
    private readonly PortraitComponent portrait = new();
    private readonly SideShieldComponent shield = new();
    private readonly TeamRelationComponent relation = new();
    private readonly ProfileAvatarComponent avatar = new();
    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly PremiumUsernameComponent userName = new() { role = TextRole.Title, textAlign = TextAlign.Center };
    private readonly TextComponent hero = Line(TextRole.Strong), character = Line(TextRole.Small);
    private readonly EquippedCardsComponent cards = new(CardSize, hasLevels: false);
    private readonly ImageComponent dot = new() { picture = "icon/dot" };
    private readonly TextComponent level = new() { role = TextRole.Button };
    private readonly ProgressComponent progress = new() { showOnStart = false };

    /// <summary>The horizontal distance of the banner from its final position.</summary>
    private Spring way;
    private bool isLocal, hasFace, hasCards;
    private PlayerInfo side = null!;
    private BannerSurface? banner;

    public PlayerComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(place).Grow();
        place.Add(portrait);
        place.Add(shield.Align(Align.Start, Align.End));
        place.Add(badge.Align(Align.Start, Align.Start));
        place.Add(dot.Align(Align.End, Align.End));
        dot.Add(level.Align(Align.Center));
        place.Add(relation);
        place.Add(avatar.Size(BadgeSize, BadgeSize).Align(Align.End, Align.Start));
        Add(userName.Height(NameHeight));
        Add(hero.Margin((0, -Theme.smallGap, 0, 0)));
        Add(character.Margin((0, -Theme.smallGap, 0, 0)));
        Add(cards);
        progress.box.minimum = new(0, BarHeight);
        Add(progress);
    }

    public long userId { get; private set; }

    /// <summary>Adapts the banner to its space. With little space, it shows fewer details.</summary>
    public void Fit(float width, float height, bool isInTwoRows)
    {
        var hasRoom = width >= UsualWidth && height >= BannerSize.usual.rest + SmallestPortrait && !WindowSystem.isScreenLow;
        var bannerSize = isInTwoRows ? BannerSize.low : hasRoom ? BannerSize.usual : BannerSize.small;
        var isSmall = bannerSize != BannerSize.usual;
        var (above, below) = isInTwoRows ? (0, 0) : (6, BannerSurface.Seam);
        padding = (bannerSize.edge, BannerSurface.Top + above, bannerSize.edge, BannerSurface.Bottom + below);
        shield.Size(EmblemWidth * bannerSize.signs, EmblemHeight * bannerSize.signs);
        dot.Size(DotSize * bannerSize.signs, DotSize * bannerSize.signs);
        var largest
            = MathF.Min(LargestPortrait, MathF.Min(width - 2 * bannerSize.edge, isInTwoRows ? height - bannerSize.rest : float.PositiveInfinity));
        place.MinHeight(MathF.Min(SmallestPortrait, largest)).MaxHeight(largest);
        level.role = isSmall ? TextRole.Badge : TextRole.Button;
        userName.Height(isInTwoRows ? LowNameHeight : NameHeight).maxLines = bannerSize == BannerSize.small ? 2 : 1;
        userName.Margin((0, isInTwoRows ? -OverChin : 0, 0, 0));
        if (isInTwoRows) relation.Margin((0, 0, -Overhang, 0)).Align(Align.End, Align.Start);
        else relation.Margin((0, 0, 0, -Overhang)).Align(Align.Center, Align.End);
        progress.Margin(isInTwoRows ? (0, -Theme.smallGap, 0, -BarHeight) : (0, 0, 0, 0)); // on low banners it lies on the lower edge of the cloth
        hero.active = character.active = badge.active = !isSmall;
        avatar.active = hasFace && !isSmall;
        dot.active = !isInTwoRows;
        cards.active = hasCards && !isInTwoRows;
        var missing = hasCards || isInTwoRows ? 0 : CardSize + Theme.smallGap;
        this.Width(MathF.Min(width, LargestPortrait + 2 * BannerSize.usual.edge)).MaxHeight(largest + bannerSize.rest - missing);
    }

    /// <param name="isFromRight">Whether the banner flies in from the right.</param>
    /// <param name="hasCards">Whether heroes can use their cards in the match.</param>
    public void SetInfo(Contender contender, bool isFromRight, bool hasCards)
    {
        this.hasCards = hasCards;
        var user = contender.player.user;
        var info = HeroesManager.GetInfo(user.hero.clientId)!;
        userId = user.id;
        isLocal = contender.isLocal;
        side = contender.seat.player!;
        portrait.SetHero(HeroLook.Of(user.hero)!, side);
        portrait.picture = PlayerPortrait.Of(user);
        shield.SetSide(side);
        userName.SetInfo(contender.name, user.premiumFlag);
        hasFace = PlayerLook.Of(user) is not null;
        if (PlayerLook.Of(user) is { } look) avatar.SetInfo(look);
        badge.SetInfo(PlayerLook.Of(user) is { isComputer: false } ? user.leagueId : -1);
        level.SetValue(user.hero.level);
        var isNamed = HasOwnName(contender, info);
        hero.SetText(isNamed ? info.GetTitle() : info.shortDescription);
        character.SetText(isNamed ? info.shortDescription : default);
        cards.SetCards(Equipment.Find(info, user.hero.skills, user.hero.talent, user.hero.boosters));
        relation.SetRelation(contender.relation);
        way = new(isFromRight ? Beyond : -Beyond) { target = 0 };
    }

    public void SetProgress(float value)
    {
        progress.SetShown(true);
        if (progress.value != value) progress.AnimateTo(value);
    }

    /// <summary>Whether the player has a name of their own. Players without one are shown with their hero's name.</summary>
    private static bool HasOwnName(Contender contender, HeroInfo hero) => contender.name != Localization.Get(hero.GetTitle());

    private static TextComponent Line(TextRole role)
        => new() { role = role, color = Theme.parchment, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };

    /// <summary>Moves the banner to its position. The local player's banner hops at the end, so that they notice it.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (way.isResting) return;
        way.Step(elapsed, Stiffness, Damping);
        if (way.isResting && isLocal) motion.Hop();
    }

    protected override void Draw(Painter painter)
    {
        var cloth = Color.Lerp(side.GetPalette()!.uiColor, Theme.outline, Dye); // darkened for the light text on the cloth
        if (banner?.color != cloth) banner = new(cloth);
        painter.Draw(banner, rect, Color.white);
    }

    public override void DrawTree(Painter painter)
    {
        painter.Push(Transform2D.identity with { tx = way.value });
        base.DrawTree(painter);
        painter.Pop();
    }

    /// <summary>The proportions of a banner: small ones are for little space, and low ones for two rows of banners.</summary>
    /// <param name="edge">The margin at the left and right.</param>
    /// <param name="signs">The size of the emblem and of the icon with the level, relative to those of a usual banner.</param>
    /// <param name="rest">The height of the banner without its portrait.</param>
    private sealed record BannerSize(float edge, float signs, float rest)
    {
        public static readonly BannerSize usual = new(30, 1, 210), small = new(16, 0.62f, 175), low = new(16, 0.5f, 76);
    }
}
