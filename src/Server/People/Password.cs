using System.Security.Cryptography;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The hash of a password. Calculating it is slow on purpose, so that nobody can try many passwords.</summary>
public sealed class Password
{
    private const int Rounds = 210_000;

    public byte[] salt = [], hash = [];
    public int rounds;

    public static Password Of(string text)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return new Password { salt = salt, rounds = Rounds, hash = Hash(text, salt, Rounds) };
    }

    /// <summary>
    /// Whether a player still has the same password as before, or still none. Each new password gets a new salt, so it is enough to compare the
    /// salts.
    /// </summary>
    public static bool AreSame(Password? now, Password? before) => (now?.salt ?? []).SequenceEqual(before?.salt ?? []);

    public bool Matches(string text) => CryptographicOperations.FixedTimeEquals(hash, Hash(text, salt, rounds));

    /// <exception cref="RefusedException">The password is wrong.</exception>
    public void Check(string? text)
    {
        if (!Matches(text ?? "")) throw new RefusedException(ErrorCode.WRONG_AUTH, "The password is wrong", ErrorKey.WrongPassword);
    }

    private static byte[] Hash(string text, byte[] salt, int rounds)
        => Rfc2898DeriveBytes.Pbkdf2(text, salt, rounds, HashAlgorithmName.SHA512, outputLength: 32);
}
