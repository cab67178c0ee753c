using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Seasons.Places;

/// <summary>The banner of a league with its badge. The player's own face hangs on theirs.</summary>
internal sealed class LeaguesItemComponent : ButtonComponent, ICarouselItem
{
    public const float Width = 190, Height = 190;

    private const float BadgeSize = 80, FaceSize = 50, Dark = 0.45f;

    private readonly BannerSurface bright, dim;
    private readonly ProfileAvatarComponent face = new() { active = false };
    private readonly TextComponent title;
    private bool isSelected;

    /// <param name="league">None for the whole season.</param>
    public LeaguesItemComponent(LeagueInfo? league)
    {
        (kind, layout, padding) = (ButtonKind.Bare, StackLayout.instance, (18, BannerSurface.Top + 6, 18, BannerSurface.Bottom));
        var color = league?.color ?? Theme.wood;
        (bright, dim) = (new(color), new(Color.Lerp(color, Theme.outline, Dark)));
        var words = Add(new Group { layout = new LineLayout(true, 0) });
        words.Add(new ImageComponent { picture = league?.iconResource ?? "icon/cup" }.Size(BadgeSize, BadgeSize).Align(Align.Center));
        title = Write(words, league?.title ?? "Places|All");
        if (league?.terms is { rating: > 0 and var begin }) Write(words, "Places|From", Localization.Write(begin));
        Add(face.Size(FaceSize, FaceSize)
            .Align(Align.End, Align.Start).Margin((0, -4, -16, 0)));
        face.SetInfo(SocialUtils.player);
    }

    /// <summary>The player has come so far.</summary>
    public bool isCurrent { set => face.active = value; }

    public override string description => $"league \"{title.text}\"";

    public void OnRegister(int index, Action<int> select) { }

    public void OnElementSelected(int index) => isSelected = true;

    public void OnElementDeselected(int index) => isSelected = false;

    /// <summary>Cloth can't be looked through: beside the middle it hangs in the shade.</summary>
    public void SetCarouselAlpha(float alpha) { }

    protected override void Draw(Painter painter) => painter.Draw(isSelected ? bright : dim, new(0, 0, size.x, size.y), Color.white);

    private static TextComponent Write(Group words, LocalizationKey text, params object[] parameters)
    {
        var line = words.Add(new TextComponent { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        line.SetText(text, parameters);
        return line;
    }
}
