using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Data that is the same for all players of the server, such as prices. It is loaded after each sign-in.</summary>
public sealed class SharedServerData<T>(Action<Action<ResponseData<T>>> ask) where T : ModelTO, new()
{
    /// <summary>The data; an empty record until it has been loaded.</summary>
    public T data { get; set; } = new();

    /// <summary>Loads the data. The callback receives whether this was successful. If it wasn't, the previous data stays.</summary>
    public void Fetch(Action<bool>? callback = null) => ask(response =>
    {
        var hasTable = !response.WithError() && response.data != null;
        if (hasTable) data = response.data!;
        callback?.Invoke(hasTable);
    });
}
