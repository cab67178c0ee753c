using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The part of the system that plays and hears. The library lets go of it when all have left who have entered.</summary>
internal static class SoundService
{
    /// <returns>Whether it is there.</returns>
    public static bool Enter()
    {
        AlsaMessages.Silence();
        return !PulseAudio.lacksDevice && SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    public static void Leave() => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
}
