using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Boards;

/// <summary>Somebody's line on a board: place, face, name, league, points, and what the place brings.</summary>
internal sealed class BoardPersonComponent : ButtonComponent
{
    public const float Height = 74;

    private const float FaceSize = 50, SignSize = 24, RewardSize = 50;

    private static readonly Color own = Color.Parse("#ffe08a");

    private readonly PlaceComponent place = new();
    private readonly ProfileAvatarComponent face = new();
    private readonly LeagueBadgeComponent badge = new(34);
    private readonly PremiumUsernameComponent userName = new() { role = TextRole.Strong };
    private readonly ImageComponent sign = new();
    private readonly PointsComponent points;
    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(RewardSize), layout = new LineLayout(false, 4) };
    private readonly Action<BoardPerson> onPress;

    private BoardPerson? shown;

    public BoardPersonComponent(PictureId pointsSign, Action<BoardPerson> onPress)
    {
        this.onPress = onPress;
        (kind, layout, padding) = (ButtonKind.Card, new LineLayout(false, Theme.smallGap), (10, 4, 14, 10));
        this.Margin((0, 0, 0, 6));
        Add(place.Size(PlaceComponent.Width, FaceSize).Align(Align.Center));
        Add(face.Size(FaceSize, FaceSize).Align(Align.Center));
        Add(badge);
        Add(userName.Grow().Align(Align.Stretch, Align.Center));
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        points = Add(new PointsComponent(pointsSign));
        Add(rewards.Align(Align.Center));
    }

    public override string description => $"button \"{shown?.place} {shown?.name} {shown?.points}\"";

    public void SetInfo(BoardPerson person)
    {
        if (shown?.userId == person.userId && shown.place != person.place) place.motion.Hop();
        shown = person;
        place.SetInfo(person.place);
        face.SetInfo(person.look);
        badge.SetInfo(person.league);
        userName.SetInfo(person.name, person.look.isPremium);
        (sign.picture, sign.active) = (person.sign, !person.sign.isEmpty);
        points.SetPoints(person.points);
        rewards.active = person.rewards.Length > 0;
        rewards.Fill<RewardItemComponent>(person.rewards.Length, (item, index) => item.SetInfo(person.rewards[index]));
        SetColor(BoardComponent.IsPlayer(person) ? own : null);
        SetCallback(() => onPress(person));
    }
}
