/*
 * Draws the starting number of units near a building and, if the building has an owner with a
 * palette, a shield in the owner's color with the owner's icon on it. Everything is built once in
 * the constructor, so later changes to the building don't show.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Whose a building is and how many units are in it.</summary>
internal sealed class Sign : Node
{
    private static readonly TextStyle number = new(28, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };

    public Sign(Pictures pictures, MapPointsModule.PointInfo building)
    {
        position = building.position + new Vector2(0, -46);
        scale = new(1.3f, 1.3f);
        var units = Add(new Label { text = building.values[0].startValue.ToString(), style = number, color = Theme.chalk });
        // Without an owner the number stays alone in the middle. Otherwise it moves 24 to the
        // right to make room for the emblem.
        if (building.startOwner?.palette is not { } owner) return;
        units.position = new(24, 0);
        Add(new Sprite(pictures.Get("emblem/shield")) { position = new(-20, 0), owner = owner.flagColor });
        Add(new Sprite(pictures.Get(owner.achromatopsiaIcon)) { position = new(-20, 2), scale = new(0.85f, 0.85f) });
    }
}
