using Stage.Windows;
using VL2.Database;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Rewards;

/// <summary>A large animated look: a hero with their animations, marching soldiers, or a building on a meadow.</summary>
internal sealed class SkinStageComponent : WindowComponent
{
    private const float Largest = 460;

    private readonly HeroFigure figure = new();
    private readonly MeadowComponent meadow;
    private ProfileSkin? skin;

    /// <param name="isOutdoors">
    /// Whether there is already a landscape behind the stage. If so, soldiers and buildings get no ground of their own.
    /// </param>
    public SkinStageComponent(bool isOutdoors = false)
    {
        meadow = new(isOutdoors);
        Add(figure);
        Add(meadow);
    }

    public override bool takesPointer => true;

    public void SetInfo(ProfileSkin skin)
    {
        if (skin == this.skin) return;
        if (this.skin != null) motion.Hop();
        this.skin = skin;
        figure.active = skin.type == SkinsType.Heroes;
        meadow.active = skin.type != SkinsType.Heroes;
        var color = skin.hero.skin!.color;
        if (skin.type == SkinsType.Units) meadow.ShowSoldiers(((SkinInfoHeader)skin.info).data!.unit!, color);
        else if (skin.type == SkinsType.Buildings) meadow.ShowHouse(skin.info.GetIconResource(IconSize.Large), color);
        else figure.picture = skin.info.GetIconResource(IconSize.Large);
        figure.Rejoice();
    }

    public override bool OnPointerDown(PointerEvent press) => true;

    public override bool OnPointerClicked(PointerEvent click)
    {
        Greet();
        return true;
    }

    public void Greet()
    {
        motion.Hop();
        figure.Rejoice();
        meadow.Greet();
    }

    /// <summary>Aligns heroes with the lower edge, and gives a meadow the whole area.</summary>
    protected override void ArrangeParts()
    {
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        figure.Arrange(new((size.x - side) / 2, size.y - side, side, side));
        meadow.Arrange(rect);
    }
}
