using Server.Web;

namespace Desktop;

/// <summary>The game server that comes with the game. All who play on this machine share it.</summary>
internal sealed class OwnServer(string folder) : IDisposable
{
    private HomeServer? server;

    /// <summary>Starts it, unless another copy of the game has done so. Called again, it only says again where it is.</summary>
    public async Task<Uri> Find()
    {
        server ??= new HomeServer(folder);
        return new Uri($"http://127.0.0.1:{await server.port}");
    }

    public void Dispose() => server?.Dispose();
}
