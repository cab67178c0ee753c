using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Shows where the snow on the ground has been trodden down or melted.</summary>
public sealed class SnowTracks : Node
{
    private readonly GameplayComponent root;
    private readonly SpriteBatch tracks;
    private readonly Picture track;

    public SnowTracks(GameplayComponent root)
    {
        (this.root, track) = (root, root.pictures.Get("effect/snow-track"));
        tracks = root.layers.flat.Insert(0, new SpriteBatch());
    }

    protected override void LateUpdate(float elapsed)
    {
        tracks.Clear();
        var (snow, cells) = (root.battle.currentState.snow, root.battle.winterModule);
        for (var cell = 0; cell < snow.count; cell++)
        {
            if (snow[cell] <= 0) continue;
            var chance = new Vector2(cell * 37 % 16 - 8, cell * 59 % 12 - 6); // hides that the cells form a grid
            // not rotated, because rotated pictures are drawn much more slowly without a graphics card
            tracks.Add(new()
            {
                picture = track, position = cells.GetPlace(cell) + chance, scale = Vector2.one, color = Color.white.WithAlpha(snow[cell]),
            });
        }
    }
}
