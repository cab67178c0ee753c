using VL2.ServerApi;

namespace VL2.Online;

// Who somebody is, and what the server keeps for them.
public sealed partial class NetworkManager
{
    /// <summary>The own profile, as far as the mask asks for it.</summary>
    public static void GetProfile(Action<ResponseData<ProfileResponseTO>>? callback, ProfileRequestMask requestMask)
        => Call("v/profile/get", new ProfileRequestTO { updateMask = (long)requestMask }, callback);

    /// <summary>What everybody may know of somebody.</summary>
    public static void LoadUserInfo(long userId, Action<ResponseData<UserProfileResponseTO>>? callback = null)
        => Call("v/profile/byId", new IdTO { id = userId }, callback);

    public static void SaveBinData(BinDataTO binData, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/binDataUpdate", binData, callback);

    public static void SaveName(string name, bool silent, Action<ResponseData<ProfileNameResponseTO>>? callback = null)
        => Call("v/profile/saveName", new ProfileNameTO { name = name, silent = silent }, callback);

    public static void SaveAvatar(int avatarIndex, Action<ResponseData<SaveAvatarResponseTO>>? callback = null)
        => Call("v/profile/saveAvatar", new SaveAvatarTO { avatarIndex = avatarIndex }, callback);

    public static void SaveAvatarBorder(int avatarBorderIndex, Action<ResponseData<SaveAvatarBorderResponseTO>>? callback = null)
        => Call("v/profile/saveAvatarBorder", new SaveAvatarBorderTO { avatarBorderIndex = avatarBorderIndex }, callback);

    /// <summary>What others may see, too.</summary>
    public static void ProfileSetSharedData(string? sharedData, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/setSharedData", new ProfileSetSharedDataTO { data = sharedData }, callback);

    public static void PutThingIntoSlot(int slotId, long thingId, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/things/setIntoSlot", new ProfileSetIntoSlotTO { slotId = slotId, objId = thingId }, callback);

    public static void SetLanguage(int language, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/updateLang", new SetLanguageTO { appLang = language }, callback);

    public static void DeleteAccount(Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/delete", null, callback);

    /// <summary>The player has been asked how they like the game.</summary>
    public static void RateUsShown(Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/rateUs", null, callback);

    public static void GetRateUsReward(Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call("v/profile/rateUsV2", null, callback);
}
