namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Finds the servers, and signs the player in.</summary>
    public static class SignIn
    {
        public static readonly Call<EntryPointTO,
            EntryPointResponseTO> GetEntryPoint = new("v/entryPoint") { isReadOnly = true, isShortLived = true };
        public static readonly Call<ModelTO, ContentResponseTO> GetContent = new("v/content") { isReadOnly = true, isShortLived = true };
        public static readonly Call<CheckServerTO,
            CheckServerResponseTO> CheckServer = new("v/checkServer") { isReadOnly = true, isShortLived = true };
        public static readonly Call<AccountProofRequestTO, AccountProofTO> ProveAccount = new("v/proveAccount") { changesNobody = true };
        public static readonly Call<AuthTO, AuthResponseTO> Authorize = new("v/profile/auth");

        /// <summary>Signs the player out of a machine. The token is no longer valid.</summary>
        public static readonly Call<TokenTO, ModelTO> LogOut = new("v/profile/logOut");
    }
}
