using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>Whose a building is and how many units are in it.</summary>
internal sealed class Sign : Node
{
    private static readonly TextStyle number = new(28, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };

    public Sign(Pictures pictures, Vector2 building, PlayerColorPalette owner, int units)
    {
        position = building + new Vector2(0, -34);
        Add(new Sprite(pictures.Get("emblem/shield")) { position = new(-20, 0), owner = owner.flagColor });
        Add(new Sprite(pictures.Get(owner.achromatopsiaIcon)) { position = new(-20, 2), scale = new(0.85f, 0.85f) });
        Add(new Label { text = units.ToString(), style = number, position = new(24, 0), color = Theme.chalk });
    }
}
