namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Friends, invitations and news.</summary>
    public static class Friends
    {
        public static readonly Call<ModelTO, FriendListTO> GetAll = new("v/friend/getAll") { isReadOnly = true };

        /// <summary>Sends or accepts a friend request.</summary>
        public static readonly Call<IdTO, ModelTO> Add = new("v/friend/add");

        public static readonly Call<IdTO, ModelTO> Remove = new("v/friend/remove");
        public static readonly Call<SearchUsersTO, SearchUsersResponseTO> Search = new("v/friend/search") { isReadOnly = true };

        /// <summary>Mutes or unmutes a player.</summary>
        public static readonly Call<MuteTO, ModelTO> Mute = new("v/friend/mute");

        public static readonly Call<NewsGetTO?, NewsResponseTO> GetNews = new("v/news/get") { isReadOnly = true, isShortLived = true };

        /// <summary>Reports that the player has opened the web page of a news item. This can bring a reward.</summary>
        public static readonly Call<NewsOpenedTO, ModelTO> ReportNewsOpened = new("v/profile/takeRavioSurvey");

        /// <summary>Returns the link with which the player invites others.</summary>
        public static readonly Call<DeepLinkGetLinkTO, DeepLinkGetLinkResponseTO> GetLink = new("v/deeplink/link");

        /// <summary>Reports that the player has followed the link of another player, and returns that player's id.</summary>
        public static readonly Call<InviteCodeTO, IdTO> FollowLink = new("v/deeplink/invite");

        public static readonly Call<ModelTO, DeepLinkRewardsResponseTO> GetLinkRewards = new("v/deeplink/rewards") { isReadOnly = true };
        public static readonly Call<DeepLinkCollectTO, DropItemResponseListTO> TakeLinkReward = new("v/deeplink/collect");
    }
}
