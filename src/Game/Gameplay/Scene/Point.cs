using KX;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.UI.Gameplay.Gameplay;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene;

/// <summary>A building on the land. It follows what the match says of it.</summary>
public sealed class Point : Node
{
    private readonly GameplayComponent root;
    private readonly Sprite building;

    public Point(GameplayComponent root, PointInfo info)
    {
        (this.root, this.info) = (root, info);
        position = info.position;
        depth = info.position.y;
        building = Add(GroundView.Stand(root.pictures.Get(FindPicture()), Vector2.zero));
        hud = root.layers.signs.Add(new GameplayHUDComponent(root, this));
    }

    public PointInfo info { get; }

    public GameplayHUDComponent hud { get; }

    protected override void Update(float elapsed)
    {
        building.picture = root.pictures.Get(FindPicture());
        building.owner = info.owner.info.GetPalette()?.flagColor ?? Color.white;
    }

    private KX.Content.PictureId FindPicture() => info.parameters.skinsInfo!.header!.data!.viewResource;
}
