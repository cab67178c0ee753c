using System.Net;
using System.Security.Cryptography;
using KX.Engine;
using Server.People;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Signs players in: checks who they are and returns a token for their further calls.</summary>
public static class SignIn
{
    private const int LongestText = 200;

    public static async Task<AuthResponseTO> Authorize(GameServer server, CallOrigin callOrigin, AuthTO request)
    {
        if (request.api != Constants.API_LEVEL)
            throw new RefusedException(ErrorCode.NEED_CLIENT_UPGRADE, $"{ProductInfo.Release}") { details = server.rulebook.gamePage };
        server.maintenance.CheckOpen();
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
        var signInResult = (AuthTO.AuthType)request.authType switch
        {
            AuthTO.AuthType.GUEST when !server.owner.wantsAccounts => await AdmitGuest(server, callOrigin, request, Key.OfToken(token)),
            AuthTO.AuthType.EMAIL when server.owner.wantsAccounts => await AdmitMember(server, callOrigin, request, Key.OfToken(token)),
            _ when server.owner.wantsAccounts => throw new RefusedException(ErrorCode.WRONG_AUTH, "This server needs a name and a password"),
            _ => throw new RefusedException(ErrorCode.WRONG_AUTH, "This server only has guest accounts, without passwords"),
        };
        return new AuthResponseTO
        {
            userId = signInResult.id,
            token = token,
            isNew = signInResult.isNew,
            httpHost = callOrigin.server,
        };
    }

    /// <summary>Makes a token invalid when its player logs out. The player's other machines stay signed in.</summary>
    public static async Task<ModelTO> LogOut(GameServer server, CallOrigin _, TokenTO request)
    {
        var token = Key.OfToken(request.token);
        if (await server.players.Find(token) is { } owner)
            await server.players.Change(owner, null, person =>
            {
                person.keys.Remove(token);
                return Task.FromResult("");
            });
        return new();
    }

    /// <summary>Signs in a guest, who is identified by a secret that the client keeps.</summary>
    private static async Task<SignInResult> AdmitGuest(GameServer server, CallOrigin callOrigin, AuthTO request, string token)
    {
        var key = Key.OfGuest(CheckSecret(request.guid));
        // endless new guests would fill the disk, but a player at this machine could do that in any case
        if (!IsOnSameMachine(callOrigin) && await server.players.Find(key) == null) server.guard.passwordAttempts.CountNewAccount(callOrigin.address);
        return await server.players.SignIn(key, token, person =>
        {
            person.ways ??= person.keys.Count(Key.IsGuest) > 1 ? [AccountProof.AnyWay] : []; // the player's other machines may use unknown addresses
            if (callOrigin.verifiedAddresses.Contains(request.address)) Key.AddLatest(person.ways, request.address!, _ => true);
            if (person.movedAt == 0) return;
            if (!request.comesBack)
                throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player has moved to another machine",
                    person.hasArrived ? ErrorKey.Moved : ErrorKey.Fetched);
            server.guard.codes.End(person.id); // otherwise the other machine could still fetch the player with an earlier code
            (person.movedAt, person.hasArrived) = (0, false);
        });
    }

    internal static string CheckSecret(string? secret) => secret is { Length: >= 22 and <= LongestText }
        ? secret : throw new RefusedException(ErrorCode.WRONG_AUTH, "A guest needs a secret of at least 128 bits");

    /// <summary>Whether the client runs on the same machine as the server.</summary>
    internal static bool IsOnSameMachine(CallOrigin callOrigin)
        => !IPAddress.TryParse(callOrigin.address, out var place) || IPAddress.IsLoopback(place);

    /// <summary>Signs in a player by name and password, or creates a new account.</summary>
    private static async Task<SignInResult> AdmitMember(GameServer server, CallOrigin callOrigin, AuthTO request, string token)
    {
        if (!IsComplete(request)) throw new RefusedException(ErrorCode.WRONG_AUTH, "The name or the password is missing");
        using var heldLock = await server.guard.addresses.Enter(callOrigin.address);
        var account = Key.OfAccount(request.email!);
        var giveBack = await server.guard.passwordAttempts.Take(account, callOrigin.address);
        // each of the two passwords is an attempt
        if (request.newPassword != null) giveBack += await server.guard.passwordAttempts.Take(account, callOrigin.address);
        // the password is checked outside the player's own queue, so that attempts don't delay the player's calls
        var owner = await server.players.Find(account) is { } id ? await server.players.Read(id) : null;
        var known = owner?.password;
        var hasWord = owner != null && server.owner.passwordResets.Opens(owner, request.word);
        if (known == null) await SignUp.Check(server, callOrigin, request, giveBack);
        var password = await (await server.guard.FindQueue(account, callOrigin.address)).Do(() => ChoosePassword(known, request, hasWord));
        var signInResult = await server.players.SignIn(account, token, person =>
        {
            if (!Password.AreSame(person.password, known))
                throw new RefusedException(ErrorCode.WRONG_AUTH, "The password was changed at the same time", ErrorKey.WrongPassword);
            if (hasWord) server.owner.passwordResets.Use(person, request.word!);
            if (known != null && request.newPassword != null) EndSessions(server, person);
            person.password = password;
            Key.AddLatest(person.keys, Key.OfAddress(account, callOrigin.address), Key.IsAddress);
        });
        giveBack();
        return signInResult;
    }

    /// <summary>Whether the request has a name, and a password or a one-time word. A word also needs a new password.</summary>
    private static bool IsComplete(AuthTO request)
    {
        if (request.email is not { Length: > 0 and <= LongestText } || request.newPassword?.Length > LongestText) return false;
        if (request.word != null) return request.word is { Length: > 0 and <= LongestText } && request.newPassword != null;
        return request.password is { Length: > 0 and <= LongestText };
    }

    /// <summary>
    /// Checks the password and returns the one to store. A request whose new password is already the current one is accepted, since clients repeat a
    /// password change if the answer was lost.
    /// </summary>
    /// <param name="known">The current password; null for an unused name.</param>
    /// <param name="hasWord">Whether a one-time word is valid, so that the old password isn't needed.</param>
    private static Password ChoosePassword(Password? known, AuthTO request, bool hasWord)
    {
        if (known == null) return CreatePassword(request, request.newPassword ?? request.password!);
        var next = request.newPassword == null ? known : CreatePassword(request, request.newPassword);
        if (hasWord || (request.newPassword != null && known.Matches(request.newPassword))) return next;
        if (request.word != null) throw PasswordResets.Wrong();
        known.Check(request.password);
        return next;
    }

    /// <summary>Ends all sessions when the password changes, since one of them may be a thief's.</summary>
    private static void EndSessions(GameServer server, Person person)
    {
        person.keys.RemoveAll(Key.IsToken);
        server.matches.Disconnect(person.id);
    }

    private static Password CreatePassword(AuthTO request, string text)
        => request.isPasswordShort || text.Length < Constants.MinPasswordLength
            ? throw new RefusedException(ErrorCode.VALIDATION, $"A password has {Constants.MinPasswordLength} characters or more",
                ErrorKey.PasswordShort)
            : Password.Of(text);
}

/// <summary>
/// Decides what happens at a sign-in with an unused name: it is either a new player, or one who has mistyped or mixed up their name.
/// </summary>
internal static class SignUp
{
    /// <param name="giveBack">Gives back the attempts that were counted as wrong passwords.</param>
    /// <exception cref="RefusedException">This sign-in may not create an account.</exception>
    public static async Task Check(GameServer server, CallOrigin callOrigin, AuthTO request, Action giveBack)
    {
        if (await IsDisplayName(server, request.email!))
            throw new RefusedException(ErrorCode.WRONG_AUTH,
                "This is a player's current name: sign in with the name under which the account was created", ErrorKey.EnterAsBefore);
        if (request.word != null) throw PasswordResets.Wrong();
        if (request.isNewcomer == false)
        {
            server.guard.passwordAttempts.CountUnknownName(callOrigin.address);
            giveBack();
            throw new RefusedException(ErrorCode.WRONG_AUTH, "There is no account with this name", ErrorKey.UnknownName);
        }
        server.guard.passwordAttempts.CountNewAccount(callOrigin.address);
    }

    /// <summary>
    /// Whether this is the display name of a player who signs in by another name. Guests don't count, since they have no sign-in name.
    /// </summary>
    private static async Task<bool> IsDisplayName(GameServer server, string name)
        => await server.players.Find(Key.OfName(name.Trim())) is { } holder && await server.players.Read(holder) is { password: not null };
}
