using KX.Engine;
using Server.Accounts;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>
/// Lets players continue on another machine. If both machines use the same server, the new one gets access to the account. If each game has a server
/// of its own, the player's data is moved.
/// </summary>
public static class TransferCalls
{
    public static GetPinResponseTO GetCode(CallContext context, CallOrigin callOrigin)
    {
        if (context.server.owner.wantsAccounts)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "On this server players sign in with their name and password", ErrorKey.UsePassword);
        return new() { code = context.server.guard.codes.Make(context.person.id, opensDoor: SignIn.IsOnSameMachine(callOrigin)) };
    }

    public static async Task<ProfileLinkResponseTO> Preview(CallContext context, CallOrigin callOrigin, PrepareConnectByPinRequestTO request)
    {
        if (request.server == null) return await Find(context.server, context.person.id, callOrigin, request.code);
        CheckIsHome(context.server, callOrigin);
        return await TransferClient.Ask(request.server, Calls.Transfers.FindAccount,
            new() { code = request.code, version = $"{ProductInfo.VERSION}", release = ProductInfo.ReleaseNumber });
    }

    /// <summary>Returns the player to whom a code of this server belongs. Called by another server, where the code was entered.</summary>
    public static Task<ProfileLinkResponseTO> FindAccount(GameServer server, CallOrigin callOrigin, PrepareConnectByPinRequestTO request)
    {
        if (!server.owner.isHome)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Players can't move from this server to another one", ErrorKey.StaysOnServer);
        if (request.version != $"{ProductInfo.VERSION}" || request.release < ProductInfo.ReleaseNumber) // an older release would lose some data
            throw new RefusedException(ErrorCode.NEED_CLIENT_UPGRADE, $"{ProductInfo.Release}");
        return Find(server, person: 0, callOrigin, request.code);
    }

    /// <summary>
    /// Completes a move. From then on, the secret in the request signs the player in at the new machine. If the server knows this secret already, the
    /// client has repeated the call, and nothing is left to do.
    /// </summary>
    public static async Task<ModelTO> Complete(GameServer server, CallOrigin callOrigin, CompleteTransferResponseTO request)
    {
        var key = Key.OfGuest(SignIn.CheckSecret(request.guid));
        if (await server.players.Find(key) != null) return new();
        if (request.server != null)
        {
            CheckIsHome(server, callOrigin);
            await Fetch(server, request.server, request.code, key);
            return new();
        }
        var owner = server.guard.codes.Use(request.code, key) ?? throw TooLate();
        await server.players.Change(owner, person => Key.AddLatest(person.keys, key, Key.IsGuest));
        return new();
    }

    /// <summary>
    /// Hands a player over to the server of another machine. The account here becomes inactive, but the player's old machine can activate it again.
    /// </summary>
    public static async Task<AccountExportTO> Take(GameServer server, CallOrigin _, CompleteTransferResponseTO request)
    {
        var owner = server.owner.isHome ? server.guard.codes.FindOwner(request.code) : null;
        var export = new AccountExportTO();
        await server.players.Change(owner ?? throw TooLate(), null, async person =>
        {
            export = await AccountExport.Pack(server.players, server.Begin(person).person);
            person.movedAt = person.clock.now;
            person.keys.RemoveAll(key => Key.IsToken(key) || Key.HoldsName(key));
            return "";
        });
        server.Evict(owner.Value);
        return export;
    }

    /// <summary>Called by the other server when it has saved the player.</summary>
    public static async Task<ModelTO> ImportAccount(GameServer server, CallOrigin _, CompleteTransferResponseTO request)
    {
        var owner = server.guard.codes.FindOwner(request.code) ?? throw TooLate();
        server.guard.codes.End(owner);
        await server.players.Change(owner, person => person.hasArrived = person.movedAt != 0);
        return new();
    }

    /// <summary>Moves a player from another server to this one.</summary>
    /// <param name="key">The key by which the player will be found here.</param>
    private static async Task Fetch(GameServer server, string other, string? code, string key)
    {
        var export = await TransferClient.Ask(other, Calls.Transfers.Take, new() { code = code });
        await server.players.Import(await Unpack(server, export), key);
        try
        {
            await TransferClient.Ask(other, Calls.Transfers.ImportAccount, new() { code = code });
        }
        catch (RefusedException) { } // without the confirmation, the old machine asks the player whether the move has worked
    }

    private static async Task<ProfileLinkResponseTO> Find(GameServer server, long person, CallOrigin callOrigin, string? code)
    {
        var codeAttemptLimit = server.guard.transferAttempts;
        var giveBack
            = codeAttemptLimit.CountLeft(person, callOrigin.address) > 0 ? server.guard.passwordAttempts.CountCodeAttempt(callOrigin.address) : null;
        var found = codeAttemptLimit.Find(person, callOrigin.address, () => server.guard.codes.Find(code ?? ""));
        if (found != null) giveBack?.Invoke();
        if (found?.person == person)
            throw new RefusedException(ErrorCode.VALIDATION, "The code was made for this player: enter it on the other machine", ErrorKey.OwnCode);
        return new()
        {
            profiles = found != null && await server.players.Read(found.person) is { } owner
                ? [new() { userId = owner.id, name = owner.name, exp = owner.experience, rating = owner.GetRating() }] : [],
            ticket = found?.ticket,
            triesLeft = codeAttemptLimit.CountLeft(person, callOrigin.address),
        };
    }

    /// <summary>
    /// Refuses the call unless this server runs inside the caller's own game. Otherwise anybody could bring players from outside to a shared server,
    /// or make it call other servers.
    /// </summary>
    private static void CheckIsHome(GameServer server, CallOrigin callOrigin)
    {
        if (!server.owner.isHome || !SignIn.IsOnSameMachine(callOrigin))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Players can only move to the server inside their own game", ErrorKey.StaysOnServer);
    }

    /// <summary>
    /// Unpacks a player from another server. If they can't play here, this throws before they are stored, so they can continue at their old machine.
    /// </summary>
    private static async Task<Person> Unpack(GameServer server, AccountExportTO export)
    {
        try
        {
            await ProfileCalls.Get(server.Begin(AccountExport.Unpack(export)), new());
            return AccountExport.Unpack(export);
        }
        catch (Exception error)
        {
            throw new RefusedException(ErrorCode.VALIDATION,
                $"The player's data from the other server can't be read: {error.Message}", ErrorKey.BadLuggage);
        }
    }

    private static RefusedException TooLate() => new(ErrorCode.NOT_FOUND, "The code has expired", ErrorKey.CodeOver);
}
