using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A hero's tree, and what the chosen skill does.</summary>
public sealed class SkillTreeComponent : WindowComponent
{
    private readonly TextComponent text = new();

    public SkillTreeComponent() => Add(text);

    public void SetInfo(ProfileHero hero) => text.SetText(hero.info!.GetDescription());
}
