using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Lets the game end in good order when the terminal or the system asks for that, as by the window's own button.</summary>
internal sealed class EndSignals(Action close) : IDisposable
{
    private readonly PosixSignalRegistration[] registrations = Array.ConvertAll([PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP],
        signal => PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            close();
        }));

    public void Dispose()
    {
        foreach (var registration in registrations) registration.Dispose();
    }
}
