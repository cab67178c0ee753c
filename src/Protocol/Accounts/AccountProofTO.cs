namespace VL2.ServerApi;

/// <summary>What only a server that keeps an account can say about it.</summary>
public sealed class AccountProofTO : ModelTO
{
    /// <summary>One for each secret and each former address, as <see cref="AccountProof"/> makes them. None if there is nothing to prove.</summary>
    public string[] proofs = [];
}
