using KX;
using KX.Engine;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>Passes messages from the server to any number of listeners, in the order in which they were added.</summary>
public abstract class MessageDispatcher
{
    private readonly EventsAction<string, Message> listeners = new(error => Log.Error("A listener for server messages failed", error));

    // Whether a message that can't be read has been logged. Only the first one is.
    private bool hasWarned;

    /// <param name="name">One of <see cref="MessageName"/>.</param>
    /// <returns>Dispose it to stop listening.</returns>
    public IDisposable Subscribe(string name, Action<Message> listener)
    {
        listeners.Register(name, listener);
        return new Subscription(() => listeners.Unregister(name, listener));
    }

    /// <inheritdoc cref="Subscribe(string, Action{Message})"/>
    public IDisposable Subscribe(string name, Action listener) => Subscribe(name, (Message _) => listener());

    /// <inheritdoc cref="Subscribe(string, Action{Message})"/>
    public IDisposable Subscribe<T>(string name, Action<T> listener) where T : class => Subscribe(name, (Message message) =>
    {
        if (JSON.DeserializeUntrusted<T>(message.msg) is { } record) listener(record);
        else IgnoreUnknown(message);
    });

    internal void Dispatch(Message message) => listeners.Call(message, message.func);

    protected void IgnoreUnknown(Message message)
    {
        if (!hasWarned) Log.Warning($"Ignored a message of the server that this version of the game doesn't know: {message.func}");
        hasWarned = true;
    }

    private sealed class Subscription(Action end) : IDisposable
    {
        public void Dispose() => end();
    }
}
