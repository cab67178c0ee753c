namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Profiles, and the data that the server keeps for a player.</summary>
    public static class Profile
    {
        public static readonly Call<ProfileRequestTO, ProfileResponseTO> Get = new("v/profile/get") { isReadOnly = true };

        /// <summary>Returns the public profile of somebody.</summary>
        public static readonly Call<IdTO, UserProfileResponseTO> GetOtherPlayer = new("v/profile/byId") { isReadOnly = true };

        public static readonly Call<ProfileNameTO, ProfileNameResponseTO> SaveName = new("v/profile/saveName");
        public static readonly Call<SaveAvatarTO, SaveAvatarResponseTO> SaveAvatar = new("v/profile/saveAvatar");
        public static readonly Call<SaveAvatarBorderTO, SaveAvatarBorderResponseTO> SaveBorder = new("v/profile/saveAvatarBorder");

        /// <summary>Shows a trophy in the player's public profile.</summary>
        public static readonly Call<ProfileSetIntoSlotTO, ModelTO> SetSlot = new("v/profile/things/setIntoSlot");

        public static readonly Call<SetLanguageTO, ModelTO> SetLanguage = new("v/profile/updateLang");

        /// <summary>Saves the player's settings that others can see.</summary>
        public static readonly Call<ProfileSetSharedDataTO, ModelTO> SetSharedData = new("v/profile/setSharedData");

        // The player's names on social networks.
        public static readonly Call<ProfileSocialsAddItemTO, ProfileSocialsResponseTO> AddSocial = new("v/profile/addSocial");
        public static readonly Call<ProfileSocialsRemoveItemTO, ProfileSocialsResponseTO> RemoveSocial = new("v/profile/removeSocial");

        /// <summary>Saves data about the player that the client needs on all machines.</summary>
        public static readonly Call<BinDataTO, ModelTO> SaveClientData = new("v/profile/binDataUpdate") { maxRequestSize = 512 * 1024 };

        public static readonly Call<DeleteAccountTO?, ModelTO> Delete = new("v/profile/delete");
    }

    /// <summary>Moves a player to another machine.</summary>
    public static class Transfers
    {
        public static readonly Call<ModelTO, GetPinResponseTO> GetCode = new("v/profile/transfer/code") { changesNobody = true };

        /// <summary>
        /// Returns the player to whom a code belongs. The number of wrong codes is limited, and a call that is repeated after a lost response counts
        /// only once.
        /// </summary>
        public static readonly Call<PrepareConnectByPinRequestTO, ProfileLinkResponseTO> Preview = new("v/profile/transfer/preview");
        public static readonly Call<CompleteTransferResponseTO, ModelTO> Complete = new("v/profile/transfer/complete");

        // Sent between the servers that run inside the game on two machines.
        public static readonly Call<PrepareConnectByPinRequestTO, ProfileLinkResponseTO> FindAccount = new("v/profile/transfer/look");
        public static readonly Call<CompleteTransferResponseTO, AccountExportTO> Take = new("v/profile/transfer/take");
        public static readonly Call<CompleteTransferResponseTO, ModelTO> ImportAccount = new("v/profile/transfer/arrive");
    }
}
