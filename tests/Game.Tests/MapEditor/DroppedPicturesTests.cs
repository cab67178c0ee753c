using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.UI.Popups;
using VL2.Views.Ground;

namespace Game.Tests.MapEditor;

public sealed class DroppedPicturesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly OpenEditor open = new();

    private static MapScenery land => OpenEditor.screen.edited.state.scenery;

    public void Dispose()
    {
        open.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void DroppedPictureIsPlacedThereAndSavedWithMap()
    {
        using var photo = new SKBitmap(800, 400);
        var (before, position) = (land.things.Length, new Vector2(-300, 200));
        Drop("photo.jpg", photo.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray(), position);
        open.driver.WaitUntil(() => land.things.Length == before + 2);
        Assert.InRange(Vector2.Distance(land.things[^2].at, position), 0, 5);
        Assert.Equal(land.things[^2].at * -1, land.things[^1].at);
        open.Drag(position + new Vector2(0, 40), position + new Vector2(100, 40)); // by its centre
        Assert.InRange(Vector2.Distance(land.things[^2].at, position + new Vector2(100, 0)), 0, 5);
        var (map, picture) = (OpenEditor.screen.edited.state.header.mapId, land.things[^1].picture);
        OpenEditor.screen.HideAtOnce();
        open.driver.WaitUntil(() => !Loader.isShown);
        var kept = Assert.Single(DatabaseManager.instance.mapFiles.Read(), own => own.mapId == map);
        Assert.Equal(picture.name, Assert.Single(kept.pack!.pictures).name);
    }

    [Fact]
    public void DroppedFileThatIsNoPictureIsRefused()
    {
        Drop("notes.txt", "Buy bread"u8.ToArray(), new(0, 0));
        open.driver.WaitUntil(WindowSystem.IsOpen<InfoScreen>);
    }

    private void Drop(string name, byte[] bytes, Vector2 position)
    {
        var file = Path.Combine(folder, name);
        File.WriteAllBytes(file, bytes);
        open.Point(position);
        Application.DropFile(file);
    }
}
