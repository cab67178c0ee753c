using System.Net;
using KX.Engine;
using Stage.Texts;

namespace VL2.Online;

/// <summary>The addresses by which others in the network reach this machine.</summary>
internal static class NetworkAddresses
{
    /// <summary>What others have to write to reach the server on this machine.</summary>
    public static string Describe(IOwnServer server)
    {
        var port = server.Find() is { IsCompletedSuccessfully: true, Result: var address } ? address.Port : 0;
        return string.Join(Localization.Get("Server|Or"), OwnAddresses.Find().Select(address => new IPEndPoint(address, port)));
    }
}
