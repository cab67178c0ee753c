using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.Profiles.CallbackEventType;

namespace VL2.People;

/// <summary>
/// The player's picture, name and level, with their league and rating once they have unlocked these. Pressing it opens their profile.
/// </summary>
public sealed class ProfileButtonComponent : ButtonComponent
{
    private const float PortraitSize = 50, BadgeSize = 40, SignSize = 22, NameWidth = 190;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly PremiumUsernameComponent userName = new(isPlayer: true) { role = TextRole.Badge };
    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly IconNumber level, rating;

    public ProfileButtonComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(avatar.Size(PortraitSize, PortraitSize).Align(Align.Center));
        Add(badge);
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Center));
        texts.Add(userName.MaxWidth(NameWidth));
        var rank = texts.Add(new Group { layout = LineLayout.Row(4) });
        level = rank.Add(new IconNumber("icon/player-level", ResourceType.Experience) { purpose = () => ("Library|Level", "MainMenu|LevelText") });
        rating = rank.Add(new IconNumber("icon/cup", ResourceType.Rating) { purpose = GameResourcesManager.Get(GiftType.Rating).DescribeWithName });
        this.Align(Align.Center);
        SetCallback(() => ProfilePopupScreen.Open(LocalPlayerIds.UserId));
        this.Follow(Refresh, ExperienceChanged, LeagueChanged, LeagueIndexChanged, AvatarChanged, AvatarBorderChanged, SharedDataChanged,
            StatisticChanged, FeaturesChanged);
    }

    public override string description => $"button \"{userName.text}\"";

    private void Refresh()
    {
        var player = SocialUtils.player;
        avatar.SetInfo(player);
        active = player.knowsOwnPage;
        level.active = player.knowsLevel;
        level.SetValue(player.level);
        rating.SetValue(player.leagueRating);
        rating.active = player.knowsRating;
        badge.SetInfo(rating.active ? player.leagueIndex : -1);
    }

    /// <summary>An icon with a number. Received resources of the given type fly to it.</summary>
    private sealed class IconNumber : WindowComponent
    {
        private readonly TextComponent count = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };

        public IconNumber(PictureId picture, ResourceType landing)
        {
            layout = LineLayout.Row(4);
            Add(new ImageComponent { picture = picture }.Size(SignSize, SignSize).Align(Align.Center)).Add(new ResourceTargetHandler(landing));
            Add(count.Align(Align.Center));
            this.Align(Align.Center).Margin((0, 0, Theme.smallGap, 0));
        }

        public void SetValue(int value) => count.SetValue(value);
    }
}
