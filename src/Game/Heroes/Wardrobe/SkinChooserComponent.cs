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

    private readonly (SkinsType type, ButtonComponent door)[] doors;
    private ProfileHero? hero;

    public SkinChooserComponent(Pictures pictures)
    {
        layout = LineLayout.Column(4, Align.End);
        var side = WindowSystem.isScreenLow ? 44 : 62;
        doors = [.. Enum.GetValues<SkinsType>().Select(type => (type, Add(MakeDoor(type))))];

        ButtonComponent MakeDoor(SkinsType type)
        {
            var door = new ButtonComponent { meaning = $"Wardrobe|{type}", padding = (6, 4, 6, 12) }.Size(side, side);
            door.box.minimum = default;
            door.icon.Size(side * PictureShare, side * PictureShare);
            door.SetCallback(() => WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, hero!.heroId, type)));
            return door;
        }
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        foreach (var (type, door) in doors)
        {
            var all = ProfileSkin.GetAll(hero, type);
            door.active = hero.CanPlay() && all.Length > 1;
            door.SetIcon((Array.Find(all, skin => skin.isWorn) ?? all[0]).info.GetIconResource(IconSize.Normal));
            door.icon.ownerColor = hero.skin!.color;
        }
    }
}
