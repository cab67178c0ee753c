using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Events.Places;

/// <summary>The place of an event, behind all that its window shows.</summary>
public sealed class EventLand : Node
{
    private readonly Breeze breeze = new();
    private LivingPlace? place;
    private bool isSought;
    private WindowObject? page;

    public PictureId picture
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            place = null;
            isSought = false;
        }
    }

    /// <summary>Brings the place to life. What happens there keeps clear of all that this page shows.</summary>
    public void KeepClearOf(WindowObject page)
    {
        this.page = page;
        place?.hasRoom = false;
    }

    protected override void Update(float elapsed)
    {
        place?.Move(elapsed);
        place?.Sink(elapsed);
        if (breeze.Blow(elapsed) is > 0 and var wind) place?.Blow(wind, breeze.progress);
    }

    protected override void Draw(Painter painter)
    {
        if (picture.isEmpty) return;
        if (!painter.IsPlace(picture))
        {
            OpenLand.Draw(painter, size);
            painter.DrawThing(picture, rect, new(size.x * 0.72f, size.y * 0.36f), size.y * 0.4f); // whoever has written the event has named no place
            return;
        }
        if (page != null && !isSought)
        {
            isSought = true;
            place = LivingPlace.Find(painter.pictures, picture);
        }
        if (page != null && place != null)
        {
            place.Fit(size, page);
            place.DrawTree(painter);
        }
        else DrawStill(painter);
    }

    /// <summary>Draws the place as a mere picture, which fills the window from its right edge on.</summary>
    private void DrawStill(Painter painter)
    {
        var shown = painter.pictures.Get(picture, new(isOpen: true));
        var land = shown.size * MathF.Max(size.x / shown.size.x, size.y / shown.size.y);
        painter.Draw(shown, new(size.x - land.x, 0, land.x, land.y), Color.white, Color.white);
    }
}
