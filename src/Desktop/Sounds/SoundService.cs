using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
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

/// <summary>
/// The sound library of Linux writes a page of messages to the console when there is no sound device. We say that
/// ourselves, in one line.
/// </summary>
internal static unsafe class AlsaMessages
{
    public static void Silence()
    {
        if (!NativeLibrary.TryLoad("libasound.so.2", out var library)) return;
        if (!NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
