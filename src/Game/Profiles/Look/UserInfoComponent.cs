using KX;
using Stage.Particles;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>A player's avatar and name, and their level if the player at this machine knows levels.</summary>
public sealed class UserInfoComponent : WindowComponent
{
    private const float AvatarSize = 132;

    private static readonly Spray glints = new("effect/spark")
    {
        rate = 2, loop = true, maximum = 8, life = (0.9f, 1.6f), scale = (0.3f, 0.7f), spin = (-40, 40),
        colorOverLife = new(new(0, Color.clear), new(0.4f, Color.white), new(1, Color.clear)),
    };

    private readonly ProfileAvatarComponent avatar = new();
    private readonly PremiumUsernameComponent username = new() { role = TextRole.Title };
    private readonly TextComponent administrator = new() { role = TextRole.Small };
    private readonly UserLevelComponent experienceComponent = new();

    /// <summary>The sparkles on a golden name.</summary>
    private readonly Emitter glitter = new(glints);

    public UserInfoComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(avatar.Size(AvatarSize, AvatarSize).Align(Align.Center));
        texts = Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow().Align(Align.Center));
        texts.Add(username).Add(glitter);
        texts.Add(administrator).SetText("Profile|Administrator");
        texts.Add(experienceComponent);
    }

    /// <summary>The column beside the avatar, with the name and the level. Pages can add more components to it.</summary>
    public Group texts { get; }

    public void SetInfo(UserProfile profile)
    {
        avatar.SetInfo(profile);
        username.SetInfo(profile.userName, profile.premium.IsActive());
        if (username.isGolden) glitter.Play();
        else glitter.Stop();
        administrator.active = profile.sharedData.isAdministrator;
        experienceComponent.active = SocialUtils.player.knowsLevel;
        experienceComponent.SetExperience(profile.experience);
    }

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        glitter.box = username.Measure(username.size);
        glitter.position = glitter.box / 2;
    }
}

/// <summary>A player's level, and the progress to the next one.</summary>
public sealed class UserLevelComponent : WindowComponent
{
    private const float FlagSize = 44, BarWidth = 150;

    private readonly LevelComponent level = new();
    private readonly ProgressComponent bar = new();

    public UserLevelComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(level.Size(FlagSize, FlagSize).Align(Align.Center));
        Add(bar.MinWidth(BarWidth).Align(Align.Center));
    }

    public void SetExperience(int experience)
    {
        level.SetLevel(ExperienceLevels.GetLevelFromExperience(experience, out var current, out var most));
        bar.SetValue(current / (float)most);
        bar.label.SetValue(current, TextComponent.Share, goal: most);
    }
}
