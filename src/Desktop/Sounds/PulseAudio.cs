using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Asks PulseAudio whether it has any device. Where it has none, our sound library would copy the name of the one that isn't there, and that ends the
/// program.
/// </summary>
internal static unsafe partial class PulseAudio
{
    private const string Library = "libpulse.so.0";

    /// <summary>Whether it lacks one, once it has said so.</summary>
    private static bool? answer;

    /// <summary>Whether the service runs, but has no device to play on.</summary>
    public static bool lacksDevice
    {
        get
        {
            if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _)) return false;
            var loop = pa_mainloop_new();
            var context = pa_context_new(pa_mainloop_get_api(loop), "Velmora");
            var lacks = Connect(loop, context) && AskForNone(loop, context);
            pa_context_disconnect(context);
            pa_context_unref(context);
            pa_mainloop_free(loop);
            return lacks;
        }
    }

    private enum State { Unconnected, Connecting, Authorizing, SettingName, Ready, Failed, Terminated }

    private static bool Connect(nint loop, nint context)
    {
        if (pa_context_connect(context, null, flags: 0, null) < 0) return false;
        while (pa_context_get_state(context) < State.Ready)
            if (pa_mainloop_iterate(loop, block: 1, null) < 0) return false;
        return pa_context_get_state(context) == State.Ready;
    }

    private static bool AskForNone(nint loop, nint context)
    {
        answer = null;
        var question = pa_context_get_server_info(context, &Hear, 0);
        if (question == 0) return false;
        pa_operation_unref(question);
        while (answer == null)
            if (pa_mainloop_iterate(loop, block: 1, null) < 0 || pa_context_get_state(context) != State.Ready) return false;
        return answer.Value;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(nint context, ServerInfo* server, nint data)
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
        nint context, delegate* unmanaged[Cdecl]<nint, ServerInfo*, nint, void> callback, nint data);

    [LibraryImport(Library)]
    private static partial void pa_operation_unref(nint operation);

    [LibraryImport(Library)]
    private static partial void pa_context_disconnect(nint context);

    [LibraryImport(Library)]
    private static partial void pa_context_unref(nint context);

    /// <summary>The beginning of what it tells of itself.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct ServerInfo
    {
        public nint user, host, version, name;
        public int format, rate, channels;
        public nint defaultSink, defaultSource;
    }
}
