using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.Gameplay.Modules.FogOfWar;

/// <summary>Lies over the land as mist, or as darkness at night. Where the player sees something it is wiped away.</summary>
internal sealed class FogView : Node
{
    /// <summary>It is soft, so a fraction of the screen's pixels serves.</summary>
    private const float Detail = 0.15f;

    private static readonly Color night = Color.Parse("#0b0f2a").WithAlpha(0.7f), mist = Color.Parse("#5b6f7d").WithAlpha(0.66f);

    private readonly Target fog = new(GroundFrame.land.size, Detail);
    private readonly Picture spot;
    private readonly Sight sight;
    private readonly Color color;
    private readonly Action<Vector2, float> clear;
    private Quad[] spots = new Quad[256];
    private int count;

    public FogView(Pictures pictures, Sight sight, MapLight light)
    {
        (this.sight, spot, color) = (sight, pictures.Get("effect/sight"), light == MapLight.Night ? night : mist);
        clear = Clear;
    }

    protected override void Draw(Painter painter)
    {
        count = 0;
        sight.ForEachSeen(clear);
        painter.BeginTarget(fog);
        painter.Fill(new(0, 0, fog.size.x, fog.size.y), Color.white);
        painter.Erase(spots.AsSpan(0, count));
        painter.EndTarget();
        painter.Draw(fog, GroundFrame.land, color);
    }

    protected override void OnDestroyed() => fog.Dispose();

    /// <summary>On the image y grows downwards.</summary>
    private void Clear(Vector2 place, float strength)
    {
        if (count == spots.Length) Array.Resize(ref spots, count * 2);
        var land = GroundFrame.land;
        spots[count++] = new()
        {
            picture = spot, position = new(place.x - land.xMin, land.yMax - place.y), scale = Vector2.one, color = Color.white.WithAlpha(strength),
        };
    }
}
