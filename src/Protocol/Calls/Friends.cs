namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Friends, invitations and news.</summary>
    public static class Friends
    {
        public static readonly Call<ModelTO, FriendListTO> GetAll = new("v/friend/getAll") { onlyReads = true };

        /// <summary>Asks somebody, or says yes to them.</summary>
        public static readonly Call<IdTO, ModelTO> Add = new("v/friend/add");

        public static readonly Call<IdTO, ModelTO> Remove = new("v/friend/remove");
        public static readonly Call<SearchUsersTO, SearchUsersResponseTO> Search = new("v/friend/search") { onlyReads = true };

        /// <summary>Somebody who is muted stays so everywhere, until the player wants to hear them again.</summary>
        public static readonly Call<MuteTO, ModelTO> Mute = new("v/friend/mute");

        public static readonly Call<NewsGetTO?, NewsResponseTO> GetNews = new("v/news/get") { onlyReads = true, isPassing = true };

        /// <summary>What it brings comes as a parcel.</summary>
        public static readonly Call<NewsPageTO, ModelTO> OpenPage = new("v/profile/takeRavioSurvey");

        /// <summary>The link that invites others.</summary>
        public static readonly Call<DeepLinkGetLinkTO, DeepLinkGetLinkResponseTO> GetLink = new("v/deeplink/link");

        /// <summary>The player has followed somebody else's, and hears whose it is.</summary>
        public static readonly Call<InviteCodeTO, IdTO> FollowLink = new("v/deeplink/invite");

        public static readonly Call<ModelTO, DeepLinkRewardsResponseTO> GetLinkRewards =
            new("v/deeplink/rewards") { onlyReads = true };
        public static readonly Call<DeepLinkCollectTO, DropItemResponseListTO> TakeLinkReward = new("v/deeplink/collect");
    }
}
