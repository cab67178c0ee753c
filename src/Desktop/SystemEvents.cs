using KX.Engine;
using SDL;

namespace Desktop;

/// <summary>Notifies the game of events of its window and the machine.</summary>
internal static class SystemEvents
{
    public static void Notify(SDL_EventType type)
    {
        if (type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED) Application.ChangeFocus(true);
        else if (type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST) Application.ChangeFocus(false);
        else if (type is SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WILL_ENTER_BACKGROUND) Application.Pause(true);
        else if (type is SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND) Application.Pause(false);
        else if (type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN) Screen.isFullScreen = true; // the system has its own button or key for this
        else if (type == SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN) Screen.isFullScreen = false;
        else if (type == SDL_EventType.SDL_EVENT_LOW_MEMORY) Application.WarnOfLowMemory();
    }
}
