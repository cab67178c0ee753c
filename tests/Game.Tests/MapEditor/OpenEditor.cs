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

    public static EditorCamera land => WindowSystem.root.FindInChildren<EditorCamera>(_ => true)!;

    public void Press(Vector2 place, int button = 0) => driver.ClickAt(land.WorldToScreen(place), button);

    public void Point(Vector2 place) => driver.Move(land.WorldToScreen(place));

    public void Drag(Vector2 from, Vector2 to) => driver.Drag(land.WorldToScreen(from), land.WorldToScreen(to));

    public void Draw(IEnumerable<Vector2> places)
    {
        var seen = places.Select(land.WorldToScreen).ToArray();
        driver.Press(seen[0]);
        foreach (var place in seen) driver.Move(place);
        driver.Release(seen[^1]);
    }

    public void Dispose()
    {
        Application.Quit(); // finishes saving
        foreach (var own in DatabaseManager.GetFiltered<MapHeader>(EditorLauncher.IsOwn).ToArray()) DatabaseManager.instance.ownMaps.Delete(own);
        Directory.Delete(ContentFolder.OfPlayer("data/maps"), recursive: true);
    }
}
