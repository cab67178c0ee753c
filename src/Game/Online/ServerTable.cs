using VL2.ServerApi;

namespace VL2.Online;

/// <summary>A table that the server keeps for everybody, such as prices. It comes at the start, and is always replaced as a whole.</summary>
public sealed class ServerTable<T>(Action<Action<ResponseData<T>>> ask) where T : ModelTO, new()
{
    /// <summary>The table; an empty record until the server has answered for the first time.</summary>
    public T data { get; set; } = new();

    /// <summary>Asks the server anew. The caller hears whether it has answered. If it hasn't, the last table stays.</summary>
    public void Fetch(Action<bool>? callback = null) => ask(answer =>
    {
        var hasTable = !answer.WithError() && answer.data != null;
        if (hasTable) data = answer.data!;
        callback?.Invoke(hasTable);
    });
}
