using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Testing;

// Screenshots.
public sealed partial class Driver
{
    /// <summary>Draws the current screen, on black.</summary>
    public SKBitmap Draw(Pictures pictures) => Snapshot.Take(DrawAll, stage.root.size, pictures, stage.pixelScale);

    /// <summary>Draws the current screen and returns a message for each text on it that has too little contrast.</summary>
    public IReadOnlyCollection<string> FindLowContrastTexts(Pictures pictures)
    {
        var check = new ContrastCheck();
        Snapshot.Take(painter =>
        {
            painter.writes = check.Look;
            DrawAll(painter);
        }, stage.root.size, pictures, stage.pixelScale).Dispose();
        return check.Errors;
    }

    /// <summary>Saves the current screen as a PNG file.</summary>
    public void Save(string file, Pictures pictures)
    {
        using var bitmap = Draw(pictures);
        Snapshot.Save(bitmap, file);
    }

    private void DrawAll(Painter painter)
    {
        painter.Fill(stage.root.rect, Color.black);
        stage.Draw(painter);
    }
}
