namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Where the servers are, and how they learn who plays.</summary>
    public static class SignIn
    {
        public static readonly Call<EntryPointTO, EntryPointResponseTO> Enter = new("v/entryPoint") { onlyReads = true, isPassing = true };
        public static readonly Call<ModelTO, ContentResponseTO> GetContent = new("v/content") { onlyReads = true, isPassing = true };
        public static readonly Call<CheckServerTO, CheckServerResponseTO> Check = new("v/checkServer") { onlyReads = true, isPassing = true };
        public static readonly Call<AccountProofRequestTO, AccountProofTO> Prove = new("v/proveAccount") { changesNobody = true };
        public static readonly Call<AuthTO, AuthResponseTO> Authorize = new("v/profile/auth");

        /// <summary>The player leaves a machine to others. Nobody comes back by this token.</summary>
        public static readonly Call<TokenTO, ModelTO> LogOut = new("v/profile/logOut");
    }
}
