/*
 * Lays out one EventLand for each picture whose name starts with "event/", six to a row.
 */
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Components;
using VL2.Events.Landscapes;
using VL2.Gallery;

namespace VL2.Events.Scenes;

/// <summary>The landscapes of all events side by side.</summary>
internal static class EventLandscapeScenes
{
    private const int Columns = 6;
    private const float Width = 212, Height = 178, Gap = 4;

    [GalleryScene("stage/places")]
    public static Node Show(Pictures pictures)
    {
        var all = new Node();
        foreach (var (index, picture) in pictures.FindAll().Where(id => id.name!.StartsWith("event/", StringComparison.Ordinal)).Index())
        {
            // Each cell includes its gap, so the land itself is 208 by 174. Index 7 falls in
            // column 1 of row 1, at x 4 + 212 = 216 and y 4 + 178 = 182.
            var land = all.Add(new EventLand
            {
                picture = picture, size = new(Width - Gap, Height - Gap),
                position = new(Gap + index % Columns * Width, Gap + index / Columns * Height),
            });
            land.KeepClearOf(new Group());
        }
        return all;
    }
}
