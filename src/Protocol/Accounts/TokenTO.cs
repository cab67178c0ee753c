namespace VL2.ServerApi;

/// <summary>What a sign-in has answered, and what opens an account from then on.</summary>
public sealed class TokenTO : ModelTO
{
    public string? token;
}
