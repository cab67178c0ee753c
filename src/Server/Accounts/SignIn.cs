using System.Security.Cryptography;
using Server.People;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Gives whoever can prove who they are a token, by which the server knows them from then on.</summary>
public static class SignIn
{
    [Endpoint("v/profile/auth")]
    public static async Task<AuthResponseTO> Authorize(GameServer server, Visitor visitor, AuthTO request)
    {
        if (request.authType != (byte)AuthTO.AuthType.GUEST) throw new Refusal(ErrorCode.WRONG_AUTH, "This server knows only guests");
        if (request.guid is not { Length: >= 22 and <= 200 } secret)
            throw new Refusal(ErrorCode.WRONG_AUTH, "A guest needs a secret of at least 128 bits");
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
        var (id, isNew) = await server.people.Admit(Key.OfGuest(secret), Key.OfToken(token));
        return new AuthResponseTO { userId = id, token = token, isNew = isNew, httpHost = visitor.server };
    }
}
