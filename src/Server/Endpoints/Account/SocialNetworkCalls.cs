using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The names of players in social networks.</summary>
public static class SocialNetworkCalls
{
    /// <summary>
    /// The player's names in social networks. They are checked here again, since the player may have brought them from another server.
    /// </summary>
    internal static ProfileSocialsTO Show(Person person) => new()
    {
        items = [.. from account in person.socials
                    where Enum.IsDefined(account.Key) && SocialAccountName.IsAllowed(account.Value)
                    orderby account.Key
                    select new ProfileSocialsItemTO { networkId = (int)account.Key, account = account.Value }],
    };

    public static ProfileSocialsResponseTO Add(CallContext context, ProfileSocialsAddItemTO request)
    {
        var network = (SocialNetwork)request.networkId;
        if (!Enum.IsDefined(network)) throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such network");
        if (!SocialAccountName.IsAllowed(request.account))
            throw new RefusedException(ErrorCode.VALIDATION, "Such a name has letters, digits, \"_\", \".\" and \"-\"", ErrorKey.SocialNameStrange);
        context.person.socials[network] = request.account!;
        return new();
    }

    public static ProfileSocialsResponseTO Remove(CallContext context, ProfileSocialsRemoveItemTO request)
    {
        context.person.socials.Remove((SocialNetwork)request.networkId);
        return new();
    }
}
