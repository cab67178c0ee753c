using VL2.ServerApi;

namespace Server.Store;

/// <summary>The last lines of all conversations that outlast the server.</summary>
/// <param name="file">":memory:" for one that ends with the server.</param>
public sealed class ChatLines(string file) : IDisposable
{
    /// <summary>So many of each conversation.</summary>
    internal const int Kept = 100;

    private readonly RenewedFile<ChatFile> lines = new(file, isNew => new(file, isNew));

    /// <inheritdoc cref="ChatFile.Add"/>
    public bool Add(ChatMsg line) => lines.Use(file => file.Add(line, Kept));

    /// <summary>The newest first.</summary>
    public ChatMsg[] ReadLast(string room, int most) => lines.Use(file => file.ReadLast(room, most));

    /// <summary>The person has left.</summary>
    public void Forget(long person) => lines.Do(file => file.Forget(person));

    public void Dispose() => lines.Dispose();
}
