using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>
/// One of those who are about to meet: their hero in the colour of their side, its emblem, their league, their own face and name, what they bring
/// along, and how far they have loaded the match.
/// </summary>
internal sealed class PlayerComponent : WindowComponent
{
    private const float LargestPortrait = 220, SmallestPortrait = 80, EmblemWidth = 52, EmblemHeight = 58, StarSize = 62, BadgeSize = 50,
        BarHeight = 22, FaceSize = 40, CardSize = 32;

    /// <summary>So far the sign of the player and their allies hangs out, or it would hide small faces.</summary>
    private const float BelowChin = 12;

    private const float Stiffness = 130, Damping = 0.62f, Beyond = 900;

    private readonly PortraitComponent portrait = new();
    private readonly EmblemComponent emblem = new();
    private readonly RelationComponent relation = new();
    private readonly ProfileAvatarComponent face = new();
    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly PremiumUsernameComponent userName = new() { role = TextRole.Title, textAlign = TextAlign.Center };
    private readonly TextComponent hero = Line(TextRole.Strong), character = Line(TextRole.Small);
    private readonly EquipmentComponent cards = new(CardSize, hasLevels: false);
    private readonly TextComponent level = new() { role = TextRole.Button };
    private readonly ProgressComponent progress = new() { showOnStart = false };

    /// <summary>How far it still is from its place, to the right.</summary>
    private Spring way;
    private bool isHere;

    public PlayerComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        var place = Add(new Group()).Grow().MinHeight(SmallestPortrait).MaxHeight(LargestPortrait);
        place.Add(portrait);
        place.Add(emblem.Size(EmblemWidth, EmblemHeight).Align(Align.Start, Align.End));
        place.Add(badge.Align(Align.Start, Align.Start));
        var star = place.Add(new ImageComponent { picture = "icon/star" }.Size(StarSize, StarSize)
            .Align(Align.End, Align.End));
        star.Add(level.Align(Align.Center));
        place.Add(relation.Margin((0, 0, 0, -BelowChin)).Align(Align.Center, Align.End));
        var name = Add(new Group { layout = new LineLayout(false, Theme.smallGap) }.Align(Align.Center));
        name.Add(face.Size(FaceSize, FaceSize).Align(Align.Center));
        name.Add(userName.Align(Align.Center));
        Add(hero.Margin((0, -Theme.smallGap, 0, 0)));
        Add(character.Margin((0, -Theme.smallGap, 0, 0)));
        Add(cards);
        progress.box.minimum = new(0, BarHeight);
        Add(progress);
        this.Grow().MaxWidth(LargestPortrait + Theme.gap * 2);
    }

    public long userId { get; private set; }

    /// <param name="isFromRight">The side from which it comes into view.</param>
    public void SetInfo(Contender contender, bool isFromRight)
    {
        var user = contender.player.user;
        var info = HeroesManager.GetInfo(user.hero.clientId)!;
        (userId, isHere) = (user.id, contender.isHere);
        portrait.SetHero(HeroLook.Of(user.hero)!, contender.seat.player!);
        portrait.picture = FighterFace.Of(user);
        emblem.SetSide(contender.seat.player!);
        userName.SetInfo(contender.name, user.premiumFlag);
        face.active = FighterLook.Of(user) is not null;
        if (FighterLook.Of(user) is { } look) face.SetInfo(look);
        badge.SetInfo(FighterLook.Of(user) is { isComputer: false } ? user.leagueId : -1);
        hero.SetText(info.GetTitle());
        level.SetValue(user.hero.level);
        character.SetText(info.shortDescription);
        cards.SetCards(Equipment.Find(info, user.hero.skills, user.hero.talent, user.hero.boosters));
        relation.SetRelation(contender.relation);
        way = new(isFromRight ? Beyond : -Beyond) { target = 0 };
    }

    public void SetProgress(float value)
    {
        progress.SetShown(true);
        if (progress.value != value) progress.AnimateTo(value);
    }

    private static TextComponent Line(TextRole role)
        => new() { role = role, color = Theme.parchment, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };

    /// <summary>The player finds their own side at once.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (way.isResting) return;
        way.Step(elapsed, Stiffness, Damping);
        if (way.isResting && isHere) motion.Hop();
    }

    public override void DrawTree(Painter painter)
    {
        painter.Push(Transform2D.identity with { tx = way.value });
        base.DrawTree(painter);
        painter.Pop();
    }
}
