using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Events.Landscapes;

/// <summary>The landscape of an event, behind its window.</summary>
public sealed class EventLand : Node
{
    private readonly Breeze breeze = new();
    private AnimatedLandscape? landscape;
    private bool isSought;
    private WindowObject? page;

    public PictureId picture
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            landscape = null;
            isSought = false;
        }
    }

    /// <summary>
    /// Places the main scene of the landscape where the page's components leave room. Must be called again when the components have moved.
    /// </summary>
    public void KeepClearOf(WindowObject page)
    {
        this.page = page;
        landscape?.hasRoom = false;
    }

    protected override void Update(float elapsed)
    {
        landscape?.Move(elapsed);
        landscape?.Sink(elapsed);
        if (breeze.Advance(elapsed) is > 0 and var wind) landscape?.Blow(wind, breeze.progress);
    }

    protected override void Draw(Painter painter)
    {
        if (picture.isEmpty) return;
        if (!painter.IsPlace(picture))
        {
            DefaultPageBackground.Draw(painter, size);
            painter.DrawThing(picture, rect, new(size.x * 0.72f, size.y * 0.36f), size.y * 0.4f); // no landscape is defined for the event
            return;
        }
        if (page != null && !isSought)
        {
            isSought = true;
            landscape = AnimatedLandscape.Find(painter.pictures, picture);
        }
        if (page != null && landscape != null)
        {
            landscape.Fit(size, page);
            landscape.DrawTree(painter);
        }
        else DrawStill(painter);
    }

    /// <summary>Draws the landscape as a static picture, aligned to the right.</summary>
    private void DrawStill(Painter painter)
    {
        var shown = painter.pictures.Get(picture, new(isOpen: true));
        var land = shown.size * MathF.Max(size.x / shown.size.x, size.y / shown.size.y);
        painter.Draw(shown, new(size.x - land.x, 0, land.x, land.y), Color.white, Color.white);
    }
}
