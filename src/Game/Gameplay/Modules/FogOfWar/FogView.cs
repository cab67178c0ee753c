using KX;
using Stage.Drawing;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.Gameplay.Modules.FogOfWar;

/// <summary>Lies over the land as mist, or as darkness at night, except where the player sees something.</summary>
internal sealed class FogView(Sight sight, MapLight light) : GroundImage(sight.land, Detail)
{
    /// <summary>It is soft, so a small fraction of the screen's pixels serves.</summary>
    private const float Detail = 0.09f;

    private static readonly Color night = Color.Parse("#0b0f2a").WithAlpha(0.62f), mist = Color.Parse("#5b6f7d").WithAlpha(0.66f);

    private readonly Color color = light == MapLight.Night ? night : mist;
    private readonly Color[] cells = new Color[sight.seen.Length];

    protected override void Update(float elapsed) => RepaintInTime();

    protected override void Paint(Painter painter)
    {
        for (var i = 0; i < cells.Length; i++)
        {
            var hidden = 1 - sight.seen[i]; // squared, so that what can be recognised already looks clear
            cells[i] = color.WithAlpha(color.a * hidden * hidden);
        }
        painter.Blend(cells, sight.width, sight.land);
    }
}
