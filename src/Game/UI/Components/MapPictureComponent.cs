using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;

namespace VL2.UI.Components;

/// <summary>A map in a frame.</summary>
public sealed class MapPictureComponent : FramedViewComponent
{
    /// <summary>How wide it is at least for its height: the land is not high enough for more.</summary>
    private const float LeastRatio = 1.3f;

    /// <summary>So much of a land for many can be covered before it gets smaller: then some of it is hidden.</summary>
    private const float MostOfLargeLand = 80;

    private Pictures? pictures;
    private MapHeader? map;
    private ModType rules;
    private BattleStartParameters look;

    /// <summary>The height of what lies over its lower edge: the buildings are seen above it.</summary>
    public float covered { get; init; }

    public override string? description => map == null ? null : "map";

    protected override bool isReady => map != null;

    public void SetMap(Pictures pictures, MapHeader map) => SetMap(pictures, map, map.usualMode);

    /// <param name="atOnce">Takes no turn: the only map of a screen comes into view together with it.</param>
    public void SetMap(Pictures pictures, MapHeader map, ModType rules, BattleStartParameters? look = null, bool atOnce = false)
    {
        (this.pictures, this.map, this.rules, this.look) = (pictures, map, rules, look ?? new(map));
        Renew(atOnce);
    }

    public override void Arrange(Rect place)
        => base.Arrange(new(place.x, place.y, place.width, MathF.Min(place.height, place.width / LeastRatio)));

    protected override Camera CreateView(Vector2 size)
    {
        var view = new MapPicture(pictures!, map!, rules, look) { covered = map!.isForMany ? MathF.Min(covered, MostOfLargeLand) : covered };
        view.Fit(size);
        if (!map.isForMany) return view;
        view.closeness = MathF.Max(1, view.view.width / view.ground.land.width); // all of such a land is seen, but nothing beyond it
        view.Fit(size);
        return view;
    }
}
