using Server.Web;
using VL2.Online;
using VL2.ServerApi;

namespace Desktop;

/// <summary>The bundled game server. It starts on first use.</summary>
internal sealed class LazyEmbeddedServer(string folder) : IEmbeddedServer, IDisposable
{
    private readonly Lazy<EmbeddedServer> server = new(() => new(folder));

    public bool isOpen
    {
        get => server.Value.isOpen;
        set => server.Value.isOpen = value;
    }

    public bool usesOtherPort => server.IsValueCreated && server.Value.port is { IsCompletedSuccessfully: true, Result: not Constants.DefaultPort };

    /// <summary>Returns the address of the server. Another copy of the game may have started it.</summary>
    public async Task<Uri> Find() => new($"http://127.0.0.1:{await server.Value.port}");

    public Task<OnlinePlayer[]> FindOtherPlayers(long person) => Task.Run(() => server.IsValueCreated ? server.Value.FindOtherPlayers(person) : []);

    public void Dispose()
    {
        if (server.IsValueCreated) server.Value.Dispose();
    }
}
