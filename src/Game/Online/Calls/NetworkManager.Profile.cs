using VL2.ServerApi;

namespace VL2.Online;

// Calls about who somebody is, and what the server keeps for them.
public sealed partial class NetworkManager
{
    /// <summary>Asks for those sections of the player's own profile that the mask names.</summary>
    public static void GetProfile(Action<ResponseData<ProfileResponseTO>>? callback, ProfileRequestMask requestMask)
        => Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = (long)requestMask }, callback);

    /// <summary>Asks for what everybody may know of somebody.</summary>
    public static void LoadUserInfo(long userId, Action<ResponseData<UserProfileResponseTO>>? callback = null)
        => Call(Calls.Profile.GetOther, new IdTO { id = userId }, callback);

    public static void SaveBinData(BinDataTO binData, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.Remember, binData, callback);

    public static void SaveName(string name, bool silent, Action<ResponseData<ProfileNameResponseTO>>? callback = null)
        => Call(Calls.Profile.SaveName, new ProfileNameTO { name = name, silent = silent }, callback);

    public static void SaveAvatar(int avatarIndex, Action<ResponseData<SaveAvatarResponseTO>>? callback = null)
        => Call(Calls.Profile.SaveAvatar, new SaveAvatarTO { avatarIndex = avatarIndex }, callback);

    public static void SaveAvatarBorder(int avatarBorderIndex, Action<ResponseData<SaveAvatarBorderResponseTO>>? callback = null)
        => Call(Calls.Profile.SaveBorder, new SaveAvatarBorderTO { avatarBorderIndex = avatarBorderIndex }, callback);

    /// <summary>Keeps a text about the player that others may see, too.</summary>
    public static void ProfileSetSharedData(string? sharedData, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = sharedData }, callback);

    /// <summary>Tells how the player is called on another network, for everybody to see.</summary>
    public static void ProfileAddSocial(int networkId, string account, Action<ResponseData<ProfileSocialsResponseTO>>? callback = null)
        => Call(Calls.Profile.AddSocial, new ProfileSocialsAddItemTO { networkId = networkId, account = account }, callback);

    public static void ProfileRemoveSocial(int networkId, Action<ResponseData<ProfileSocialsResponseTO>>? callback = null)
        => Call(Calls.Profile.RemoveSocial, new ProfileSocialsRemoveItemTO { networkId = networkId }, callback);

    public static void PutThingIntoSlot(int slotId, long thingId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.SetSlot, new ProfileSetIntoSlotTO { slotId = slotId, objId = thingId }, callback);

    public static void SetLanguage(int language, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Profile.SetLanguage, new SetLanguageTO { appLang = language }, callback);

    /// <summary>Asks for a code by which another machine can fetch the player.</summary>
    public static void GetPin(Action<ResponseData<GetPinResponseTO>>? callback)
        => Call(Calls.Moving.GetCode, callback);

    /// <summary>Asks who stands behind a code.</summary>
    /// <param name="server">The server where the code was made; null if that is the server on which the player is.</param>
    public static void PrepareConnectByPin(string code, string? server, Action<ResponseData<ProfileLinkResponseTO>>? callback)
        => Call(Calls.Moving.Preview, new PrepareConnectByPinRequestTO { code = code, server = server }, callback);

    /// <summary>Fetches the player whose code it was. From then on whoever has the secret is them.</summary>
    /// <param name="ticket">What the server has answered to the code.</param>
    public static void CompleteConnectByPin(string ticket, string? server, string secret, Action<ResponseData<ModelTO>>? callback)
        => Call(Calls.Moving.Complete, new CompleteTransferResponseTO { code = ticket, server = server, guid = secret }, callback);

    /// <summary>Deletes the player from this machine, and everywhere if they play on no other one: nobody would ever find them.</summary>
    public static void LeaveMachine(Action<ResponseData<ModelTO>>? callback)
        => Call(Calls.Profile.Delete, new PasswordTO { guid = DeviceSecret.Get(ChosenServer.address) }, callback);

    /// <param name="password">The player's password, if they have one.</param>
    public static void DeleteAccount(Action<ResponseData<ModelTO>>? callback = null, string? password = null)
        => Call(Calls.Profile.Delete,
            password == null ? null : new PasswordTO { password = ConvertToClientPassHash(password, ChosenServer.userName) }, callback);
}
