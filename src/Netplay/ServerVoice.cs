using KX.Engine;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>Lets anybody hear what the server says about something: any number of listeners, in the order in which they have come.</summary>
public abstract class ServerVoice
{
    private readonly Dictionary<string, List<Listener>> all = [];

    // Once is enough in the log.
    private bool isConfusionTold;

    /// <param name="name">One of <see cref="MessageName"/>.</param>
    /// <returns>Whoever listens only for a time disposes it, and hears nothing more.</returns>
    public IDisposable Hear(string name, Action<Message> listener)
    {
        if (!all.TryGetValue(name, out var listeners)) all.Add(name, listeners = []);
        return new Listener(listeners, listener);
    }

    /// <inheritdoc cref="Hear(string, Action{Message})"/>
    public IDisposable Hear(string name, Action listener) => Hear(name, (Message _) => listener());

    /// <inheritdoc cref="Hear(string, Action{Message})"/>
    public IDisposable Hear<T>(string name, Action<T> listener) where T : class => Hear(name, (Message message) =>
    {
        if (JSON.Deserialize<T>(message.msg) is { } record) listener(record);
        else PassOver(message);
    });

    /// <summary>Any of them can end itself or others meanwhile.</summary>
    internal void Tell(Message message)
    {
        if (!all.TryGetValue(message.func, out var listeners)) return;
        foreach (var listener in listeners.ToArray())
            if (listeners.Contains(listener)) listener.hear(message);
    }

    protected void PassOver(Message message)
    {
        if (!isConfusionTold) Log.Warning($"The server says what this game doesn't understand: {message.func}");
        isConfusionTold = true;
    }

    private sealed class Listener : IDisposable
    {
        private readonly List<Listener> others;
        public readonly Action<Message> hear;

        public Listener(List<Listener> others, Action<Message> hear)
        {
            (this.others, this.hear) = (others, hear);
            others.Add(this);
        }

        public void Dispose() => others.Remove(this);
    }
}
