using VL2.ServerApi;

namespace Server.Store;

/// <param name="file">":memory:" for one that ends with the server.</param>
/// <param name="mostBytes">Enough for some million lines, as people write them. New accounts cost nothing, and can have many friends.</param>
internal sealed class ChatLines(string file, long mostBytes = 500_000_000) : IChatLines, IDisposable
{
    private readonly RenewedFile<ChatFile> lines = new(file, isNew => new(file, isNew));

    public bool Add(ChatMsg line) => lines.Use(file => file.Add(line, IChatLines.Kept, mostBytes));

    public ChatMsg[] ReadLast(string room, int most) => lines.Use(file => file.ReadLast(room, most));

    public void Forget(long person) => lines.Do(file => file.Forget(person));

    public void Dispose() => lines.Dispose();
}
