using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Seasons.Places;

/// <summary>All heroes in a row. A press shows who fights best with one of them.</summary>
internal sealed class HeroesContentComponent : WindowComponent
{
    private const float FaceSize = 60;

    private readonly HeroFaceComponent[] faces;

    /// <param name="onHeroChanged">Hears whose people shall be shown.</param>
    public HeroesContentComponent(Action<int> onHeroChanged)
    {
        layout = new FlowLayout(Theme.smallGap);
        faces = [.. HeroOrder.GetAll().Select(hero =>
        {
            var face = Add(new HeroFaceComponent(FaceSize));
            face.SetHero(hero);
            face.SetGrowth(SocialUtils.player.GetHeroItem(hero.clientId)?.eloRating ?? 0, canGrow: false);
            face.SetCallback(() => onHeroChanged(hero.clientId));
            return face;
        })];
    }

    /// <param name="heroId">0 for none.</param>
    public void Select(int heroId)
    {
        foreach (var face in faces) face.isChosen = face.hero.clientId == heroId;
    }
}
