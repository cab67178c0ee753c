using System.Text;
using Microsoft.AspNetCore.Http;
using Server.People;

namespace Server.Web;

/// <summary>Takes what games tell of themselves. Only who has signed in can send something, and only where it's wanted.</summary>
internal sealed class StatisticsReader(Task<GameServer> server)
{
    public async Task Answer(HttpContext context) => context.Response.StatusCode = await Take(context.Request);

    private async Task<int> Take(HttpRequest request)
    {
        var heart = await server;
        if (heart.owner.statistics is not { } book || request.Path != "/") return StatusCodes.Status404NotFound;
        if (await heart.people.Find(Key.OfToken(request.Headers["Tracora-Access-Token"])) is not { } person) return StatusCodes.Status401Unauthorized;
        try
        {
            using var reader = new StreamReader(request.Body, Encoding.ASCII);
            book.Add(person, await reader.ReadToEndAsync(), heart.clock.Now());
            return StatusCodes.Status200OK;
        }
        catch (BadHttpRequestException error)
        {
            return error.StatusCode; // more than a call may have
        }
        catch (IOException error)
        {
            heart.faults.Write("What a game tells can't be taken down", error);
            return StatusCodes.Status503ServiceUnavailable;
        }
    }
}
