using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A button for each type of look, which shows the current look and leads to the wardrobe. Types without a choice are hidden.</summary>
internal sealed class SkinChooserComponent : WindowComponent
{
    /// <summary>The size of the picture, relative to the button.</summary>
    private const float PictureShare = 0.7f;

    private readonly (SkinsType type, ButtonComponent button)[] doors;
    private ProfileHero? hero;

    public SkinChooserComponent(Pictures pictures)
    {
        layout = LineLayout.Column(4, Align.End);
        var side = WindowSystem.isScreenLow ? 44 : 62;
        doors = [.. Enum.GetValues<SkinsType>().Select(type => (type, Add(MakeDoor(type))))];

        ButtonComponent MakeDoor(SkinsType type)
        {
            var button = new ButtonComponent { meaning = $"Wardrobe|{type}", padding = (6, 4, 6, 12) }.Size(side, side);
            button.box.minimum = default;
            button.icon.Size(side * PictureShare, side * PictureShare);
            button.SetCallback(() => WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, hero!.heroId, type)));
            return button;
        }
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        foreach (var (type, button) in doors)
        {
            var all = ProfileSkin.GetAll(hero, type);
            button.active = hero.CanPlay() && all.Length > 1;
            button.SetIcon((Array.Find(all, skin => skin.isWorn) ?? all[0]).info.GetIconResource(IconSize.Normal));
            button.icon.ownerColor = hero.skin!.color;
        }
    }
}
