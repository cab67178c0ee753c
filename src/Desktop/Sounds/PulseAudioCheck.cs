using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Checks whether PulseAudio responds and has default devices for output and input. If not, opening a device with SDL would crash or block the game.
/// </summary>
internal static unsafe partial class PulseAudioCheck
{
    /// <summary>
    /// The number of samples that PulseAudio gets at a time. With SDL's usual 1024, there would be dropouts while the processor is busy.
    /// </summary>
    public const string Samples = "1536";

    private const string Library = "libpulse.so.0";

    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(1);

    /// <summary>Whether the default device for output or input is missing; null until PulseAudio has answered.</summary>
    private static bool? answer;

    /// <summary>Whether PulseAudio hangs, or has no default device for output or input.</summary>
    public static bool lacksDevice
    {
        get
        {
            if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _)) return false;
            var loop = pa_mainloop_new();
            var context = pa_context_new(pa_mainloop_get_api(loop), "Velmora");
            var lacks = pa_context_connect(context, null, flags: 0, null) >= 0 && Listen(loop, context);
            pa_context_disconnect(context);
            pa_context_unref(context);
            pa_mainloop_free(loop);
            return lacks;
        }
    }

    private enum State { Unconnected, Connecting, Authorizing, SettingName, Ready, Failed, Terminated }

    /// <returns>True if a default device is missing, or PulseAudio doesn't answer in time.</returns>
    private static bool Listen(nint loop, nint context)
    {
        answer = null;
        var isAsked = false;
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < timeout;)
        {
            var state = pa_context_get_state(context);
            if (state == State.Ready && !isAsked) isAsked = Ask(context);
            var heard = pa_mainloop_iterate(loop, block: 0, null);
            if (answer is { } lacks) return lacks;
            if (state > State.Ready || heard < 0) return false;
            if (heard == 0) Thread.Sleep(1);
        }
        return true;
    }

    private static bool Ask(nint context)
    {
        var question = pa_context_get_server_info(context, &OnServerInfo, 0);
        if (question != 0) pa_operation_unref(question);
        return question != 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnServerInfo(nint context, PulseServerInfo* server, nint data)
        => answer = server != null && (server->defaultSink == 0 || server->defaultSource == 0);

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_new();

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_get_api(nint loop);

    [LibraryImport(Library)]
    private static partial int pa_mainloop_iterate(nint loop, int block, int* result);

    [LibraryImport(Library)]
    private static partial void pa_mainloop_free(nint loop);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_context_new(nint api, string name);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int pa_context_connect(nint context, string? server, int flags, void* spawning);

    [LibraryImport(Library)]
    private static partial State pa_context_get_state(nint context);

    [LibraryImport(Library)]
    private static partial nint pa_context_get_server_info(
        nint context, delegate* unmanaged[Cdecl]<nint, PulseServerInfo*, nint, void> callback, nint data);

    [LibraryImport(Library)]
    private static partial void pa_operation_unref(nint operation);

    [LibraryImport(Library)]
    private static partial void pa_context_disconnect(nint context);

    [LibraryImport(Library)]
    private static partial void pa_context_unref(nint context);

    /// <summary>The first fields of PulseAudio's pa_server_info.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct PulseServerInfo
    {
        public nint user, host, version, name;
        public int format, rate, channels;
        public nint defaultSink, defaultSource;
    }
}
