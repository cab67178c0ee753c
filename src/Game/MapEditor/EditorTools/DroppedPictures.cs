using System.Collections;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.MapEditor.Terrain;
using VL2.Packs;
using VL2.UI.Popups;
using VL2.Views.Ground;

namespace VL2.MapEditor.EditorTools;

/// <summary>Lets players drop picture files onto the map.</summary>
/// <param name="view">The view of the map on which the pictures are placed.</param>
internal sealed class DroppedPictures(Pictures pictures, EditorCanvasComponent view, TerrainEditor terrainEditor) : Node
{
    /// <summary>The greatest size of a picture file, in bytes.</summary>
    private const int Longest = 50_000_000;

    /// <summary>The greatest initial length of a picture's longer side, in map units.</summary>
    private const float Length = 240;

    /// <summary>The greatest enlargement of a small picture, to avoid visible pixels.</summary>
    private const float GreatestScale = 4;

    protected override void OnStarted()
    {
        base.OnStarted();
        Application.FileDropped += Take;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Application.FileDropped -= Take;
    }

    private void Take(string file)
    {
        if (MapPack.HasExtension(file) || view is not { camera: { } camera, window.activeState: ActiveState.Active }) return;
        Coroutines.Run(Put(file, camera.ScreenToWorld(Pointers.mouse)));
    }

    /// <summary>Places a picture on the map. It is read and scaled down on another thread, because large photos take long.</summary>
    private IEnumerator Put(string file, Vector2 position)
    {
        var reading = new AsyncRequestOperation<PictureId>(Task.Run(() => Read(file)));
        while (!reading.IsDone) yield return null;
        if (reading.Error == null) terrainEditor.PutThing(position, new() { picture = reading.answer, scale = FindScale(reading.answer) });
        else
        {
            Log.Warning($"The picture {file} can't be placed on the map: {reading.Error.Message}");
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Editor|NoPicture"));
        }
    }

    private float FindScale(PictureId picture)
    {
        var size = pictures.Get(picture).size * GroundView.PictureScale;
        return MathF.Round(MathF.Min(GreatestScale, Length / MathF.Max(size.x, size.y)), 2);
    }

    private static PictureId Read(string file) => CustomMapPictures.Add(AtomicFile.Read(file, Longest));
}
