using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Managers;

namespace VL2.Views.Ground;

/// <summary>Whose village is where, for players who can't tell all colours apart: roofs are too small for that on the picture of a map.</summary>
internal sealed class SideSigns(MapCamera picture, (PlayerInfo side, Vector2 place)[] villages) : Node
{
    /// <summary>Parts of the width that the picture shows.</summary>
    private const float Width = 0.028f, Height = 0.032f;

    /// <summary>Above the roof, in units of the map.</summary>
    private const float Roof = 110;

    protected override void Draw(Painter painter)
    {
        if (!UsersManager.instance.settings.colorblind.enabled) return;
        var shown = (picture.size.x > 0 ? picture.size.x : picture.parent!.size.x) / picture.zoom;
        foreach (var (side, place) in villages)
            if (side.GetPalette() is { } palette)
                SideShield.Draw(painter, palette, new(place.x - Width * shown / 2, place.y + Roof, Width * shown, Height * shown));
    }
}
