using KX;
using KX.Content;
using KX.Engine;
using SDL;
using Stage.Drawing;
using Stage.Input;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Gives the mouse of the system the look that the game wants. The system moves it, so it never lags behind the hand.</summary>
internal sealed unsafe class Cursors(float displayScale) : IDisposable
{
    private const float Scale = 0.8f;

    /// <summary>Where all pictures of cursors point, in their own units.</summary>
    private static readonly Vector2 tip = new(5, 4);

    private readonly Dictionary<(PictureId, PictureId), nint> created = [];

    /// <summary>The cursors have pictures of their own, since they are drawn in another size than the game.</summary>
    private readonly Pictures pictures = new(ContentFolder.Of("pictures"));
    private (PictureId, PictureId) shown;

    /// <summary>The server's content by which the cursors were made.</summary>
    private ServerContent? content;

    public void Follow()
    {
        if (MouseCursor.isHidden) SDL_HideCursor();
        else SDL_ShowCursor();
        if (content != ServerContent.inGame) Forget();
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

    /// <summary>Begins anew, since another server can have other pictures. Until the next cursor is there the system shows its own.</summary>
    private void Forget()
    {
        foreach (var cursor in created.Values) SDL_DestroyCursor((SDL_Cursor*)cursor);
        created.Clear();
        (shown, content) = (default, ServerContent.inGame);
    }

    private SDL_Cursor* Create((PictureId picture, PictureId sign) look)
    {
        if (look.picture.isEmpty) return SDL_GetDefaultCursor();
        var picture = pictures.Get(look.picture);
        var place = new Rect(0, 0, picture.size.x, picture.size.y);
        var scale = Scale * displayScale;
        using var bitmap = Snapshot.Take(painter =>
        {
            painter.Draw(picture, place, Color.white, Color.white);
            if (!look.sign.isEmpty) painter.Draw(pictures.Get(look.sign), place, Color.white, Color.white);
        }, picture.size, pictures, scale);
        var surface = SystemPicture.Create(bitmap);
        var cursor = SDL_CreateColorCursor(surface, (int)(tip.x * scale), (int)(tip.y * scale));
        SDL_DestroySurface(surface);
        return cursor;
    }
}
