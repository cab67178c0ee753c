using System.Security.Cryptography;
using Server.People;
using VL2;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Gives whoever can prove who they are a token, by which the server knows them from then on.</summary>
public static class SignIn
{
    private const int LongestText = 200;

    public static async Task<AuthResponseTO> Authorize(GameServer server, Visitor visitor, AuthTO request)
    {
        if (request.api != Constants.API_LEVEL) throw new Refusal(ErrorCode.NEED_CLIENT_UPGRADE, $"{ProductInfo.VERSION}");
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
        var admission = (AuthTO.AuthType)request.authType switch
        {
            AuthTO.AuthType.GUEST when !server.wantsAccounts => await AdmitGuest(server, request, Key.OfToken(token)),
            AuthTO.AuthType.EMAIL when server.wantsAccounts => await AdmitMember(server, visitor, request, Key.OfToken(token)),
            _ when server.wantsAccounts => throw new Refusal(ErrorCode.WRONG_AUTH, "This server wants a name and a password"),
            _ => throw new Refusal(ErrorCode.WRONG_AUTH, "This server knows only guests"),
        };
        return new AuthResponseTO
        {
            userId = admission.id,
            token = token,
            isNew = admission.isNew,
            restoredFrom = admission.restoredFrom,
            httpHost = visitor.server,
        };
    }

    /// <summary>The game makes a secret at its first start. Whoever has it is that guest.</summary>
    private static Task<Admission> AdmitGuest(GameServer server, AuthTO request, string token)
        => request.guid is { Length: >= 22 and <= LongestText } secret
            ? server.people.Admit(Key.OfGuest(secret), token)
            : throw new Refusal(ErrorCode.WRONG_AUTH, "A guest needs a secret of at least 128 bits");

    /// <summary>A name that nobody has yet is given to who asks for it, with their password.</summary>
    private static async Task<Admission> AdmitMember(GameServer server, Visitor visitor, AuthTO request, string token)
    {
        if (request is not { email: { Length: > 0 and <= LongestText } name, password: { Length: > 0 and <= LongestText } text })
            throw new Refusal(ErrorCode.WRONG_AUTH, "A name and a password are needed");
        var key = Key.OfAccount(name);
        server.tries.Take(visitor.address);
        server.tries.Take(key);
        var admission = await server.people.Admit(key, token, person =>
        {
            person.password ??= Password.Of(text);
            if (!person.password.Matches(text)) throw new Refusal(ErrorCode.WRONG_AUTH, "The password is wrong", "WrongPassword");
        });
        server.tries.GiveBack(visitor.address);
        server.tries.GiveBack(key);
        return admission;
    }
}
