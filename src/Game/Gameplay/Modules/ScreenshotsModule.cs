using KX.Engine;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Gameplay.Modules;

/// <summary>Takes pictures of the battlefield without the interface, and keeps a few of them for whoever tells of the match.</summary>
public sealed class ScreenshotsModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    private const int SCREEN_WIDTH = 800, SCREEN_HEIGHT = 450;
    private const int EditorWidth = 2048, EditorHeight = 1152;
    private const int MostScreenshots = 5;

    private readonly List<byte[]> screenshots = [];

    public int GetWidth() => battle.HasMode(Battle.Mode.Editor) ? EditorWidth : SCREEN_WIDTH;

    public int GetHeight() => battle.HasMode(Battle.Mode.Editor) ? EditorHeight : SCREEN_HEIGHT;

    /// <param name="withMain">Otherwise the land is seen without its buildings, and what goes around towers.</param>
    public SKBitmap TakeScreenshot(bool withMain)
    {
        try
        {
            ShowMain(withMain);
            root.camera.Fit(new(GetWidth(), GetHeight()));
            return Snapshot.Take(root.camera, root.camera.size, root.pictures);
        }
        finally
        {
            root.camera.Fit(root.size);
            ShowMain(true);
        }
    }

    /// <summary>Keeps an encoded picture. When there are enough, one of them makes room.</summary>
    public void AddTexture(byte[] bytes)
    {
        if (screenshots.Count < MostScreenshots) screenshots.Add(bytes);
        else screenshots[GlobalRandom.Range(0, MostScreenshots)] = bytes;
    }

    /// <summary>Any of those kept; none before the first.</summary>
    public byte[]? GetScreenshot() => screenshots.Count == 0 ? null : screenshots[GlobalRandom.Range(0, screenshots.Count)];

    private void ShowMain(bool isShown)
    {
        var alpha = isShown ? 1 : 0;
        foreach (var point in root.points) point.alpha = alpha;
        root.towerRanges.alpha = alpha;
    }
}
