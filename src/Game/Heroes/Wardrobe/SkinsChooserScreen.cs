using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Where players choose how a hero looks, or the soldiers or the houses of the hero's people.</summary>
public sealed partial class SkinsChooserScreen : HeroScreen
{
    private SkinsType type;

    public void OnParametersPass(Pictures pictures, int heroId, SkinsType type)
    {
        this.type = type;
        OnParametersPass(pictures, heroId);
    }

    public override WindowObject? GetNavigationDefault() => FindDown<SkinItemComponent>(item => item.skin is { isWorn: true });

    public override void OnHideBegin()
    {
        Get<SkinsComponent>()!.Apply();
        base.OnHideBegin();
    }

    protected override void SetInfo(ProfileHero hero) => Get<SkinsComponent>()!.SetInfo(hero, type);
}
