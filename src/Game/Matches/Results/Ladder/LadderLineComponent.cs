/*
 * Draws one row of the ladder: place, avatar, name, tokens and a sign from left to right. The
 * constructor fills in what stays fixed for the person, while the ladder that owns the row calls
 * SetPlace whenever it arranges its rows, so the number changes during the climb. Celebrate
 * follows when the climb has ended.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Particles;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Matches;

/// <summary>Somebody on the ladder: place, face, name and tokens.</summary>
internal sealed class LadderLineComponent : WindowComponent
{
    private const float FaceSize = 34, SignSize = 20, PlaceWidth = 40;

    private static readonly Color own = Color.Parse("#ffcf5c"), other = Color.Parse("#7a4a2c1f");

    private readonly TextComponent place = new() { role = TextRole.Number, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent tokens = new() { role = TextRole.Number, textAlign = TextAlign.Right };
    private readonly bool isOwn;

    public LadderLineComponent(ParticipantUserInfoTO person, PictureId sign, bool isOwn)
    {
        this.isOwn = isOwn;
        (layout, padding) = (new LineLayout(false, Theme.smallGap), (4, 2, 12, 2));
        Add(place.Width(PlaceWidth).Align(Align.Center));
        var face = Add(new ProfileAvatarComponent().Size(FaceSize, FaceSize).Align(Align.Center));
        face.SetInfo(person.avatarIndex, person.avatarBorderIndex);
        Add(new PremiumUsernameComponent { role = TextRole.Strong }.Grow().Align(Align.Stretch, Align.Center))
            .SetInfo(person.name ?? "", person.premiumFlag);
        // A negative user id adds one more picture between name and tokens. The name grows into
        // the remaining width, so it has less room in such a row.
        if (person.userId < 0) Add(new ImageComponent { picture = "icon/clockwork" }.Size(SignSize, SignSize).Align(Align.Center));
        Add(tokens.Align(Align.Center));
        Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
    }

    /// <summary>From 1.</summary>
    public void SetPlace(int number) => place.SetValue(number);

    /// <summary>
    /// The ladder first sets the player's tokens from before the match, then calls this again with
    /// the new count.
    /// </summary>
    public void SetTokens(int count, bool isCounting = false) => tokens.SetValue(count, countUp: isCounting);

    /// <summary>It has come as far as it comes.</summary>
    public void Celebrate()
    {
        motion.Hop();
        Add(new Emitter(TrophyComponent.stars) { position = new(PlaceWidth, size.y / 2) }).Play();
    }

    protected override void Draw(Painter painter)
    {
        // One unit stays free above and below, so a row 42 high gets a board 40 high, and
        // adjoining rows show a gap of 2.
        var board = new Rect(0, 1, size.x, size.y - 2);
        painter.Fill(board, isOwn ? own : other, Theme.slotRadius);
        if (isOwn) painter.Stroke(board, Theme.outline, Theme.line, Theme.slotRadius);
    }
}
