/*
 * Opens the editor scene for a test and turns map positions into mouse input. The constructor
 * creates the player's map folder before opening the scene, and lets the driver settle so that the
 * screen and camera can be found. Press, Point, Drag and Draw convert positions with the camera's
 * current view. Dispose must run after each use, as it removes the saved maps.
 */
using KX;
using KX.Engine;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.MapEditor;

namespace Game.Tests.MapEditor;

/// <summary>A map with two sides that is open in the editor, and helpers for pressing places on it.</summary>
internal sealed class OpenEditor : IDisposable
{
    public OpenEditor()
    {
        Directory.CreateDirectory(ContentFolder.OfPlayer("data/maps"));
        Scene.Find("screens/editor")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
    }

    public static EditorHUDScreen screen => WindowSystem.Find<EditorHUDScreen>()!;

    public Driver driver { get; } = new();

    public static EditorCamera camera => WindowSystem.root.FindInChildren<EditorCamera>(_ => true)!;

    public void Press(Vector2 position, int button = 0) => driver.ClickAt(camera.WorldToScreen(position), button);

    public void Point(Vector2 position) => driver.Move(camera.WorldToScreen(position));

    public void Drag(Vector2 from, Vector2 to) => driver.Drag(camera.WorldToScreen(from), camera.WorldToScreen(to));

    /// <summary>
    /// Positions are converted before the button goes down, so the whole stroke uses one view of
    /// the camera. At least one position is needed, since the first is pressed and the last
    /// released.
    /// </summary>
    public void Draw(IEnumerable<Vector2> positions)
    {
        var seen = positions.Select(camera.WorldToScreen).ToArray();
        driver.Press(seen[0]);
        foreach (var position in seen) driver.Move(position);
        driver.Release(seen[^1]);
    }

    public void Dispose()
    {
        // Quitting comes first, so that no pending save writes a map after the deletion.
        Application.Quit(); // finishes saving
        foreach (var own in DatabaseManager.GetFiltered<MapHeader>(EditorLauncher.IsOwn).ToArray()) DatabaseManager.instance.ownMaps.Delete(own);
        Directory.Delete(ContentFolder.OfPlayer("data/maps"), recursive: true);
    }
}
