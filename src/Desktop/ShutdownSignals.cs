using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Closes the game properly when the terminal or the system sends a signal to end it.</summary>
internal sealed class ShutdownSignals(Action close) : IDisposable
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
