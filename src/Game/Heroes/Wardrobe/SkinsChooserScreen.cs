using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The wardrobe, for the looks of a hero or of their people's soldiers and buildings.</summary>
public sealed class SkinsChooserScreen : HeroScreen
{
    private SkinsType type;

    public void OnParametersPass(Pictures pictures, int heroId, SkinsType type)
    {
        this.type = type;
        OnParametersPass(pictures, heroId);
    }

    public override WindowObject? GetNavigationDefault() => FindInChildren<SkinItemComponent>(item => item.skin is { isWorn: true });

    public override void OnHideBegin()
    {
        Get<SkinsComponent>()!.Apply();
        base.OnHideBegin();
    }

    /// <summary>Soldiers and buildings are shown outdoors, heroes in their dressing room.</summary>
    protected override void BuildLayout(UiBuilder ui)
    {
        var skins = new SkinsComponent();
        var page = BuildPage(ui, $"Wardrobe|{type}", skins, new(ResourceType.Gems), hasPortrait: false);
        page.Land(type == SkinsType.Heroes ? skins.room : skins.village);
    }

    protected override void SetInfo(ProfileHero hero) => Get<SkinsComponent>()!.SetInfo(hero, type);
}
