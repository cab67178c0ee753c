using VL2.ServerApi;

namespace VL2.Online;

// Calls about profiles, and the data that the server stores for a player.
public sealed partial class NetworkManager
{
    /// <summary>Requests the sections of the player's own profile that the mask selects.</summary>
    public static void GetProfile(Action<ResponseData<ProfileResponseTO>>? callback, ProfileRequestMask requestMask)
        => Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)requestMask }, callback);

    /// <summary>Requests the public profile of a player.</summary>
    public static void LoadUserInfo(long userId, Action<ResponseData<UserProfileResponseTO>>? callback = null)
        => Call(Calls.Profile.GetOtherPlayer, new IdTO { id = userId }, callback);

    public static void SaveBinData(BinDataTO binData, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.SaveClientData, binData, callback);

    public static void SaveName(string name, bool silent, Action<ResponseData<ProfileNameResponseTO>>? callback = null)
        => Call(Calls.Profile.SaveName, new ProfileNameTO { name = name, silent = silent }, callback);

    public static void SaveAvatar(int avatarIndex, Action<ResponseData<SaveAvatarResponseTO>>? callback = null)
        => Call(Calls.Profile.SaveAvatar, new SaveAvatarTO { avatarIndex = avatarIndex }, callback);

    public static void SaveAvatarBorder(int avatarBorderIndex, Action<ResponseData<SaveAvatarBorderResponseTO>>? callback = null)
        => Call(Calls.Profile.SaveBorder, new SaveAvatarBorderTO { avatarBorderIndex = avatarBorderIndex }, callback);

    /// <summary>Stores a few choices of the player as JSON. Other players can see them.</summary>
    public static void ProfileSetSharedData(string? sharedData, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = sharedData }, callback);

    /// <summary>Stores the name that the player has on another platform, such as Discord. All players can see it.</summary>
    public static void ProfileAddSocial(int networkId, string account, Action<ResponseData<ProfileSocialsResponseTO>>? callback = null)
        => Call(Calls.Profile.AddSocial, new ProfileSocialsAddItemTO { networkId = networkId, account = account }, callback);

    public static void ProfileRemoveSocial(int networkId, Action<ResponseData<ProfileSocialsResponseTO>>? callback = null)
        => Call(Calls.Profile.RemoveSocial, new ProfileSocialsRemoveItemTO { networkId = networkId }, callback);

    public static void PutThingIntoSlot(int slotId, long thingId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.SetSlot, new ProfileSetIntoSlotTO { slotId = slotId, objId = thingId }, callback);

    public static void SetLanguage(int language, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.SetLanguage, new SetLanguageTO { appLang = language }, callback);

    /// <summary>Requests a code with which the player can go on playing on another machine.</summary>
    public static void GetPin(Action<ResponseData<GetPinResponseTO>>? callback) => Call(Calls.Transfers.GetCode, callback);

    /// <summary>Requests the player to whom a code belongs.</summary>
    /// <param name="server">The address of the server that has issued the code; null for the player's current server.</param>
    public static void PrepareConnectByPin(string code, string? server, Action<ResponseData<ProfileLinkResponseTO>>? callback)
        => Call(Calls.Transfers.Preview, new PrepareConnectByPinRequestTO { code = code, server = server }, callback);

    /// <summary>Lets this machine sign in with the secret as the player to whom the code belongs.</summary>
    /// <param name="ticket">The ticket that the server has returned for the code.</param>
    public static void CompleteConnectByPin(string ticket, string? server, string secret, Action<ResponseData<ModelTO>>? callback)
        => Call(Calls.Transfers.Complete, new CompleteTransferResponseTO { code = ticket, server = server, guid = secret }, callback);

    /// <summary>Removes a player without a password from this machine. If it was their only machine, the server deletes their account.</summary>
    public static void RemoveFromDevice(Action<ResponseData<ModelTO>>? callback)
        => Call(Calls.Profile.Delete, new DeleteAccountTO { guid = DeviceSecret.Get(ChosenServer.address) }, callback);

    /// <param name="password">The player's password, if they have one.</param>
    public static void DeleteAccount(Action<ResponseData<ModelTO>>? callback = null, string? password = null)
        => Call(Calls.Profile.Delete,
            password == null ? null : new DeleteAccountTO { password = ConvertToClientPassHash(password, ChosenServer.userName) }, callback);
}
