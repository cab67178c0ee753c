using KX;
using KX.Engine;
using SDL;
using Stage.Input;
using Stage.Scene;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Reads the system's events since the last frame and passes the player's input on to the game.</summary>
internal sealed unsafe class SystemInput(GameWindow window, FrameLoop frames, FramePainter painter, Action close) : IDisposable
{
    private readonly InputTranslation translation = new();
    private readonly Gamepads gamepads = new();

    public void Read()
    {
        var (width, height) = window.size;
        (translation.windowSize, translation.pixelDensity) = (new(width, height), window.pixelDensity);
        SDL_Event systemEvent;
        while (SDL_PollEvent(&systemEvent))
        {
            SystemEvents.Notify(systemEvent.Type);
            if (systemEvent.Type is SDL_EventType.SDL_EVENT_WINDOW_EXPOSED or SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED)
                painter.Repaint();
            if (systemEvent.Type is SDL_EventType.SDL_EVENT_QUIT) close();
            else if (systemEvent.Type is SDL_EventType.SDL_EVENT_DROP_FILE && systemEvent.drop.GetData() is { } file)
                Coroutines.RunNextFrame(() => Application.DropFile(file)); // by then the game knows where the file was dropped
            else if (translation.Translate(systemEvent) is { } input) Take(input, systemEvent.key.mod);
            else gamepads.Translate(systemEvent, frames.Post);
        }
    }

    public void Dispose() => gamepads.Dispose();

    private void Take(InputEvent input, SDL_Keymod held)
    {
        var isFullScreenKey = input.kind == InputKind.KeyDown && !input.repeated
            && (input.key == Key.F11 || input.key == Key.Enter && (held & SDL_Keymod.SDL_KMOD_ALT) != 0);
        if (isFullScreenKey) Screen.isFullScreen = !Screen.isFullScreen;
        else frames.Post(input);
    }
}
