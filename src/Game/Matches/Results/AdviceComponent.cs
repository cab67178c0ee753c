using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>A row with advice for the next battle. While the beaten hero can grow, a button that leads to their page replaces it.</summary>
internal sealed class AdviceComponent : WindowComponent
{
    private const float SignSize = 34;

    private readonly ImageComponent sign = new() { picture = "icon/info" };
    private readonly ButtonComponent growth = new() { active = false, maxLabelLines = 1 };

    public AdviceComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        Add(words.Grow().Align(Align.Center));
        Add(growth.Grow().MinHeight(ConsolationChestComponent.Height)).SetIcon("sign/upgrade");
        growth.icon.Size(SignSize, SignSize);
    }

    /// <summary>The advice itself.</summary>
    public TextComponent words { get; } = new() { role = TextRole.Body };

    /// <param name="open">Opens the hero's page.</param>
    public void LeadTo(ProfileHero hero, Action open)
    {
        growth.SetCallback(open);
        this.Follow(() => Refresh(hero), CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.ResourcesChanged);
    }

    private void Refresh(ProfileHero hero)
    {
        var level = hero.GetAffordableLevel(SocialUtils.player);
        growth.active = level > hero.level;
        sign.active = words.active = !growth.active;
        growth.SetText("Hero|CanGrow", hero.info!.GetTitle(), level);
    }
}
