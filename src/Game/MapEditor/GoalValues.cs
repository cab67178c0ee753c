using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map;

namespace VL2.MapEditor;

/// <summary>
/// Below a beacon and a throne: how many wait there at first when a match is about them, and how many fit in. That can differ from the garrison
/// that the building has in all other matches.
/// </summary>
internal sealed class GoalValues : Node
{
    private const float SignSize = 0.7f, Below = 34, LineHeight = 34;

    private static readonly TextStyle style = new(26, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };

    public GoalValues(Pictures pictures, MapPointsModule.PointInfo building)
    {
        var values = building.values.FirstOrDefault() ?? new();
        if (building.isDominationPoint) Show("icon/beacon", values.startDominationValue, values.maxDominationValue);
        if (building.isKingOfTheHillPoint) Show("icon/crown", values.startKingOfTheHillValue, values.maxKingOfTheHillValue);

        void Show(PictureId sign, int start, int most)
        {
            var line = new Vector2(0, -Below - LineHeight * Children.Count / 2);
            Add(new Sprite(pictures.Get(sign)) { position = line - new Vector2(50, 0), scale = Vector2.one * SignSize });
            Add(new Label { text = $"{start}/{most}", style = style, color = Theme.chalk, position = line + new Vector2(10, 0) });
        }
    }
}
