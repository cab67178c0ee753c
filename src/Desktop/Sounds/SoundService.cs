using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The part of the system that plays and hears. The library lets go of it when all have left who have entered.</summary>
public static class SoundService
{
    /// <summary>For so long whoever leaves waits until their devices are closed. As a rule that takes a twentieth of a second.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(0.5);

    /// <summary>Those who have left, and whose devices still close: a service that hangs holds on to them until it goes on.</summary>
    private static readonly List<Task> leaving = [];

    /// <returns>Whether it is there.</returns>
    public static bool Enter()
    {
        AlsaMessages.Silence();
        return LetGo() && !PulseAudio.lacksDevice && SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <param name="closeDevices">Closes what was open, on another thread.</param>
    public static void Leave(Action closeDevices)
    {
        var closing = Task.Run(closeDevices);
        leaving.Add(closing);
        closing.Wait(patience);
        LetGo();
    }

    /// <returns>Whether nobody's devices are held any more. Until then whoever ends the library would wait for them, too.</returns>
    public static bool LetGo()
    {
        for (var left = leaving.RemoveAll(closing => closing.IsCompleted); left > 0; left--) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return leaving.Count == 0;
    }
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
