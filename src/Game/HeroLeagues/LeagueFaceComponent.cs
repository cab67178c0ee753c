using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.HeroLeagues;

/// <summary>One of the player's heroes with their place of the week. A press shows their table.</summary>
internal sealed class LeagueFaceComponent : WindowComponent
{
    public const float Width = 72;

    private const float FaceSize = 60;

    private readonly HeroFaceComponent face = new(FaceSize);
    private readonly TextComponent place = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1 };

    public LeagueFaceComponent()
    {
        layout = new LineLayout(true, 0, Align.Center);
        Add(face.Align(Align.Center));
        Add(place);
    }

    public void SetInfo(ProfileHero hero, bool isChosen)
    {
        face.SetHero(hero.info!);
        face.isChosen = isChosen;
        if (hero.heroLeague.myPosition > 0) place.SetValue(hero.heroLeague.myPosition);
        else place.SetValue("\u2013");
    }

    public void SetCallback(Action choose) => face.SetCallback(choose);
}
