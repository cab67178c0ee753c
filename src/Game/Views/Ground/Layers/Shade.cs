using KX;
using SkiaSharp;
using VL2.Database;

namespace VL2.Views.Ground.Layers;

/// <summary>Under trees the ground is dark, so that a wood is one mass and not many trees on a lawn.</summary>
internal static class Shade
{
    private static readonly Color cool = Color.Parse("#1f3a46");

    public static void Paint(SKCanvas canvas, MapScenery scenery, MapData map)
    {
        var tone = Color.Lerp(scenery.style.mark, cool, 0.45f);
        using var light = SKShader.CreateRadialGradient(default, 1, [tone.ToSkia(0.34f), tone.ToSkia(0.26f), tone.ToSkia(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        foreach (var plant in Greenery.Grow(scenery, map).Where(plant => scenery.style.trees.Contains(plant.picture)))
        {
            var place = GroundFrame.ToPicture(plant.at);
            canvas.Save();
            // the light comes from the upper left
            canvas.Translate(place.X + 26, place.Y + 12);
            canvas.Scale(165 * plant.scale, 165 * plant.scale * GroundFrame.Tilt);
            canvas.DrawCircle(0, 0, 1, paint);
            canvas.Restore();
        }
    }
}
