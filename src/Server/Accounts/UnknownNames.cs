using Server.People;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>Whoever enters by a name that nobody has can be new, or somebody else than they think.</summary>
internal static class UnknownNames
{
    /// <param name="giveBack">What the server has taken for a wrong password.</param>
    /// <exception cref="Refusal">They get no new account, or not yet.</exception>
    public static async Task Check(GameServer server, Visitor visitor, AuthTO request, Action giveBack)
    {
        if (await IsSomebody(server, request.email!))
            throw new Refusal(ErrorCode.WRONG_AUTH, "Whoever is called so enters by the name with which they began", ErrorKey.EnterAsBefore);
        if (request.word != null) throw GivenWords.Wrong();
        if (request.isNewcomer == false)
        {
            server.guard.tries.TakeUnknown(visitor.address);
            giveBack();
            throw new Refusal(ErrorCode.WRONG_AUTH, "Nobody enters by this name", ErrorKey.UnknownName);
        }
        server.guard.tries.TakeNew(visitor.address);
    }

    /// <summary>
    /// Somebody who enters by another name is called so. Their password can't be tried: that name is a part of what their game makes of it. Guests,
    /// who can be from before the server has asked for passwords, enter by no name.
    /// </summary>
    private static async Task<bool> IsSomebody(GameServer server, string name)
        => await server.people.Find(Key.OfName(name.Trim())) is { } holder && await server.people.Read(holder) is { password: not null };
}
