using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Data that is the same for all players of the server, such as prices. It is loaded at the start. A later response replaces all of it.
/// </summary>
public sealed class ServerTable<T>(Action<Action<ResponseData<T>>> ask) where T : ModelTO, new()
{
    /// <summary>The data; an empty record until the server has answered for the first time.</summary>
    public T data { get; set; } = new();

    /// <summary>Loads the data again. The callback receives whether this was successful. After a failure, the previous data stays.</summary>
    public void Fetch(Action<bool>? callback = null) => ask(answer =>
    {
        var hasTable = !answer.WithError() && answer.data != null;
        if (hasTable) data = answer.data!;
        callback?.Invoke(hasTable);
    });
}
