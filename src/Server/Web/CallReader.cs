using System.Globalization;
using System.IO.Compression;
using System.Net;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using KX.Engine;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Net.Http.Headers;
using Server.Endpoints;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Web;

/// <summary>
/// Reads and answers the calls of the game. Calls from a web page in a browser are refused: they have an "Origin" header, a content type other than
/// JSON, or a foreign host name.
/// </summary>
internal sealed class CallReader(Task<GameServer> server, ServerOptions options, BodyMemoryLimit memoryLimit)
{
    private const string Tag = "E-Tag", Gzip = "gzip";

    /// <summary>The size of an answer's hash in bytes: enough that different answers never have the same hash by chance.</summary>
    private const int TagLength = 16;

    private const int LongestIdempotencyKey = 64;

    /// <summary>About how many characters fit into one packet. Shorter answers don't arrive earlier if they are compressed.</summary>
    private const int LongestPiece = 1400;

    /// <summary>
    /// Longer answers aren't compressed, since most of them contain a map or the content of the server's owner, and both are compressed already.
    /// </summary>
    private const int LongestPacked = 256 * 1024;

    /// <summary>
    /// How many characters of an answer are written at a time. If the caller reads slowly, the next part has to wait. All characters are ASCII, so
    /// none is cut in two.
    /// </summary>
    private const int LongestPart = 16 * 1024;

    /// <summary>How many characters of an answer can wait in buffers for a slow caller.</summary>
    private const int LongestUnread = 64 * 1024 + LongestPart + WebServer.SendBufferSize;

    private readonly UnknownHostLog unknownHostLog = new();

    public async Task Answer(HttpContext context)
    {
        var status = Check(context.Request);
        context.Response.StatusCode = status;
        if (status == StatusCodes.Status421MisdirectedRequest && options is { isOpen: true, isHome: false }
            && EndpointTable.Find(context.Request.Path.Value!) != null)
            unknownHostLog.Add(context.Request.Host.Host);
        if (status != StatusCodes.Status200OK) return;
        if (ClientAddress.IsUnknownWebServer(context, options))
            (await server).errorLog.Warn("All players seem to come from one address. If it belongs to your web server, add it with --web-server",
                $"{ClientAddress.GetNetwork(context.Connection.RemoteIpAddress!)}");

        var header = ReadHeader(context);
        var address = header.callOrigin.address;
        var answer = await (await server).calls.Answer(header, maxLength => ReadText(context, address, memoryLimit, maxLength));
        if (EndpointTable.Find(header.path) is { call: { isReadOnly: true, isShortLived: false } } && IsNotModified(context, answer)) return;
        var length = (await server).calls.IsShared(answer) ? int.Min(LongestUnread, answer.Length) : answer.Length;
        using var reservation = memoryLimit.TryReserve(address, length, isAnswer: true, context.Abort);
        if (reservation != null) await Write(context.Response, answer, IsPacked(answer, address, context.Request));
        else context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
    }

    /// <returns>The status of the answer: 200 if the call is accepted, otherwise that of an error.</returns>
    private int Check(HttpRequest request)
    {
        if (request.Method != HttpMethods.Post) return StatusCodes.Status405MethodNotAllowed;
        if (!IsAllowedHost(request.Host)) return StatusCodes.Status421MisdirectedRequest;
        if (request.Headers.ContainsKey(HeaderNames.Origin)) return StatusCodes.Status403Forbidden;
        if (!MediaTypeHeaderValue.TryParse(request.ContentType, out var type) || type.MediaType != "application/json")
            return StatusCodes.Status415UnsupportedMediaType;
        return request.Headers["Press"].ToString().Length > LongestIdempotencyKey ? StatusCodes.Status400BadRequest : StatusCodes.Status200OK;
    }

    /// <summary>Adds a hash to the answer. A client that already has an answer with this hash doesn't get it again.</summary>
    private static bool IsNotModified(HttpContext context, string answer)
    {
        var tag = Convert.ToHexStringLower(SHA256.HashData(MemoryMarshal.AsBytes(answer.AsSpan())).AsSpan(0, TagLength));
        context.Response.Headers[Tag] = tag;
        if (context.Request.Headers[Tag] != tag) return false;
        context.Response.StatusCode = StatusCodes.Status304NotModified;
        return true;
    }

    /// <summary>Reads the text of a request.</summary>
    /// <param name="maxLength">The maximum length in bytes.</param>
    /// <exception cref="RefusedException">The text is too long or incomplete, or <paramref name="memoryLimit"/> has no room for it.</exception>
    public static async Task<string> ReadText(HttpContext context, string address, BodyMemoryLimit memoryLimit, int maxLength)
    {
        if (context.Request.ContentLength > maxLength) throw CallDispatcher.TooLong(maxLength);
        using var reservation = memoryLimit.TryReserve(address, context.Request.ContentLength ?? maxLength, isAnswer: false, context.Abort)
            ?? throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Too much data from this address is being processed");
        context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = maxLength;
        using var reader = new StreamReader(context.Request.Body);
        try
        {
            return await reader.ReadToEndAsync();
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            throw new RefusedException(ErrorCode.BAD_REQUEST, $"The call is incomplete: {error.Message}");
        }
    }

    /// <summary>
    /// Whether an answer is compressed, which helps players with a slow connection. For callers on this machine it would only cost time, and older
    /// clients can't decompress answers.
    /// </summary>
    private static bool IsPacked(string answer, string address, HttpRequest request) => answer.Length is >= LongestPiece and <= LongestPacked
        && !IPAddress.IsLoopback(IPAddress.Parse(address)) && request.Headers.AcceptEncoding.ToString().Contains(Gzip);

    /// <summary>Writes an answer with its length, so that a web server in between notices if a part is missing.</summary>
    private static async Task Write(HttpResponse response, string answer, bool isPacked)
    {
        response.ContentType = "application/json; charset=utf-8";
        if (isPacked)
        {
            var packed = Pack(answer);
            response.Headers.ContentEncoding = Gzip;
            response.ContentLength = packed.Length;
            await response.BodyWriter.WriteAsync(packed);
            return;
        }
        response.ContentLength = Encoding.UTF8.GetByteCount(answer);
        for (var start = 0; start < answer.Length; start += LongestPart)
        {
            Encoding.UTF8.GetBytes(answer.AsSpan(start, int.Min(LongestPart, answer.Length - start)), response.BodyWriter);
            await response.BodyWriter.FlushAsync();
        }
    }

    private static byte[] Pack(string answer)
    {
        var packed = new MemoryStream();
        using (var packer = new GZipStream(packed, CompressionLevel.Fastest)) packer.Write(Encoding.UTF8.GetBytes(answer));
        return packed.ToArray();
    }

    private CallHeader ReadHeader(HttpContext context)
    {
        var request = context.Request;
        var origin = ClientAddress.Find(context, options);
        var callOrigin = options.address is { } address && !IsNeighbour(request, origin, address)
            ? new CallOrigin(origin, address.ToString().TrimEnd('/'), options.port)
            : new CallOrigin(origin, $"http://{request.Host}", request.Host.Port ?? options.port);
        _ = int.TryParse(request.Headers["Known"], CultureInfo.InvariantCulture, out var known);
        return new(request.Path.Value!, request.Headers["token"])
        {
            callOrigin = callOrigin with { verifiedAddresses = VerifiedServerAddresses.Find(context, IPAddress.Parse(origin), options.address) },
            idempotencyKey = request.Headers["Press"] is { Count: > 0 } idempotencyKey ? idempotencyKey.ToString() : null,
            knownVersion = known,
            price = request.Headers["Price"],
        };
    }

    /// <summary>
    /// Whether the caller is in the same local network, and has used an address that is only valid there. Such callers are told to keep using this
    /// address, since many routers accept no connections to the public one from inside. Calls over HTTP 1.0 don't count: a web server can have
    /// forwarded them without adding a header.
    /// </summary>
    /// <param name="address">The server's public address.</param>
    private static bool IsNeighbour(HttpRequest request, string origin, Uri address)
        => !request.Headers.ContainsKey("X-Forwarded-For") && !HttpProtocol.IsHttp10(request.Protocol)
        && LanRange.IsPrivate(IPAddress.Parse(origin))
            && new Uri($"http://{request.Host}") is { IsLoopback: false } uri && uri.Host != address.Host && VerifiedServerAddresses.IsLocal(uri);

    /// <summary>
    /// Whether calls to this host name are accepted. Together with its port it must form a valid URL, since some answers contain it.
    /// </summary>
    private bool IsAllowedHost(HostString host)
    {
        if (!Uri.TryCreate($"http://{host}", UriKind.Absolute, out _)) return false;
        if (host.Host is "localhost" or "127.0.0.1" or "[::1]" || host.Host == options.address?.Host) return true;
        return options.isOpen && (IPAddress.TryParse(host.Host, out _) || LanAddresses.IsThisMachine(host.Host));
    }
}
