using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Opens SDL's audio system for sounds and voice chat, and closes it when neither uses it any more.</summary>
public static class AudioInitializer
{
    /// <summary>How long to wait for devices to close, which normally takes a twentieth of a second.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(0.5);

    /// <summary>The tasks that are still closing devices. While the sound service hangs, they don't end.</summary>
    private static readonly List<Task> leaving = [];

    /// <returns>Whether audio is available.</returns>
    public static bool Enter()
    {
        AlsaMessages.Silence();
        return Release() && !PulseAudioCheck.lacksDevice && SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <param name="closeDevices">Closes the devices of the caller. Called on another thread.</param>
    public static void Leave(Action closeDevices)
    {
        var closing = Task.Run(closeDevices);
        leaving.Add(closing);
        closing.Wait(timeout);
        Release();
    }

    /// <returns>False while a device is still being closed. Closing the audio system would block then.</returns>
    public static bool Release()
    {
        for (var left = leaving.RemoveAll(closing => closing.IsCompleted); left > 0; left--) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return leaving.Count == 0;
    }
}

/// <summary>
/// Silences ALSA, which writes a page of messages to the console when there is no sound device. We log that ourselves, in one line.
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
