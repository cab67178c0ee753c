using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Accounts;

/// <summary>Who plays: their picture, name, level and rating. A press leads to what others see of them.</summary>
public sealed class ProfileButtonComponent : ButtonComponent
{
    private const float FaceSize = 50, SignSize = 22, NameWidth = 190;

    private static readonly CallbackEventType[] shown = [ExperienceChanged, LeagueChanged, AvatarChanged, AvatarBorderChanged, SharedDataChanged];

    private readonly LocalProfile profile = SocialUtils.player;
    private readonly ProfileAvatarComponent avatar = new();
    private readonly PremiumUsernameComponent userName = new(isPlayer: true) { role = TextRole.Strong };
    private readonly TextComponent level, rating;

    public ProfileButtonComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(avatar.Size(FaceSize, FaceSize).Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Align(Stage.Windows.Align.Center));
        words.Add(userName.MaxWidth(NameWidth));
        var rank = words.Add(new Group { layout = new LineLayout(false, 4) });
        level = AddNumber(rank, "icon/star", ResourceType.Experience);
        rating = AddNumber(rank, "icon/cup", ResourceType.Rating);
        this.Align(Stage.Windows.Align.Center);
        SetCallback(() => WindowSystem.Show<CustomizationScreen>());
    }

    public override string description => $"button \"{userName.text}\"";

    public override void OnInit()
    {
        base.OnInit();
        foreach (var change in shown) profile.AddCallback(change, OnChanged);
        Show();
    }

    public override void OnDeinit(Action? callback)
    {
        base.OnDeinit(callback);
        foreach (var change in shown) profile.RemoveCallback(change, OnChanged);
    }

    private static TextComponent AddNumber(Group rank, PictureId picture, ResourceType landing)
    {
        var sign = rank.Add(new ImageComponent { picture = picture }.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));
        sign.Add(new ResourceTargetHandler(landing));
        return rank.Add(new TextComponent { role = TextRole.Small, color = Theme.chalk }.Align(Stage.Windows.Align.Center).Margin((0, 0, Theme.smallGap, 0)));
    }

    private void OnChanged(UserProfile player) => Show();

    private void Show()
    {
        avatar.SetInfo(profile);
        level.SetValue(profile.level);
        rating.SetValue(profile.leagueRating);
    }
}
