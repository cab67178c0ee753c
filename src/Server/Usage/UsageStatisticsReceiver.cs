using KX.Engine;
using Microsoft.AspNetCore.Http;
using Server.People;
using Server.Web;
using VL2.ServerApi;

namespace Server.Usage;

/// <summary>
/// Receives the usage statistics of clients. Only players who have signed in can send them, and only if the server's owner wants them.
/// </summary>
internal sealed class UsageStatisticsReceiver(Task<GameServer> server, ServerOptions options, BodyMemoryLimit memoryLimit)
{
    /// <summary>The maximum size of one request, in bytes.</summary>
    private const int MaxRequestBytes = 512 * 1024;

    public async Task Answer(HttpContext context) => context.Response.StatusCode = await Take(context);

    private async Task<int> Take(HttpContext context)
    {
        var request = context.Request;
        var heart = await server;
        if (heart.owner.statistics is not { } log || request.Path != "/") return StatusCodes.Status404NotFound;
        if (await heart.players.Find(Key.OfToken(request.Headers["Tracora-Access-Token"])) is not { } person)
            return StatusCodes.Status401Unauthorized;
        try
        {
            log.Add(person, await CallReader.ReadText(context, ClientAddress.Find(context, options), memoryLimit, MaxRequestBytes),
                heart.clock.GetUnixTime());
            return StatusCodes.Status200OK;
        }
        catch (RefusedException error)
        {
            return error.code == ErrorCode.NOT_AVAILABLE ? StatusCodes.Status503ServiceUnavailable : StatusCodes.Status400BadRequest;
        }
        catch (IOException error)
        {
            heart.errorLog.Write("Usage statistics from a client can't be saved", error);
            return StatusCodes.Status503ServiceUnavailable;
        }
    }
}
