/*
 * Lays out a table of wall pieces, with one column for each wall type and one row for each state,
 * and looks at it through a camera. The constructor builds everything once, and all pieces share
 * one land node and one ground node. Update only fits the camera to the parent's size.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Scene.Walls;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>All types of walls, in both directions, intact, cracked and destroyed.</summary>
internal sealed class WallLooksScene : Camera
{
    private const float Width = 300, Height = 330;
    private const int Pieces = 4;

    private WallLooksScene(Pictures pictures)
    {
        var ground = world.Add(new Node { depth = 1 });
        var land = world.Add(new Node { sortsByDepth = true });
        foreach (var (column, kind) in DatabaseManager.GetFiltered<DestructionObjectBuildingInfo>().OrderBy(kind => kind.type).Index())
            foreach (var state in Enum.GetValues<WallState>())
                for (var i = 0; i < Pieces; i++)
                {
                    var corner = new Vector2(column * Width, -(int)state * Height);
                    // Each cell holds a horizontal run of four pieces and a vertical run that
                    // starts one and a half widths further right.
                    Stand(corner + new Vector2(i * kind.width, 0), state);
                    Stand(corner + new Vector2(kind.width * 1.5f, 60 + i * kind.height), state);

                    void Stand(Vector2 position, WallState state)
                        => land.Add(new WallPiece(pictures, new(kind.parameters!.viewResource, null), position, ground)).Show(state, isSeen: false);
                }
        center = new(4.35f * Width, -0.8f * Height);
    }

    [GalleryScene("stage/walls")]
    public static Node Open(Pictures pictures) => new WallLooksScene(pictures);

    protected override void Update(float elapsed)
    {
        size = parent!.size;
        // Multiplying by height over width keeps the same columns in view in any window shape:
        // 1600 by 900 gives about 793.
        orthographicSize = 4.7f * Width * size.y / size.x;
    }

    protected override void Draw(Painter painter) => painter.Fill(rect, SceneBackground.grass);
}
