using KX;
using KX.Content;
using KX.Engine;
using SDL;
using Stage.Drawing;
using Stage.Input;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Gives the system's mouse cursor the game's pictures. The system moves the cursor, so it doesn't wait for the next frame.</summary>
internal sealed unsafe class Cursors(GameWindow window) : IDisposable
{
    private const float Scale = 0.8f;

    /// <summary>The hotspot of all cursor pictures, in picture units.</summary>
    private static readonly Vector2 tip = new(5, 4);

    private readonly Dictionary<(PictureId, PictureId), nint> created = [];

    /// <summary>Separate from the game's pictures, because cursors are rendered at another size.</summary>
    private readonly Pictures pictures = new(ContentFolder.Of("pictures"));
    private (PictureId, PictureId) shown;

    /// <summary>The conditions for which the cursors were created: the server's content and the kind of display.</summary>
    private (ServerContent? content, float displayScale, bool isDense) made;

    private (ServerContent?, float, bool) needed => (ServerContent.current, window.displayScale, window.pixelDensity > 1);

    public void Follow()
    {
        if (MouseCursor.isHidden) SDL_HideCursor();
        else SDL_ShowCursor();
        if (made != needed) Forget();
        var wanted = (MouseCursor.picture, MouseCursor.sign);
        if (wanted == shown) return;
        shown = wanted;
        if (!created.TryGetValue(wanted, out var cursor)) created.Add(wanted, cursor = (nint)Create(wanted));
        SDL_SetCursor((SDL_Cursor*)cursor);
    }

    public void Dispose()
    {
        Forget();
        pictures.Dispose();
    }

    /// <summary>Destroys all created cursors. New ones are created when needed.</summary>
    private void Forget()
    {
        foreach (var cursor in created.Values) SDL_DestroyCursor((SDL_Cursor*)cursor);
        created.Clear();
        (shown, made) = (default, needed);
    }

    private SDL_Cursor* Create((PictureId picture, PictureId sign) look)
    {
        if (look.picture.isEmpty) return SDL_GetDefaultCursor();
        var scale = Scale * made.displayScale;
        var surface = Paint(look, scale);
        if (made.isDense)
        {
            var dense = Paint(look, scale * 2); // otherwise the system would enlarge the small picture
            SDL_AddSurfaceAlternateImage(surface, dense);
            SDL_DestroySurface(dense);
        }
        var cursor = SDL_CreateColorCursor(surface, (int)(tip.x * scale), (int)(tip.y * scale));
        SDL_DestroySurface(surface);
        return cursor;
    }

    private SDL_Surface* Paint((PictureId picture, PictureId sign) look, float scale)
    {
        var picture = pictures.Get(look.picture);
        var place = new Rect(0, 0, picture.size.x, picture.size.y);
        using var bitmap = Snapshot.Take(painter =>
        {
            painter.Draw(picture, place, Color.white, Color.white);
            if (!look.sign.isEmpty) painter.Draw(pictures.Get(look.sign), place, Color.white, Color.white);
        }, picture.size, pictures, scale);
        return SystemPicture.Create(bitmap);
    }
}
