namespace VL2.ServerApi;

/// <summary>Shows that it is the owner of an account who asks for something. Guests have none.</summary>
public sealed class PasswordTO : ModelTO
{
    public string? password;
}
