using System.Security.Cryptography;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Tells a right password from wrong ones without knowing it. It's slow on purpose, so that nobody can try many.</summary>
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
    /// Whether somebody's password is the one of an earlier moment, or there is still none. Each that somebody chooses has a salt of its own.
    /// </summary>
    public static bool AreSame(Password? now, Password? before) => (now?.salt ?? []).SequenceEqual(before?.salt ?? []);

    public bool Matches(string text) => CryptographicOperations.FixedTimeEquals(hash, Hash(text, salt, rounds));

    /// <exception cref="Refusal">The password is another one.</exception>
    public void Check(string? text)
    {
        if (!Matches(text ?? "")) throw new Refusal(ErrorCode.WRONG_AUTH, "The password is wrong", ErrorKey.WrongPassword);
    }

    private static byte[] Hash(string text, byte[] salt, int rounds)
        => Rfc2898DeriveBytes.Pbkdf2(text, salt, rounds, HashAlgorithmName.SHA512, outputLength: 32);
}
