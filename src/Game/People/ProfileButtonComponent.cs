using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.Profiles.CallbackEventType;

namespace VL2.People;

/// <summary>Who plays: their picture, name, league, level and rating. A press leads to their profile.</summary>
public sealed class ProfileButtonComponent : ButtonComponent
{
    private const float FaceSize = 50, BadgeSize = 40, SignSize = 22, NameWidth = 190;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly PremiumUsernameComponent userName = new(isPlayer: true) { role = TextRole.Badge };
    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly TextComponent level, rating;

    public ProfileButtonComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(avatar.Size(FaceSize, FaceSize).Align(Align.Center));
        Add(badge);
        var words = Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Center));
        words.Add(userName.MaxWidth(NameWidth));
        var rank = words.Add(new Group { layout = LineLayout.Row(4) });
        level = AddNumber(rank, "icon/player-level", ResourceType.Experience, () => ("Library|Level", "MainMenu|LevelText"));
        rating = AddNumber(rank, "icon/cup", ResourceType.Rating, GameResourcesManager.Get(GiftType.Rating).Tell);
        this.Align(Align.Center);
        SetCallback(() => ProfilePopupScreen.Open(PeopleHere.UserId));
        this.Follow(Refresh, ExperienceChanged, LeagueChanged, LeagueIndexChanged, AvatarChanged, AvatarBorderChanged, SharedDataChanged);
    }

    public override string description => $"button \"{userName.text}\"";

    private static TextComponent AddNumber(Group rank, PictureId picture, ResourceType landing,
        Func<(LocalizationKey name, LocalizationKey use)> purpose)
    {
        var part = rank.Add(new Group { layout = LineLayout.Row(4), purpose = purpose }.Align(Align.Center).Margin((0, 0, Theme.smallGap, 0)));
        var sign = part.Add(new ImageComponent { picture = picture }.Size(SignSize, SignSize).Align(Align.Center));
        sign.Add(new ResourceTargetHandler(landing));
        return part.Add(new TextComponent { role = TextRole.Badge, maxLines = 1, bestFit = true }.Align(Align.Center));
    }

    private void Refresh()
    {
        var player = SocialUtils.player;
        avatar.SetInfo(player);
        badge.SetInfo(player.leagueIndex);
        level.SetValue(player.level);
        rating.SetValue(player.leagueRating);
    }
}
